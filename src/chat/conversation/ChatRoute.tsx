/*
 * Shows a `ChatScreen` as a screen of its own, loads what it needs and leaves the screen when its
 * chat is closed. The route's parameters go down through `MessageFocusContext`.
 */
import { useEffect } from "react";
import { MessageFocusContext } from "@/chat/messageList/messageFocus";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { canGoBack, goBack, goToMain } from "@/kit/navigation/navigation";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { fetchGroupDetail, fetchGroupMessages, useIsCaughtUp } from "@/messaging";
import { ChatScreen } from "./ChatScreen";

/** One conversation as a separate screen, which links open. It fetches the messages, as a chat window would do. */
export function ChatRoute({ route }: ShownScreen<RouteName.CHAT>) {
  const groupId = route.params?.groupId ?? "";
  const isCaughtUp = useIsCaughtUp(groupId);

  useEffect(() => void fetchGroupDetail(groupId), [groupId]);
  useEffect(() => {
    // Runs again when `isCaughtUp` turns false, so a chat that falls behind while open is fetched
    // anew.
    if (!isCaughtUp) void fetchGroupMessages(groupId);
  }, [groupId, isCaughtUp]);

  useEventListener(AppEvent.CLOSE_CHAT, (closed) => {
    // The event names its chat; closing another one must not leave this screen.
    if (closed.groupId !== groupId) return;
    // Without a history to return to, the main screen is the way out.
    if (canGoBack()) goBack();
    else goToMain();
  });

  return (
    <MessageFocusContext value={route.params ?? {}}>
      <ChatScreen groupId={groupId} isFocus={false} />
    </MessageFocusContext>
  );
}
