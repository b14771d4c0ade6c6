/*
 * Lists the active members of a group with a search field and a count, and leads on to what can be
 * done with them. One filtered roster feeds both the count and the rows, so the two agree.
 * Pressing a row hands the member to `openMemberActions`, which opens an action sheet, while the
 * plus button replaces this modal with the one for adding members.
 */
import { useMemo } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import { isPersonalGroupId } from "@/database/records/chatIds";
import type { Group } from "@/database/records/Group";
import { FolderStatus } from "@/database/records/GroupFolder";
import { GroupType } from "@/database/records/GroupType";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { MyHeaderTitle } from "@/kit/headers/MyHeaderTitle";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { PlainView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextXsGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { isAdminRole, refreshMembers } from "@/messaging";
import { FriendListByTypeComponent } from "@/people";
import { openMemberActions } from "./openMemberActions";

/**
 * The parameters that `open` takes for this modal. Only the id is passed, and the modal reads the
 * group and roster itself.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MEMBER_LIST_MODAL]: { groupId: string };
  }
}

/**
 * Typed as `unknown` so that `includes` accepts whatever `group_type` holds. An array of just
 * these three types could refuse a wider argument at compile time.
 */
const UNINVITING_TYPES: readonly unknown[] = [GroupType.PERSONAL, GroupType.CALENDAR_EVENT, GroupType.OPEN_CHAT];

/**
 * A group without a folder passes the second check, because `undefined` differs from `DELETED`.
 */
const canInvite = (group: Group): boolean =>
  isAdminRole(group.group_role?.role) &&
  group.data.group_folder?.status !== FolderStatus.DELETED &&
  !UNINVITING_TYPES.includes(group.group_type);

const close = () => modalManager.close(ModalName.MEMBER_LIST_MODAL);

/**
 * The rows of the sheet act on the group that was passed when it opened, so the sheet must not
 * outlive the list.
 */
function closeWithSheet(): void {
  modalManager.close(ModalName.MY_ACTION_SHEET);
  close();
}

/**
 * `group` may be undefined while the list is shown. The plus button is then absent, and a pressed
 * row offers only the profile.
 */
export function MemberListModal({ groupId }: ShownModal<ModalName.MEMBER_LIST_MODAL>) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // Closes when the group is gone, since its member rows are kept. A one-to-one chat has no group before its first
  // message.
  const group = useGroup(groupId, undefined, isPersonalGroupId(groupId) ? undefined : closeWithSheet);
  const roster = useRoster(groupId);
  // Inactive rows stay in the roster and are dropped here. The memo keeps the same array until the
  // roster changes, so the list is not handed a new one on each render.
  const members = useMemo(() => roster.filter((member) => member.is_active), [roster]);

  // Closes this modal first, so the two are not stacked.
  function invite(): void {
    close();
    modalManager.open(ModalName.ADD_MEMBER_TO_GROUP_MODAL, { groupId });
  }

  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <HeaderBar
        style={{
          display: "grid",
          gridTemplateColumns: "1fr auto 1fr",
          justifyItems: "start",
          backgroundColor: color.interface[20],
        }}
      >
        <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={close} />
        <PlainView style={{ alignItems: "center" }}>
          <MyHeaderTitle title={t("title_chat_member_in_group")} />
          <TextXsGrey role="status">{format(t("title_chat_member_in_group_count"), members.length)}</TextXsGrey>
        </PlainView>
        {group && canInvite(group) && (
          <MyIconButton
            icon={<PlusIcon size={22} />}
            label={t("title_add_member_to_group_chat")}
            style={{ justifySelf: "end" }}
            onPress={invite}
          />
        )}
      </HeaderBar>
      <FriendListByTypeComponent
        friendList={members}
        needShowSearch
        onPress={(member) => openMemberActions(group, member, color)}
        onRefresh={() => refreshMembers(groupId)}
      />
    </MyModalFrame>
  );
}
