import type { TextKey } from "@/locales/translator";

export const PASSWORD_MAX_LENGTH = 160;

/** It may be older than today's rule for new passwords, and its spaces are part of it. */
export const checkExistingPassword = (password: string): TextKey | undefined =>
  password === "" ? "invalid_password_format_required" : undefined;
