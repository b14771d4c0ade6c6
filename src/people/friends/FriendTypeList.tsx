/*
 * Lists the people of one relation under a title with their number. `useProfileList` supplies the
 * stored people who match the type and the search text; for friends these are then filtered by
 * kind of relationship and sorted, and `MyPagedList` draws them through `renderRow`. The chosen
 * order is written to storage and so outlasts this component, while the filter is plain component
 * state and ends with it.
 */
import { useMemo, useRef, useState } from "react";
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { format } from "@/foundation/format";
import { accessorsOf } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { FilterIcon } from "@/kit/icons/FilterIcon";
import { SortIcon } from "@/kit/icons/SortIcon";
import { ProfileSortType } from "@/kit/inputs/ProfileSortType";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { FillView } from "@/kit/layout/views";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HEADER_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { openMemberProfile } from "@/people/card/openMemberProfile";
import { FRIEND_ROW_HEIGHT, FriendItem } from "./FriendItem";
import { acceptRequestAddFriend, cancelRequestAddFriend, rejectRequestAddFriend, unBlockFriend } from "./friendActions";
import { chooseRelationships, type Relationship, splitRelationship } from "./Relationship";
import { sortProfiles } from "./sortProfiles";
import { useAreFriendListsAnswered } from "./syncFriendLists";
import { useProfileList } from "./useProfileList";

/** The texts of the two keys for numbers of requests are swapped, compared with their names. */
const TITLES: Partial<Record<ProfileType, [name: TextKey, count: TextKey]>> = {
  [ProfileType.FRIEND]: ["title_contact_friend_list", "title_friend_list_friend_count"],
  [ProfileType.INVITATIONS]: [
    "title_search_friend_list_modal_filter_invite_accepted",
    "title_friend_list_request_count",
  ],
  [ProfileType.MY_REQUESTS]: ["title_search_friend_list_modal_filter_invite_sended", "title_friend_list_invited_count"],
  [ProfileType.BLOCK]: ["title_search_friend_list_modal_filter_block_list", "title_friend_list_block_count"],
};

/**
 * The order is read once when the list mounts and written at each switch.
 */
const [getStoredOrder, storeOrder] = accessorsOf<ProfileSortType>(StorageKey.LAST_FILTER_FRIEND_TYPE);

const TitleLine = styled.div({
  display: "flex",
  flex: "none",
  alignItems: "center",
  gap: Spacing.sm,
  height: HEADER_HEIGHT,
  paddingInline: Spacing.md,
});

/** People are shown a moment after the answer that names them, since their names are read first. */
const LATE = { animation: "fade-in 200ms 200ms backwards" };

/**
 * Stands outside the component, so it stays the same function from one render to the next. It
 * takes all it needs from the item and passes the handlers for all relations, of which
 * `FriendItem` uses those that fit the type.
 */
function renderRow({ item: profile }: { item: Profile }) {
  // The `user` part can be missing, and then the id in the profile's own row is used, so that the
  // actions still have a target.
  const uid = profile.user?.id ?? profile.user_id;
  return (
    <FriendItem
      profile={profile}
      profileType={profile.type}
      needShowChat
      onPress={() => openMemberProfile(uid)}
      onCancelRequestFriend={() => cancelRequestAddFriend({ uid })}
      onAcceptRequestAddFriend={() => acceptRequestAddFriend({ uid })}
      onRejectRequestAddFriend={() => rejectRequestAddFriend({ uid })}
      onUnBlockFriend={() => unBlockFriend({ uid })}
    />
  );
}

/**
 * One common kind is enough. With a filter of a and b, a friend who is b and c is kept, and one
 * who is only c is dropped.
 */
const isOfAny = (kinds: readonly string[], { friendship }: Profile) =>
  splitRelationship(friendship.relationship).some((kind) => kinds.includes(kind));

/**
 * The people with one relation. Only friends can be sorted and filtered. Order and filter are kept when the type
 * changes.
 */
