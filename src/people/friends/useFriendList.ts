import { useMemo } from "react";
import { ProfileType } from "@/database/records/ProfileType";
import { ProfileSortType } from "@/kit/inputs/ProfileSortType";
import { sortProfiles } from "./sortProfiles";
import { useProfileList } from "./useProfileList";

/** The stored friends, searched by phone number and names. To update them, call `fetchFriendList`. */
export function useFriendList(textSearch = "", sortType = ProfileSortType.NAME) {
  const { profiles, isLoading, fetchProfileList } = useProfileList({ type: ProfileType.FRIEND, textSearch });
  const friends = useMemo(() => sortProfiles(sortType, profiles), [sortType, profiles]);
  return { friends, isLoading, fetchFriendList: fetchProfileList };
}
