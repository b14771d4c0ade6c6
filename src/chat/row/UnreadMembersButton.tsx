/*
 * A link below a message telling how many members have not read it, which opens the list of them.
 * It subscribes to the member rows of the group and counts anew at each change. With nobody left
 * to read the message it draws nothing.
 */
import { useMemo, useSyncExternalStore } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { observeMemberRows } from "@/database/observation/observations";
import { format } from "@/foundation/format";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import { countUnreadMembers } from "./countUnreadMembers";
import { UnreadMembers } from "./UnreadMembers";

const Link = styled.button(({ theme }) => ({
  color: theme.color.primary,
  outlineOffset: 1,
  states: { hover: { textDecoration: "underline" } },
}));

export function UnreadMembersButton({ messageId }: { messageId: number }) {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  // Kept for as long as the group is the same, because `useSyncExternalStore` subscribes again
  // whenever it is given another `subscribe` function.
  const members = useMemo(() => observeMemberRows(groupId), [groupId]);
  // The snapshot is a number, compared by value: if a member's change leaves the count at 3, this
  // button is not drawn again. Before the members are loaded the count is 0, which hides it.
  const count = useSyncExternalStore(members.subscribe, () => countUnreadMembers(members.get() ?? [], messageId));
  if (count === 0) return null;

  const showMembers = () =>
    modalManager.open(ModalName.MY_ACTION_SHEET, {
      title: t("title_message_unread"),
      renderCustomContent: <UnreadMembers groupId={groupId} messageId={messageId} />,
    });
  return <Link onClick={showMembers}>{format(t("title_message_unread_message"), count)}</Link>;
}
