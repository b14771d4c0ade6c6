import type { TextKey } from "@/locales/translator";

export const PASSWORD_MAX_LENGTH = 160;

/** Only requires a text: the password may be older than the rule for new ones, and spaces are part of it. */
export const checkExistingPassword = (password: string): TextKey | undefined =>
  password === "" ? "invalid_password_format_required" : undefined;
