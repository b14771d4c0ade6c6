/** The common parts of the two rows that show a relation. */
import type { ProfilePatch } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { useTranslator } from "@/locales/translator";
import { openPersonalChat } from "@/people/friends/openPersonalChat";

/**
 * `Arguments` is empty for the row of one person and holds the person for a list, so both can use
 * the same handler names.
 */
export interface RelationHandlers<Arguments extends unknown[] = []> {
  /** Without it, the row cannot be pressed. */
  onPress?(...values: Arguments): void;
  onCancelRequestFriend?(...values: Arguments): void;
  onAcceptRequestAddFriend?(...values: Arguments): void;
  onRejectRequestAddFriend?(...values: Arguments): void;
  onUnBlockFriend?(...values: Arguments): void;
}

/**
 * True for both directions, the invitations received and the requests sent. An absent type gives
 * `false`.
 */
export const isRequest = (type: ProfilePatch["type"]): boolean =>
  type === ProfileType.INVITATIONS || type === ProfileType.MY_REQUESTS;

/**
 * Asks only for the group and the user, so that a whole profile and a listed group member both
 * fit.
 */
export function ChatButton({ profile }: { profile: Pick<ProfilePatch, "group_id" | "user"> }) {
  const { t } = useTranslator();
  return (
    <MyIconButton
      icon={<ChatIcon size={22} />}
      label={t("title_chat_member_option_chat")}
      onPress={() => openPersonalChat(profile)}
    />
  );
}
