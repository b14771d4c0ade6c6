import { useState, useSyncExternalStore } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import { ChatBackground } from "@/chat/messageList/ChatBackground";
import { MessageList } from "@/chat/messageList/MessageList";
import { ChatPage } from "@/database/observation/ChatPage";
import type { Group } from "@/database/records/Group";
import { getGroupUnreadCount } from "@/database/records/getGroupUnreadCount";
import { getGroupHeading } from "@/database/records/groupNames";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { useTranslator } from "@/locales/translator";
import { isFolderExpired } from "@/messaging";
import { NoticeLine } from "./chatNotices";

/** Somebody who has read nothing yet has no place to return to, and begins at the bottom. */
const getLastReadNumber = (group: Group | undefined) =>
  (getGroupUnreadCount(group) > 0 && group?.latest_seen) || undefined;

/** Reads messages, group and members side by side, and draws the list once with all three. */
export function MessageArea() {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { group, groupFolder, isLoading } = useGroupContext();
  const [page] = useState(() => new ChatPage(groupId));
  const hasMessages = useSyncExternalStore(page.subscribe, () => page.get() !== undefined);
  const isEmpty = useSyncExternalStore(page.subscribe, () => page.get()?.length === 0);
  const hasMembers = useMembersSelector((members) => !members.isLoading);

  const [opening, setOpening] = useState<{ lastReadNumber: number | undefined }>();
  if (!opening && hasMessages && hasMembers && !isLoading) setOpening({ lastReadNumber: getLastReadNumber(group) });

  // Messages can be stored before their chat is, and only its row tells whether they lie in a locked folder.
  const mayShow = group !== undefined || isEmpty;
  const isExpired = isFolderExpired(groupFolder);
  return (
    <>
      {isExpired && <NoticeLine role="status">{t("title_chat_folder_expired")}</NoticeLine>}
      <ChatBackground style={{ position: "relative", opacity: isExpired ? 0.4 : undefined }}>
        {opening && mayShow ? (
          <MessageList
            page={page}
            chatName={group ? getGroupHeading(group) : ""}
            lastReadNumber={opening.lastReadNumber}
            isScrollable={!isExpired}
          />
        ) : (
          <LateLoadingView />
        )}
      </ChatBackground>
    </>
  );
}
