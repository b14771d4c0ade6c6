/*
 * Checks that one and the same request hides a message and then shows it again for the chat's
 * owner, while the other member's attempt is refused with a 403.
 */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { setUpMessaging } from "@tests/support/messagingSession";
import { expect, it } from "vitest";
import { ChatService } from "@/services/api/ChatService";

const chat = setUpMessaging();

it("the owner of an open chat hides a message and shows it again, and nobody else does", async () => {
  const group_id = chat.steer.addChat({ type: "OPEN_CHAT", memberIds: [mina.id, daniel.id] });
  const named = { group_id, message_id: chat.daniel.send(group_id, "Buy now").message_id };
  // Fetches the message again after the request, so the flag is what the service has kept.
  async function toggle() {
    await ChatService.toggleHideMessage(named);
    const { messages } = await ChatService.fetchMessages({ group_id });
    return messages?.find(({ message_id }) => message_id === named.message_id)?.is_hide;
  }
  // Array elements are evaluated from left to right, so the second toggle starts only after the
  // first has been read back.
  expect([await toggle(), await toggle()]).toEqual([true, false]);
  expect(() => chat.daniel.post("/chat/v1/message/toggle-hide", named)).toThrow(expect.objectContaining({ code: 403 }));
});
