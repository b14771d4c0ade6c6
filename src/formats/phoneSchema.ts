import * as z from "zod/mini";
import { translator } from "@/locales/translator";
import { isValidPhone } from "./phone";

/** The rule for a form's phone field. Pass the chosen dial code; without one, the number is taken as Korean. */
export const phoneSchema = (dialCode?: string | null) =>
  z.string().check(z.refine((number) => isValidPhone(dialCode, number), translator.t("invalid_phone_number_format")));
