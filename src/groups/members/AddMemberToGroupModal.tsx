/*
 * Lets the user pick friends and add them to an existing group. The friends and the group's roster
 * come from hooks, and the visible sections are derived from both plus the search text. Picks
 * gather in `chosen`, which the search field, the list and the bottom bar share, so a change in
 * one shows in the others. `add` then sends the account ids of the whole selection in a single
 * call through `useSubmission`, whose state drives the saving notice and the error text.
 */
import { useMemo, useState } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import { FolderStatus } from "@/database/records/GroupFolder";
import { getGroupHeading } from "@/database/records/groupNames";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { CandidateList, CandidateSearch } from "@/groups/forms/CandidateList";
import { accountIdOf, searchPeople, toggleAll, useFriends, without } from "@/groups/forms/candidates";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { MySeparator } from "@/kit/layout/MySeparator";
import type { ListSection } from "@/kit/lists/listEntries";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MySelectedUsersBar } from "@/kit/selectors/MySelectedUsersBar";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { addMembers, getAccountId, useListRoleByGroup } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";
import { toLetterSections } from "./toLetterSections";

/**
 * Declaration merging adds this modal's parameters to the shared interface under its own name,
 * which is the key that the component's `ShownModal` type uses.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.ADD_MEMBER_TO_GROUP_MODAL]: { groupId: string };
  }
}

/**
 * Defined outside the component, so `useGroup` and `useSubmission` get the same function on each
 * render.
 */
const close = () => modalManager.close(ModalName.ADD_MEMBER_TO_GROUP_MODAL);

const renderLetter = ({ section }: { section: ListSection<UserPatch> }) => (
  <TextXsGrey as="h3" autolink={false} style={{ padding: `${Spacing.xxs}px ${Spacing.md}px`, fontWeight: 500 }}>
    {section.title}
  </TextXsGrey>
);

export function AddMemberToGroupModal({ groupId }: ShownModal<ModalName.ADD_MEMBER_TO_GROUP_MODAL>) {
  const { t } = useTranslator();
  // The modal closes when the group is gone. `group` can be undefined, so the uses below check it
  // first.
  const group = useGroup(groupId, undefined, close);
  const members = useRoster(groupId);
  const { friends, isLoading, refresh } = useFriends();
  const [search, setSearch] = useState("");
  // Holds whole user records, so people stay in the bar when a new search no longer lists them.
  const [chosen, setChosen] = useState<readonly UserPatch[]>([]);
  const title = t("title_add_member_to_group_chat");
  const { failure, isBlocked, submit } = useSubmission({ title, group: group && getGroupHeading(group), close });
  useListRoleByGroup(groupId);

  const sections = useMemo(() => {
    // The user is a member, so an empty list means that it has not been read yet.
    if (members.length === 0) return [];
    // Anonymous members are not excluded, because a missing friend would reveal that they are behind such a profile.
    const known = members.filter(({ is_active, user }) => is_active && user?.is_default !== false);
    // Both sides are compared by account id. Inactive members are not in this set, so they can be
    // picked again. A member without a user record gives `undefined !== false`, which is true, and
    // therefore still counts as known.
    const memberIds = new Set(known.map(getAccountId));
    return toLetterSections(searchPeople(friends, search).filter((user) => !memberIds.has(accountIdOf(user))));
  }, [members, friends, search]);

  // Also the bar's remove handler: whoever is shown there is in `chosen`, so a toggle takes them
  // out.
  const toggle = (user: UserPatch) => setChosen(toggleAll(chosen, [user]));

  function add(): void {
    // The group can vanish or its folder can be deleted while the modal is open, so this is
    // checked at the moment of sending. Nothing is sent then.
    if (!group || group.data.group_folder?.status === FolderStatus.DELETED) return;
    void submit((onFailure) => addMembers({ group_id: groupId, members: chosen.map(accountIdOf) }, onFailure));
  }

  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <MyModalHeader title={title} needShortenTitle={false} onRightPress={close} />
      <CandidateSearch
        placeholder={t("hint_add_member_to_group_chat")}
        search={search}
        hits={sections.flatMap(({ data }) => data)}
        autoFocus
        onSearch={setSearch}
        onTake={(user) => setChosen([...without(chosen, [user]), user])}
      >
        <CandidateList
          sections={sections}
          renderSectionHeader={renderLetter}
          chosen={chosen}
          isLoading={isLoading || members.length === 0}
          onToggle={toggle}
          onRefresh={refresh}
        />
      </CandidateSearch>
      {chosen.length > 0 && <MySeparator />}
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MySelectedUsersBar
        usersSelected={chosen}
        nameOf={(user) => getUserDisplayName(user)}
        onRemoveItemSelected={toggle}
        onSubmit={add}
      />
    </MyModalFrame>
  );
}