export function FriendTypeList({ friendType, textSearch }: { friendType: ProfileType; textSearch: string }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The remaining fields, among them `isLoading`, are gathered in `stored`, because the list's own
  // loading state is worked out below.
  const { profiles, ...stored } = useProfileList({ type: friendType, textSearch });
  const isAnswered = useAreFriendListsAnswered();
  // An empty result is not final until the friend lists are answered. With nobody stored and no
  // answer yet, the list counts as loading instead of claiming to be empty. With three people
  // stored, these are shown without waiting for the answer.
  const isLoading = stored.isLoading || (profiles.length === 0 && !isAnswered);
  // Passed as a function so that storage is read at the first render only. Without a stored choice
  // the order is by date.
  const [order, setOrder] = useState(() => getStoredOrder() ?? ProfileSortType.DATE);
  const [filter, setFilter] = useState<readonly Relationship[]>([]);
  // The element has a `tabIndex` of -1, so it can receive focus from code without becoming a stop
  // for the Tab key.
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);
  const isFriends = friendType === ProfileType.FRIEND;
  const isFiltered = filter.length > 0;
  const isByName = order === ProfileSortType.NAME;

  // Filters before sorting, so that only the remaining friends are sorted, and remembers the
  // result, so that an unrelated render does not sort a long list again.
  const shown = useMemo(() => {
    // Other relations pass through in the order in which they came. Without this line a filter set
    // for friends would still apply after a change of type and could hide requests, while its
    // button is not on the screen.
    if (!isFriends) return profiles;
    return sortProfiles(order, filter.length > 0 ? profiles.filter((profile) => isOfAny(filter, profile)) : profiles);
  }, [isFriends, profiles, order, filter]);

  // There are two orders to switch between, and anything other than by name leads to by name.
  // State and storage are set together: the first redraws the list now, the second is for the next
  // time it mounts.
  function switchOrder() {
    const next = isByName ? ProfileSortType.DATE : ProfileSortType.NAME;
    setOrder(next);
    storeOrder(next);
  }

  // A type without an entry gives two undefined keys, and the heading stays empty. The number in
  // the heading is the length of `profiles`, before the filter: with 40 friends of whom 5 pass, it
  // says 40. It is left out while loading, when 0 would be misleading.
  const [name, count] = TITLES[friendType] ?? [];
  return (
    <FillView ref={area} tabIndex={-1} style={{ position: "relative" }} aria-busy={isLoading}>
      <TitleLine>
        <TextBold as="h2" numberOfLines={1} style={{ flex: 1, minWidth: 0 }}>
          {name && t(name)} {count && !isLoading && format(t(count), profiles.length)}
        </TextBold>
        {isFriends && (
          <>
            <MyTextButton
              title={t(
                isByName ? "title_contact_friend_list_filter_by_name" : "title_contact_friend_list_filter_by_recently",
              )}
              iconRight={<SortIcon size={18} />}
              style={{ color: color.text[80] }}
              styleTitle={{ color: "inherit" }}
              onPress={switchOrder}
            />
            <MyIconButton
              icon={<FilterIcon size={22} />}
              label={t("title_profile_relationship_filter")}
              aria-pressed={isFiltered}
              style={isFiltered ? { color: color.primary, backgroundColor: color.primaryLight } : undefined}
              onPress={() => chooseRelationships("title_profile_relationship_filter", filter, setFilter)}
            />
          </>
        )}
      </TitleLine>
      <MySeparator isDark />
      {isLoading ? (
        <LateLoadingView />
      ) : (
        <MyPagedList
          // A key, so that another list starts at its top.
          key={[friendType, textSearch, order, filter].join()}
          data={shown}
          emptyComponent={<MyEmptyView style={LATE} />}
          estimatedRowHeight={FRIEND_ROW_HEIGHT + SeparatorType.xxs}
          ItemSeparatorComponent={isFriends ? MySeparator : undefined}
          renderItem={renderRow}
        />
      )}
    </FillView>
  );
}
