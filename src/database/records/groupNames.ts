/*
 * Derives the names under which a group is shown. The title and the heading choose among stored
 * names, while `getGroupDisplayName` can also build a name from the group's type and active
 * members. All of them depend on the translator for their fallback texts, and the built names also
 * on who is signed in.
 */
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { isMyUid } from "@/foundation/storage/session";
import { translator } from "@/locales/translator";
import type { GroupPatch } from "./Group";
import { GroupType, isSupportGroupType } from "./GroupType";
import { MemberRole } from "./MemberRole";
import { getMemberDisplayName } from "./personNames";
import { getPlannerItemTitle } from "./plannerTitles";

const { t } = translator;

const NAMED_MEMBERS = 3;

/** The name of a stored group in dialogs and pickers. */
export const getGroupTitle = (group: Partial<GroupPatch> | null | undefined): string =>
  [group?.group_nickname, group?.display_name, group?.name].find(isNotNullOrEmpty) ?? t("title_chat_my_name");

/** The name in the chat list, the chat's header and its notifications. */
export const getGroupHeading = (group: Partial<GroupPatch>): string => group.display_name || getGroupTitle(group);

export const getGroupMemberNames = (group: Partial<GroupPatch>): string[] =>
  (group.members ?? []).map((member) => getMemberDisplayName(member));

/** The service's name for a group, or else one made from its type and members; "" when that is impossible. */
export function getGroupDisplayName(group: Partial<GroupPatch>, override?: string | null): string {
  // A given name wins over every rule for the type below, and an empty override falls through to
  // `display_name`.
  const given = [override, group.display_name].find(isNotNullOrEmpty);
  if (given) return given;

  const type = group.group_type;
  const members = (group.members ?? []).filter((member) => member.is_active);

  if (type === GroupType.SUPPORT_FOLDER) {
    // Someone who is not staff sees the folder's name; staff see the customer, found as an owner
    // other than themselves.
    if (!group.is_staff) return group.data?.group_folder?.name ?? "";
    const customer = members.find((member) => member.role === MemberRole.OWNER && !isMyUid(member.user?.id));
    return customer ? getMemberDisplayName(customer) : t("title_chat_group_name_support");
  }
  if (type === GroupType.PERSONAL) {
    const other = members.find((member) => !isMyUid(member.member_id));
    return other ? getMemberDisplayName(other) : t("title_chat_my_name");
  }
  if (type === GroupType.MYSELF) return t("title_chat_my_name");
  if (type === GroupType.CALENDAR_EVENT) return getPlannerItemTitle(group.data?.calendar_event, t);
  // Returns before `group.name` is considered, so callers have to cope with an empty name here.
  if (type === GroupType.OPEN_CHAT) return "";
  if (isSupportGroupType(type)) return t("title_chat_group_name_support");

  if (isNotNullOrEmpty(group.name)) return group.name;
  // With five active members, the first three names are joined by commas. Without active members
  // the joined text is empty, and `||` chooses the fallback.
  return getGroupMemberNames({ members: members.slice(0, NAMED_MEMBERS) }).join(", ") || t("title_chat_my_name");
}
