/** The menus for a row of the member list. */

import type { Group } from "@/database/records/Group";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { MemberRole } from "@/database/records/MemberRole";
import { getUserDisplayName } from "@/database/records/personNames";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ActionSheetType } from "@/kit/dialogs/ActionSheetType";
import { useDialogTitleId } from "@/kit/dialogs/Dialog";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { MySeparator } from "@/kit/layout/MySeparator";
import { FillView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextMedium, TextSm, TextSmGrey, TextXsGrey } from "@/kit/text/variants";
import type { Theme } from "@/kit/theme/themes";
import { Spacing } from "@/kit/theme/tokens";
import { translator } from "@/locales/translator";
import {
  getMemberActionLabel,
  getRoleDescription,
  getRoleLabel,
  isAdminRole,
  isOwnerRole,
  MemberAction,
  removeMember,
  updateEmpower,
} from "@/messaging";
import { openMemberProfile } from "@/people";

/**
 * Taken from the translator and not from the hook, because the menus are built in event handlers,
 * where hooks cannot run. The texts are looked up when a menu opens.
 */
const { t } = translator;

/**
 * The owner role is left out, so the sheet cannot hand over ownership. The order here is the order
 * of the rows.
 */
const OFFERED_ROLES = [MemberRole.ADMIN, MemberRole.MEMBER, MemberRole.ISOLATED, MemberRole.GENERAL_STAFF];

/**
 * Isolation takes precedence over the role: an isolated admin is shown as isolated. A missing role
 * counts as member.
 */
const getShownRole = (member: GroupMember): MemberRole =>
  member.is_isolated ? MemberRole.ISOLATED : member.role || MemberRole.MEMBER;

/**
 * The first role is the user's own in this group, the second that of the person in the row. An
 * owner cannot be managed by anyone, not even by another owner.
 */
export const canManageMember = (group: Group, member: GroupMember): boolean =>
  isAdminRole(group.group_role?.role) && !isOwnerRole(member.role);

/**
 * `useDialogTitleId` is a hook although it stands in the markup, so the heading must not be put
 * behind a condition. An empty name falls back to the display name, just like a missing one.
 */
function MemberHeading({ member }: { member: GroupMember }) {
  const { user } = member;
  return (
    <>
      <RowView style={{ alignItems: "center", gap: Spacing.sm, padding: Spacing.md }}>
        <MyAvatar source={getAvatarSource(user)} size={48} />
        <FillView style={{ gap: Spacing.xxxs }}>
          <TextMedium as="h2" id={useDialogTitleId()} autolink={false} numberOfLines={1}>
            {user?.name || getUserDisplayName(user)}
          </TextMedium>
          <TextSmGrey autolink={false}>
            {getRoleLabel(getShownRole(member))}
            {user?.phone && (
              <>
                {" · "}
                {/* Within an Arabic line, its plus sign would go to the other end. */}
                <bdi>{user.phone}</bdi>
              </>
            )}
          </TextSmGrey>
        </FillView>
        <MyIconButton
          icon={<CloseIcon size={22} />}
          label={t("btn_app_close")}
          onPress={() => modalManager.close(ModalName.MY_ACTION_SHEET)}
        />
      </RowView>
      <MySeparator />
    </>
  );
}

export function openRoleSheet(group: Group, member: GroupMember): void {
  // Isolation is offered everywhere except in normal groups, so those show three roles and the
  // others four.
  const roles = OFFERED_ROLES.filter((role) => role !== MemberRole.ISOLATED || group.group_type !== GroupType.NORMAL);
  // The id is the index in the filtered `roles` and must be resolved there, not in
  // `OFFERED_ROLES`. In a normal group `GENERAL_STAFF` has id 2, which in the full list would be
  // `ISOLATED`.
  const datas = roles.map((role, id) => ({
    id,
    name: getRoleLabel(role),
    leftComponent: (
      <FillView style={{ gap: Spacing.xxxs }}>
        <TextSm>{getRoleLabel(role)}</TextSm>
        <TextXsGrey>{getRoleDescription(role)}</TextXsGrey>
      </FillView>
    ),
  }));
  // Preselects the row for the role that the member is shown with. When that role is not among the
  // rows, as for an owner, nothing is preselected.
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    type: ActionSheetType.RADIO,
    title: t("title_chat_member_permission_setting"),
    buttonName: t("btn_app_apply"),
    datas,
    itemsSelected: datas.filter(({ id }) => roles[id] === getShownRole(member)),
    // `entry` can be missing, in which case no request is sent.
    onPress(entry) {
      const role = entry && roles[entry.id];
      if (role) void updateEmpower(group, member, role);
    },
  });
}

/**
 * Closes the list first, so it does not stay open over the profile.
 */
function viewProfile(member: GroupMember): void {
  modalManager.close(ModalName.MEMBER_LIST_MODAL);
  openMemberProfile(member.member_id);
}

/**
 * Viewing the profile is possible even without a group, as in a one-to-one chat before its first
 * message. The other two actions need a group and the right to manage this member. The colours
 * come in as an argument, because this runs in a press handler and cannot call `useTheme`.
 */
export function openMemberActions(group: Group | undefined, member: GroupMember, colors: Theme["color"]): void {
  // The `unknown` return type sets the element type of the array, so the entries pushed later may
  // return a promise.
  const actions = [{ action: MemberAction.VIEW_PROFILE, run: (): unknown => viewProfile(member) }];
  if (group && canManageMember(group, member)) {
    // The role sheet opens under the same modal name as this menu, so it takes the menu's place.
    actions.push(
      { action: MemberAction.CHANGE_ROLE, run: () => openRoleSheet(group, member) },
      { action: MemberAction.REMOVE, run: () => removeMember(group, [member]) },
    );
  }
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    headerView: <MemberHeading member={member} />,
    datas: actions.map(({ action }, id) => ({
      id,
      name: getMemberActionLabel(action) ?? "",
      nameStyle: action === MemberAction.REMOVE ? { color: colors.accents.primary } : undefined,
    })),
    // Ids are positions in `actions`, so the rows and the array must keep the same order. Without
    // an entry nothing runs.
    onPress: (entry) => entry && actions[entry.id]?.run(),
  });
}
