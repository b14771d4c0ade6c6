import { useMemo } from "react";
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getUserDisplayName } from "@/database/records/personNames";
import { toInternationalPhone } from "@/formats/phone";
import { includesNormalized } from "@/formats/searchText";
import { ProfileSortType } from "@/kit/inputs/ProfileSortType";
import { sortProfiles } from "./sortProfiles";
import { useProfileList } from "./useProfileList";

function findFriends(friends: readonly Profile[], text: string): readonly Profile[] {
  if (!text) return friends;
  // "010…" also finds "+8210…". Only for texts with digits, because parsing a phone number is slow.
  const international = /\d/.test(text) && toInternationalPhone(undefined, text);
  return friends.filter(({ user, friendship, ...profile }) => {
    const phone = user?.phone || profile.phone;
    const known = [phone, getUserDisplayName(user), user?.contact_name, friendship.nickname];
    return (
      known.some((each) => includesNormalized(each, text)) ||
      (international && includesNormalized(toInternationalPhone(undefined, phone), international))
    );
  });
}

/** The stored friends, searched by phone number and names. To update them, call `fetchFriendList`. */
export function useFriendList(textSearch = "", sortType = ProfileSortType.NAME) {
  const { profiles, isLoading, fetchProfileList } = useProfileList({ type: ProfileType.FRIEND });
  const sorted = useMemo(() => sortProfiles(sortType, profiles), [sortType, profiles]);
  const friends = useMemo(() => findFriends(sorted, textSearch.trim()), [sorted, textSearch]);
  return { friends, isLoading, fetchFriendList: fetchProfileList };
}
