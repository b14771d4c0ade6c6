import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import type { ListSection } from "@/kit/lists/listEntries";

const AFTER_DIGITS = 10;

const rankOf = ({ title }: { title: string }) => (/^\d$/.test(title) ? Number(title) : AFTER_DIGITS);

/** By the first character of the name. Digits come first; all else stays in the order given. */
export function toLetterSections(people: readonly UserPatch[]): ListSection<UserPatch>[] {
  const sections = new Map<string, { title: string; data: UserPatch[] }>();
  for (const user of people) {
    const [first = ""] = getUserDisplayName(user).normalize("NFC").trim();
    const title = first.toUpperCase();
    const section = sections.get(title) ?? { title, data: [] };
    section.data.push(user);
    sections.set(title, section);
  }
  return [...sections.values()].sort((one, other) => rankOf(one) - rankOf(other));
}
