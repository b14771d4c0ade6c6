import type { Profile } from "@/database/records/Profile";
import { getFriendDisplayName } from "@/database/records/personNames";
import { normalizeForSearch } from "@/formats/searchText";
import { ProfileSortType } from "@/kit/inputs/ProfileSortType";

/** Computes each key only once, not at every comparison. */
const sortByKey = <Key>(
  profiles: readonly Profile[],
  keyOf: (profile: Profile) => Key,
  compare: (one: Key, other: Key) => number,
) =>
  profiles
    .map((profile) => ({ profile, key: keyOf(profile) }))
    .sort((one, other) => compare(one.key, other.key))
    .map(({ profile }) => profile);

/** Returns a sorted copy. A friendship without a date is new, so it comes first when sorting by date. */
export function sortProfiles(sortType: ProfileSortType, profiles: readonly Profile[]): Profile[] {
  if (sortType === ProfileSortType.NAME) {
    const { compare } = new Intl.Collator(["en", "ko", "ja"], {
      localeMatcher: "lookup",
      sensitivity: "base",
      ignorePunctuation: true,
    });
    return sortByKey(profiles, (profile) => normalizeForSearch(getFriendDisplayName(profile)), compare);
  }
  const now = Date.now();
  const beginningOf = ({ friendship }: Profile) => new Date(friendship.created_at ?? now).getTime() || now;
  return sortByKey(profiles, beginningOf, (one, other) => other - one);
}
