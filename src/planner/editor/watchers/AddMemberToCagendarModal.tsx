/*
 * Lets the user pick friends from a searchable list that is grouped by initial. The picks are a
 * local draft that starts from `selectedMembers`; rows toggle entries in it, and the bar at the
 * bottom shows them and can remove them. The search text goes to `useFriendList`, whose friends
 * are regrouped when they change. The opener hears of the result only through `callback`, on
 * submitting; closing the modal in another way discards the draft.
 */
import { useMemo, useState } from "react";
import type { WatcherEntry } from "@/database/records/PlannerItem";
import type { Profile } from "@/database/records/Profile";
import { getUserDisplayName } from "@/database/records/personNames";
import { useMount } from "@/foundation/hooks/useMount";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import type { ListSection } from "@/kit/lists/listEntries";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MySelectedUsersBar } from "@/kit/selectors/MySelectedUsersBar";
import { TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { UserRowItem, useFriendList } from "@/people";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.ADD_MEMBER_TO_CAGENDAR_MODAL]: {
      selectedMembers: readonly WatcherEntry[];
      callback(members: readonly WatcherEntry[]): void;
    };
  }
}

const close = () => modalManager.close(ModalName.ADD_MEMBER_TO_CAGENDAR_MODAL);

/**
 * A title with a digit ranks by its value, 0 to 9, and everything else gets 10. "7" therefore
 * comes before "A", while "A" and "B" tie and keep their order, because `sort` is stable.
 */
const rankOf = ({ title }: ListSection<Profile>) => (/\d/.test(title) ? Number(title) : 10);

/** Groups friends by initial. Digits come first; the other initials keep the order of the list. */
function byInitial(friends: readonly Profile[]): ListSection<Profile>[] {
  // Spreading splits the name by code points, so an emoji at its start is not cut in half. Upper
  // case puts "anna" and "Anna" into one group, and an empty name goes to the group with the empty
  // title. The groups come in the order in which their initials first appear.
  const groups = Map.groupBy(friends, ({ user }) => [...getUserDisplayName(user)][0]?.toUpperCase() ?? "");
  return [...groups].map(([title, data]) => ({ title, data })).sort((one, other) => rankOf(one) - rankOf(other));
}

/** Lets the user choose the friends to share an item with. Only the arrow button confirms the choice. */
export function AddMemberToCagendarModal({
  selectedMembers,
  callback,
}: ShownModal<ModalName.ADD_MEMBER_TO_CAGENDAR_MODAL>) {
  const { t } = useTranslator();
  // Separate from the search, so friends that the current text filters out remain selected.
  const [selection, setSelection] = useState(selectedMembers);
  const [searchText, setSearchText] = useState("");
  const { friends, isLoading, fetchFriendList } = useFriendList(searchText);
  const sections = useMemo(() => byInitial(friends), [friends]);
  useMount(() => void fetchFriendList());

  // Compares by identity, so it must be given an entry taken from `selection` itself, as
  // `drawFriend` and the bar do.
  const remove = (entry: WatcherEntry) => setSelection(selection.filter((other) => other !== entry));

  function drawFriend({ id, user }: Profile) {
    // Matched by the user's id, since the entries passed in by the opener are other objects than
    // the profiles of the friend list.
    const entry = selection.find((each) => each.user?.id === user?.id);
    const toggle = () => (entry ? remove(entry) : setSelection([...selection, { id, user }]));
    // Without a user there is no press handler, so such a row cannot be selected.
    return <UserRowItem user={user} isShowCheckBox isChecked={Boolean(entry)} onPress={user && toggle} />;
  }

  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <MyModalHeader title={t("title_add_member_to_group_chat")} onRightPress={close} />
      <MySearchInput
        autoFocus
        placeholder={t("hint_add_member_to_group_chat")}
        reportDelay={0}
        onTextChange={setSearchText}
      />
      <MyPagedList
        sections={sections}
        emptyComponent={isLoading ? null : undefined}
        renderItem={({ item }) => drawFriend(item)}
        renderSectionHeader={({ section }) => (
          <TextXsGrey autolink={false} style={{ padding: `${Spacing.xxs}px ${Spacing.md}px` }}>
            {section.title}
          </TextXsGrey>
        )}
        onRefresh={() => void fetchFriendList()}
      />
      <MySelectedUsersBar
        needShowBottomArrow
        usersSelected={selection}
        nameOf={({ user }) => getUserDisplayName(user)}
        onRemoveItemSelected={remove}
        onSubmit={() => {
          // Hands over the whole selection, including members who were there before, and not just
          // the additions.
          callback(selection);
          close();
        }}
      />
    </MyModalFrame>
  );
}
