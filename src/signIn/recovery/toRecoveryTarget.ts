import { toInternationalPhone } from "@/formats/phone";

/** Whether an address exists is for the service to say, so "@" is all that tells it from a phone number. */
export function toRecoveryTarget(dialCode: string, typed: string): string {
  const text = typed.trim();
  return text.includes("@") ? text : toInternationalPhone(dialCode, text.replace(/[\s().-]/g, ""));
}
