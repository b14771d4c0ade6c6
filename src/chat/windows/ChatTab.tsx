/*
 * Renders the chat list and the chat windows, and on mounting fits the application window and
 * starts catching up without waiting.
 */
import { useEffect } from "react";
import { ChatListPane } from "@/chat/list/ChatListPane";
import { catchUp } from "@/messaging";
import { ChatWindows } from "./ChatWindows";
import { fitApplicationWindow } from "./windowCount";

export function ChatTab() {
  useEffect(() => {
    fitApplicationWindow();
    void catchUp();
  }, []);

  return (
    <>
      <ChatListPane />
      <ChatWindows />
    </>
  );
}
