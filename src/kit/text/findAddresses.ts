/*
 * Finds web and mail addresses in a text. The text goes through separateAddresses and then the
 * detector, and each hit of a wanted kind becomes a match with two groups: the address as written
 * and its full target. Web addresses lose a trailing particle in both.
 */
import { linkifyit } from "linkify-it";
import { countParticleLetters, separateAddresses } from "./addressEdges";
import { MarkupMatch } from "./MarkupMatch";

const detector = linkifyit({ fuzzyLink: true, fuzzyEmail: true }).add("//", null);

function shorten(address: string): string {
  const short = address.replace(/^(https?:\/\/)?(www\.)?/i, "").replace(/\/$/, "");
  try {
    const decoded = decodeURIComponent(short);
    // Decoded line breaks and direction marks would let an address pose as another.
    return /[\p{Cc}\p{Cf}]/u.test(decoded) ? short : decoded;
  } catch {
    return address;
  }
}

const webAddress = {
  type: "url",
  getLinkText: ([written = ""]: readonly string[]) => shorten(written),
  getLinkUrl: ([, target = ""]: readonly string[]) => target,
};

const mailAddress = {
  type: "email",
  getLinkUrl: ([written = ""]: readonly string[]) => `mailto:${encodeURIComponent(written.replace(/^mailto:/i, ""))}`,
};

export function findAddresses(text: string, wanted: { url: boolean; email: boolean }): MarkupMatch[] {
  if (!/[.:]\S/.test(text)) return [];
  return (detector.match(separateAddresses(text)) ?? []).flatMap(({ schema, index, raw, url }) => {
    const isMail = schema === "mailto:";
    if (!(isMail ? wanted.email : wanted.url)) return [];
    const particle = isMail ? 0 : countParticleLetters(raw);
    // Both forms end alike, so one count fits both. Subtracting from the length lets a count of 0
    // keep everything, where slice(0, -0) would return an empty string.
    const withoutParticle = (address: string) => address.slice(0, address.length - particle);
    return new MarkupMatch(isMail ? mailAddress : webAddress, index, [raw, url].map(withoutParticle));
  });
}
