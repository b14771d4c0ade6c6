/** Each rule returns the text key of what is wrong with a value, or nothing. */

import { isValidPhone } from "@/formats/phone";
import type { TextKey } from "@/locales/translator";
import { confirmPasswordSchema, passwordSchema } from "./passwordSchema";

/**
 * Builds a rule for one problem key. A text of spaces alone counts as empty.
 */
export const requireText = (problem: TextKey) => (text: string) => (text.trim() === "" ? problem : undefined);

/**
 * Expects a `phoneCode` among the form's values. Trimming affects the check, not the stored
 * number.
 */
export const checkPhoneNumber = (number: string, { phoneCode }: { phoneCode: string }): TextKey | undefined =>
  isValidPhone(phoneCode, number.trim()) ? undefined : "invalid_phone_number_format";

/**
 * Only the first issue is returned.
 */
export const checkNewPassword = (password: string) => passwordSchema.safeParse(password).error?.issues[0]?.message;

/**
 * Builds the schema per call, since the password may have changed.
 */
export const checkConfirmation = (confirmation: string, { password }: { password: string }) =>
  confirmPasswordSchema(password).safeParse(confirmation).error?.issues[0]?.message;
