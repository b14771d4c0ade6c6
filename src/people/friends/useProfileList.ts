/*
 * Gives a component the stored profiles that pass a filter. The type goes to the database
 * observation, while the search text and the two flags are applied in memory. `fetchProfileList`
 * returns no profiles: it updates the store, and the observation brings the result.
 */
import { useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeProfiles } from "@/database/observation/observations";
import type { Profile } from "@/database/records/Profile";
import type { ProfileType } from "@/database/records/ProfileType";
import { matchesPerson } from "./matchesPerson";
import { syncFriendLists } from "./syncFriendLists";

/** Missing fields do not filter. */
export interface ProfileFilter {
  type?: ProfileType | "";
  textSearch?: string;
  is_followee?: boolean;
  is_following?: boolean;
}

/**
 * One shared array, so that the result keeps its identity while nothing is loaded.
 */
const NOBODY: readonly Profile[] = [];

/** The stored profiles with their users, sorted by id. Does not fetch them. */
export function useProfileList({ type = "", textSearch = "", is_followee, is_following }: ProfileFilter = {}) {
  const stored = useObserved(observeProfiles(type));
  const profiles = useMemo(() => {
    // The flags are compared strictly: with `is_followee: false`, a profile whose flag is
    // undefined does not match.
    const matches = (profile: Profile) =>
      matchesPerson(profile, textSearch) &&
      (is_followee === undefined || profile.is_followee === is_followee) &&
      (is_following === undefined || profile.is_following === is_following);
    return stored?.filter(matches) ?? NOBODY;
  }, [stored, textSearch, is_followee, is_following]);
  return { profiles, allProfile: profiles, isLoading: !stored, fetchProfileList: syncFriendLists };
}
