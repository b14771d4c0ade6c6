import * as z from "zod/mini";
import { translator } from "@/locales/translator";
import { isValidPhone } from "./phone";

/** The rule of a form's phone field. Pass the dial code chosen beside it; without one the number counts as Korean. */
export const phoneSchema = (dialCode?: string | null) =>
  z.string().check(z.refine((number) => isValidPhone(dialCode, number), translator.t("invalid_phone_number_format")));
