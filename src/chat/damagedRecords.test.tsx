/** Malformed records, as other clients can send them, must be storable and drawable without an error boundary. */
import "fake-indexeddb/auto";
import { screen } from "@testing-library/react";
import { damage } from "@tests/support/damage";
import { signInToEmptyDatabase } from "@tests/support/database";
import { renderWithModals } from "@tests/support/renderWithModals";
import { sampleGroup, sampleMember, sampleMessage } from "@tests/support/sampleRows";
import type { ReactNode } from "react";
import { beforeEach, expect, test } from "vitest";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { useMembersContext } from "@/chat/contexts/MembersProvider";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { getMessage } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { translator } from "@/locales/translator";
import { describeQuote } from "./bubbles/quote/describeQuote";
import { MessageRow } from "./row/MessageRow";

// Every case starts signed in as "me" with an empty database, so rows of an earlier case cannot be
// read back by getMessage.
beforeEach(() => signInToEmptyDatabase("me"));

/**
 * Holds the rows back until the members are loaded, so that no row is drawn without them. It reads
 * the members context and therefore must stand inside ChatProviders.
 */
const WithMembers = ({ children }: { children: ReactNode }) => (useMembersContext().isLoading ? null : children);

async function draw(rows: ReactNode) {
  // The group is stored before the first render, with the signed-in user as its member, because
  // the providers get nothing but its id.
  await createOrUpdateGroups([sampleGroup("chat", 0, { members: [sampleMember("chat", "me")] })]);
  renderWithModals(
    <ChatProviders groupId="chat">
      <WithMembers>
        {rows}
        <p>All are drawn</p>
      </WithMembers>
    </ChatProviders>,
  );
  // The paragraph has the same parent as the rows, so an error that escapes from a row takes it
  // away too, and the wait then fails.
  await screen.findByText("All are drawn");
  // A local path from a record must not become the source of an element.
  expect(document.querySelector('[src^="file:///etc"]')).toBeNull();
}

const file = { id: "file", url: "a.png", file_type: "photo", origin_name: "a.png", size: 5, ratio: 100 };
/**
 * Both maps use the same language key: one has the translated text, the other the members it
 * belongs to.
 */
const translations = { translation_message: { ko: "Annyeong" }, translation_member: { ko: ["me"] } };

// Each case has a name and a list of changes, one for each message. The last case needs no wrong
// type: "constructor" is not a key of the empty translation_message, yet a plain lookup finds the
// function that all objects inherit.
test.each([
  [
    "envelope",
    damage({ type: "TEXT", mentions: ["me"], reactions: { reactions: { "👍": ["me"] }, last_react: { me: "👍" } } }),
  ],
  ["times", damage({ created_at: 1, delivered_at: 1, schedule_at: null })],
  ["text", damage({ content: { message: "Hello @me", quoteMessage: { message_id: 1 }, ...translations } })],
  ["link", damage({ content: { webContent: { url: "https://example.com", title: "Title", image: "a.png" } } })],
  ["media", damage({ type: "MEDIA", content: { files: [file] } })],
  ["document", damage({ type: "DOCUMENT", content: { files: [file] } })],
  [
    "note",
    damage({ type: "EXTEND_MESSAGE", content: { title: "Note", files: [{ id: "file" }], data: { content: "" } } }),
  ],
  ["history", damage({ type: "HISTORY", content: { action: "GROUP_EDIT_MESSAGE", data: { members: ["me"] } } })],
  ["bot", damage({ type: "BOT_SUPPORT", content: { data: { message: "Ask", suggestions: ["Yes"] } } })],
  [
    "contact",
    damage({ type: "CONTACT_MESSAGE", content: { contact: { user: { id: "ann", name: "Ann", avatar: "" } } } }),
  ],
  [
    "inherited names",
    [{ type: "__proto__" }, { content: { translation_message: {}, translation_member: { constructor: ["me"] } } }],
  ],
])("messages with a wrong value are drawn and can be quoted: %s", async (_, changes) => {
  // The change is spread last, so it also replaces the default mention. The index keeps the
  // messages apart.
  await createOrUpdateMessages(
    changes.map((change, index) => sampleMessage("chat", index + 1, { mentions: ["me"], ...change })),
  );
  const messages = await getMessage("chat");
  // A few records may be refused, but not a fifth of them. Of the two "inherited names", 1.6 must
  // be exceeded, so both have to be stored.
  expect(messages.length).toBeGreaterThan(changes.length * 0.8);
  await draw(
    messages.map((message) => (
      <div key={message.id}>
        <MessageRow message={message} />
        {describeQuote(message, translator.t).line}
      </div>
    )),
  );
});
