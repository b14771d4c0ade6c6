import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import type { ListSection } from "@/kit/lists/listEntries";

const AFTER_DIGITS = 10;

const rankOf = ({ title }: { title: string }) => (/^\d$/.test(title) ? Number(title) : AFTER_DIGITS);

/** Groups people by the first character of their name. Digits come first; otherwise the given order is kept. */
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
