/*
 * Places the chat list beside the chat windows, fits the application window once on mounting, and
 * catches up whenever the tab is or becomes uncovered.
 */
import { useEffect } from "react";
import { ChatListPane } from "@/inbox/list/ChatListPane";
import { useIsFocused } from "@/kit/navigation/routeStack";
import { catchUp } from "@/messaging";
import { ChatWindows } from "./ChatWindows";
import { fitApplicationWindow } from "./windowCount";

export function ChatTab() {
  const isUncovered = useIsFocused();
  useEffect(fitApplicationWindow, []);
  useEffect(() => {
    if (isUncovered) void catchUp();
  }, [isUncovered]);

  return (
    <>
      <ChatListPane />
      <ChatWindows />
    </>
  );
}
