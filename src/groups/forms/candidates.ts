/** The people whom a form offers, and which of them are chosen. */
import { useMemo } from "react";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { includesNormalized } from "@/formats/searchText";
import { useMount } from "@/foundation/hooks/useMount";
import { useFriendList } from "@/people";

type People = readonly UserPatch[];

/** The friends by name, each under the nickname that the user gave them. They are fetched once for each form. */
export function useFriends() {
  const { friends: profiles, isLoading, fetchFriendList } = useFriendList();
  useMount(() => void fetchFriendList());
  const friends: People = useMemo(
    () =>
      profiles.flatMap(({ user, friendship }) =>
        user ? { ...user, nick_name: friendship.nickname || user.nick_name } : [],
      ),
    [profiles],
  );
  return { friends, isLoading, refresh: fetchFriendList };
}

export const accountIdOf = (user: UserPatch): string => user.original_id || user.id;

export const toAccountIds = (people: People): Set<string> => new Set(people.map(accountIdOf));

export const searchPeople = (people: People, text: string): People =>
  text.trim()
    ? people.filter((user) => [getUserDisplayName(user), user.phone].some((each) => includesNormalized(each, text)))
    : people;

export function without(people: People, others: People): People {
  const ids = toAccountIds(others);
  return people.filter((user) => !ids.has(accountIdOf(user)));
}

/** False for nobody. */
export const areAllChosen = (chosen: People, listed: People): boolean =>
  listed.length > 0 && without(listed, chosen).length === 0;

/** Adds those who are missing at the end, or takes all of them out when none is. Other chosen people stay. */
export const toggleAll = (chosen: People, listed: People): People =>
  areAllChosen(chosen, listed) ? without(chosen, listed) : [...chosen, ...without(listed, chosen)];
