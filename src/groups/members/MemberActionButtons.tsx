/** The actions of the member panel, which depend on the person's relation to the user and on the type of the group. */
import type { Group } from "@/database/records/Group";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { isOwnUser } from "@/database/records/personNames";
import { AccountKind } from "@/formats/AccountKind";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { RowView } from "@/kit/layout/views";
import { makeCall } from "@/kit/links/makeCall";
import { TextSm } from "@/kit/text/variants";
import { ButtonHeight, Spacing } from "@/kit/theme/tokens";
import { type TextKey, translator, useTranslator } from "@/locales/translator";
import { getAccountId, isOwnerRole, removeMember, updateEmpower, updateMemberIsolation } from "@/messaging";
import { addFriendRequest, openMemberProfile, openPersonalChat } from "@/people";

/**
 * A `profile` of null or undefined is treated as no known relation, because its type is read with
 * `?.`.
 */
interface ShownMember {
  group: Group;
  member: GroupMember;
  profile: Profile | null | undefined;
}

/**
 * The title is also the React key of the button, so one list must not hold the same title twice.
 * The result of `run` is discarded, so it may return a promise or nothing.
 */
type Action = [title: TextKey, run: () => unknown];

/** Two buttons per row, unless a title needs more space. */
const HALF_ROW = { flex: "1 1 40%", minWidth: "fit-content", marginInline: 0 };

/**
 * Swaps between two roles only: an admin becomes a member, and any other role becomes admin. The
 * role is read when the question opens, so the text and the request agree.
 */
function askToChangeRole(group: Group, member: GroupMember): void {
  const isAdmin = member.role === MemberRole.ADMIN;
  const change = isAdmin ? "demote" : "promote";
  // The text is cut at its placeholder so that the name can be set in bold between the halves:
  // "Make %s admin" would give "Make " and " admin". Without a placeholder `after` is undefined
  // and the name simply comes last.
  const [before, after] = translator.t(`title_group_member_${change}_permission_des`).split("%s");
  askToConfirm({
    title: translator.t(`title_group_member_${change}_permission`),
    // As content, because an alert's `message` is parsed as markup, and the name comes from another person.
    renderContent: (
      <TextSm autolink={false}>
        {before}
        <b>{member.user?.name}</b>
        {after}
      </TextSm>
    ),
    cancelLabel: "btn_alert_dialog_cancel",
    confirmLabel: "btn_app_apply",
    onConfirm: () => void updateEmpower(group, member, isAdmin ? MemberRole.MEMBER : MemberRole.ADMIN),
  });
}

/**
 * Isolating a member asks first, while lifting the isolation runs at once. Both use `toggle`,
 * which sends the opposite of the current flag, so a missing flag counts as not isolated and sends
 * true.
 */
function getIsolationAction(group: Group, member: GroupMember): Action {
  const toggle = () =>
    updateMemberIsolation({ group_id: group.id, user_id: getAccountId(member), is_isolated: !member.is_isolated });
  if (member.is_isolated) return ["btn_cancel_isolated_chat_option_action", toggle];
  const ask = () =>
    askToConfirm({
      title: translator.t("title_alert_chat_option_action_anonymous_member"),
      message: translator.t("title_chat_option_action_content"),
      cancelLabel: "btn_app_cancel",
      confirmLabel: "btn_alert_chat_option_Action_oke",
      onConfirm: toggle,
    });
  return ["title_chat_member_option_ban", ask];
}

/**
 * The order of the pushes is the order of the buttons. For the owner of a normal group and an
 * active friend, the result is remove, change role, chat and call.
 */
function getActions({ group, member, profile }: ShownMember): Action[] {
  const { user } = member;
  // These two early returns must come before the rest: they keep the user's own row and anonymous
  // people without buttons, and leave a blocked person with the profile button alone, whatever the
  // group type.
  if (!user || user.acc_type === AccountKind.anonymous || isOwnUser(user)) return [];
  if (profile?.type === ProfileType.BLOCK)
    return [["title_chat_member_option_profile", () => openMemberProfile(member.member_id)]];

  const type = group.group_type;
  // This asks for the owner role, so an admin gets no managing buttons here, and neither does
  // anyone for an inactive member.
  const isManaged = isOwnerRole(group.group_role?.role) && member.is_active;
  const actions: Action[] = [];
  if (isManaged && type === GroupType.NORMAL) {
    actions.push(
      ["title_chat_group_name_remove_out_group", () => removeMember(group, [member])],
      ["title_chat_member_permission_setting", () => askToChangeRole(group, member)],
    );
  }
  // In a staff group the chat button appears for other group types too.
  if (type === GroupType.NORMAL || group.is_staff)
    actions.push(["title_chat_member_option_chat", () => openPersonalChat({ user })]);
  if (isManaged && type === GroupType.OPEN_CHAT) actions.push(getIsolationAction(group, member));
  // A friend gets the call button in every group type. The friend request is offered only in a
  // one-to-one chat, and there also while the profile is null or undefined.
  if (profile?.type === ProfileType.FRIEND) actions.push(["title_chat_member_option_call", () => makeCall(user.phone)]);
  else if (type === GroupType.PERSONAL)
    actions.push(["title_chat_member_option_add_friend", () => addFriendRequest({ uid: user.id })]);
  return actions;
}

/**
 * The actions are rebuilt on each render, so a button's title and what it does follow the newest
 * member record, for example after an isolation has been lifted.
 */
export function MemberActionButtons(shown: ShownMember) {
  const { t } = useTranslator();
  return (
    <RowView style={{ flexWrap: "wrap", width: "100%", maxWidth: 400, gap: Spacing.xs }}>
      {getActions(shown).map(([title, run]) => (
        <MyOutlineButton
          key={title}
          title={t(title)}
          heightType={ButtonHeight.xs}
          style={HALF_ROW}
          onPress={() => void run()}
        />
      ))}
    </RowView>
  );
}
