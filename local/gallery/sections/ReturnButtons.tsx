/*
 * Shows the button that leads back to a reading position once for each kind of storage tab a
 * message can be opened from. The tab reaches the button through the message focus context, not as
 * a prop, so each specimen has its own context provider inside the shared chat providers.
 */
import { Specimen } from "@local/gallery/Specimen";
import { ChatProviders } from "@/chat";
import { ChatBackground } from "@/chat/messageList/ChatBackground";
import { MessageFocusContext } from "@/chat/messageList/messageFocus";
import { PreviousReadingButtonComponent } from "@/chat/messageList/PreviousReadingButtonComponent";
import { MediaTab } from "@/messaging";

/**
 * Maps a specimen title to its tab. The tab also serves as the React key, so no two entries may
 * share one.
 */
const ORIGINS = {
  "Opened from the stored pictures": MediaTab.IMAGE,
  "Opened from the stored files": MediaTab.FILE,
  "Opened from the stored links": MediaTab.LINK,
};

export function ReturnButtons() {
  return (
    <ChatProviders groupId="gallery-storage">
      {Object.entries(ORIGINS).map(([title, tab]) => (
        <Specimen key={tab} title={title} style={{ height: 120, padding: 0, overflow: "hidden" }}>
          {/* Inert, because the gallery has no storage screen to return to. */}
          <ChatBackground inert style={{ position: "relative" }}>
            <MessageFocusContext value={{ focusMessage: 1, focusMessageFromOutside: tab }}>
              <PreviousReadingButtonComponent isAtBottom={false} onPress={() => {}} />
            </MessageFocusContext>
          </ChatBackground>
        </Specimen>
      ))}
    </ChatProviders>
  );
}
