/** The password rules of the forms. Their messages are text keys. */
import * as z from "zod/mini";

// ";-_" is a range that includes the capital letters. It stays, because existing passwords depend on it.
const REQUIREMENTS = [/^.{8,}$/, /\d/, /[a-z]/i, /[#$%&+!'*:;-_]/];

const MISSING = "invalid_password_format";
const requiredText = () => z.string(MISSING).check(z.minLength(1, { error: MISSING, abort: true }));

export const passwordSchema = requiredText().check(
  z.refine((password) => REQUIREMENTS.every((rule) => rule.test(password)), "invalid_password_format_character"),
);

/** The rule of a confirmation field, given what the form's password field holds. */
export const confirmPasswordSchema = (password: string) =>
  requiredText().check(z.refine((confirmation) => confirmation === password, "invalid_password_confirm"));
