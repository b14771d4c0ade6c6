/*
 * Checks which files collectMedia hands to the viewer, in which order, and where it finds the
 * pressed one. Both tests share one chat that mixes visible messages with recalled, hidden, lost
 * and unsent ones.
 */
import { expect, test } from "vitest";
import { type Message, MessageModel, type MessagePatch } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { MessageType } from "@/database/records/MessageType";
import { collectMedia } from "./previewChatMedia";

/**
 * The minute sets both the id and the age of a message. The changes are spread last, so they can
 * replace any of these fields.
 */
const media = (minute: number, files: MessageFile[], changes: Partial<MessagePatch> = {}): Message =>
  MessageModel.toRow({
    id: `message-${minute}`,
    type: MessageType.MEDIA,
    is_hide: false,
    created_at: new Date(2026, 0, 1, 9, minute),
    content: { files },
    ...changes,
  });

const oldest = media(1, [{ url: "a.png" }, { url: "b.png" }]);
const recalled = media(2, [{ url: "recalled.png" }], { is_recalled: true });
const forwarded = media(6, [{ id: "same", url: "c.png" }]);
const chat = [
  oldest,
  recalled,
  media(3, [{ url: "hidden.png" }], { is_hide: true }),
  media(4, [{ url: "document.png" }], { type: MessageType.DOCUMENT }),
  media(5, [{ id: "lost", uri: "blob:of-an-earlier-run" }]),
  forwarded,
  media(7, [{ id: "same", url: "d.png", uri: "content://on-the-phone" }], { row_key: "unsent" }),
];

// Messages run from newest to oldest, but files inside one message keep their order, so "a.png"
// stays before "b.png". "d.png" also shows that the uri was dropped.
test("the viewer gets what can still be seen, the newest message first", () => {
  const { images } = collectMedia(chat, oldest, 0);
  expect(images.map(({ uri, url }) => uri ?? url)).toEqual(["d.png", "c.png", "a.png", "b.png"]);
});

// The last number is the index in the list above: "b.png" is at 3. The delivered message has as
// its id what the listed row has as its row_key, and must still be found.
test.each([
  ["without an id, like its neighbour", oldest, 1, 3],
  ["whose id a newer message has too", forwarded, 0, 1],
  ["that was delivered since it was drawn", media(7, [], { id: "unsent" }), 0, 0],
  ["that was recalled since it was drawn", recalled, 0, -1],
])("the place of a pressed file %s", (_, message, position, index) => {
  expect(collectMedia(chat, message, position).index).toBe(index);
});
