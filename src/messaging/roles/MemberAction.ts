/*
 * Names the actions on a group member and translates their labels at each call.
 */
import { type TextKey, translator } from "@/locales/translator";

export enum MemberAction {
  VIEW_PROFILE = "VIEW_PROFILE",
  CHANGE_ROLE = "CHANGE_ROLE",
  REMOVE = "REMOVE",
  ISOLATION = "ISOLATION",
}

/**
 * The type demands an entry for each action, even one without a text. For ISOLATION the label is
 * therefore undefined, and callers have to expect that.
 */
const LABELS: Record<MemberAction, TextKey | undefined> = {
  [MemberAction.VIEW_PROFILE]: "title_chat_group_member_watch_profile",
  [MemberAction.CHANGE_ROLE]: "title_chat_group_member_change_role",
  [MemberAction.REMOVE]: "title_chat_group_name_remove_out_group",
  [MemberAction.ISOLATION]: undefined,
};

export function getMemberActionLabel(action: MemberAction): string | undefined {
  const key = LABELS[action];
  return key && translator.t(key);
}
