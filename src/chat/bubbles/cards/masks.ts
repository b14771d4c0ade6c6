/** Masks the contact details on somebody else's business card. */

const SHOWN_DIGITS = 3;

/** Expects a formatted number. Returns "" unless it begins with a country code such as "(+84)". */
export function maskPhone(phone: string): string {
  const prefix = /^\(\+\d+\)/.exec(phone)?.[0];
  if (!prefix) return "";
  const rest = phone.slice(prefix.length);
  let hidden = rest.replace(/\D/g, "").length - SHOWN_DIGITS;
  return prefix + rest.replace(/\d/g, (digit) => (hidden-- > 0 ? "*" : digit));
}

export function maskEmail(email: string): string {
  const at = email.slice(0, -1).lastIndexOf("@");
  return at < 0 ? email : "*".repeat(at) + email.slice(at);
}
