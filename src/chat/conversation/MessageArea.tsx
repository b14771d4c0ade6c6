/*
 * Shows the messages of the current chat, or a loading view until they may be drawn. The page, the
 * group and the members load independently; when all have answered, the read position is fixed in
 * `opening` and handed to `MessageList`. An expired folder adds a notice and dims and locks the
 * list.
 */
import { useState, useSyncExternalStore } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import { ChatBackground } from "@/chat/messageList/ChatBackground";
import { MessageList } from "@/chat/messageList/MessageList";
import { ChatPage } from "@/database/observation/ChatPage";
import { getLastReadNumber } from "@/database/records/getGroupUnreadCount";
import { getGroupHeading } from "@/database/records/groupNames";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { useTranslator } from "@/locales/translator";
import { isFolderExpired } from "@/messaging";
import { NoticeLine } from "./chatNotices";

/** Leaves room for the search bar and a message. */
const LEAST_HEIGHT = 150;

/** Reads messages, group and members in parallel, and draws the list once, when all three are there. */
export function MessageArea() {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { group, groupFolder, isLoading } = useGroupContext();
  // Made at the first render for its `groupId`, so another group needs a new mount.
  const [page] = useState(() => new ChatPage(groupId));
  // A boolean snapshot: new messages do not redraw this view, as they would if it read the list.
  const hasMessages = useSyncExternalStore(page.subscribe, () => page.get() !== undefined);
  // False while the page is still undefined, so not yet read is kept apart from empty.
  const isEmpty = useSyncExternalStore(page.subscribe, () => page.get()?.length === 0);
  const hasMembers = useMembersSelector((members) => !members.isLoading);

  const [opening, setOpening] = useState<{ lastReadNumber: number | undefined }>();
  // Set during rendering, so React repeats the render before drawing the children. `!opening`
  // prevents a loop and keeps the first number, so reading on does not move it.
  if (!opening && hasMessages && hasMembers && !isLoading) setOpening({ lastReadNumber: getLastReadNumber(group) });

  // Messages can be stored before their chat, but only the chat's row says whether it is locked.
  const mayShow = group !== undefined || isEmpty;
  const isExpired = isFolderExpired(groupFolder);
  return (
    <>
      {isExpired && <NoticeLine role="status">{t("title_chat_folder_expired")}</NoticeLine>}
      <ChatBackground style={{ position: "relative", minHeight: LEAST_HEIGHT, opacity: isExpired ? 0.4 : undefined }}>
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
