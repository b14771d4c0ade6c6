/** The people that a form offers, and the chosen ones among them. */
import { useMemo } from "react";
import type { UserPatch } from "@/database/records/User";
import { useMount } from "@/foundation/hooks/useMount";
import { matchesPerson, useFriendList } from "@/people";

type People = readonly UserPatch[];

/** The friends, sorted by name or nickname. They are fetched once for each form. */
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
  people.filter((user) => matchesPerson({ user }, text));

export function without(people: People, others: People): People {
  const ids = toAccountIds(others);
  return people.filter((user) => !ids.has(accountIdOf(user)));
}

/** False for an empty list. */
export const areAllChosen = (chosen: People, listed: People): boolean =>
  listed.length > 0 && without(listed, chosen).length === 0;

/** Adds all listed people, or removes them if all are already chosen. Other chosen people are kept. */
export const toggleAll = (chosen: People, listed: People): People =>
  areAllChosen(chosen, listed) ? without(chosen, listed) : [...chosen, ...without(listed, chosen)];
