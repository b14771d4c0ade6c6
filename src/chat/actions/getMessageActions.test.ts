/*
 * Fixes the exact menu, order included, for combinations of message type, sending state, author
 * and kind of chat. Each row changes a few fields of a sample message and a few flags of an
 * otherwise plain situation. The fixtures at the top are merged by spreading, so the later one
 * wins where two set the same field.
 */
import { sampleMessage } from "@tests/support/sampleRows";
import { expect, test } from "vitest";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { type ActionSituation, getMessageActions } from "./getMessageActions";

const own = { isOwn: true };
/**
 * The user's chat with themselves also counts as own, since the column of the list is chosen by
 * isOwn.
 */
const toMyself = { isOwn: true, isChatMyself: true };
const inOpenChat = { isOpenChat: true };
const asOwner = { isOpenChat: true, isOwnerGroup: true };
/**
 * A message to be sent later has a negative number and a send time.
 */
const waiting = { message_id: -1, schedule_at: new Date() };
/**
 * Zero marks a message without a number. Spread after the waiting fixture, it replaces -1 but
 * keeps the send time, which shows that the check for zero comes first.
 */
const unsent = { message_id: 0 };
const hidden = { is_hide: true };
/**
 * The url alone decides whether the file counts as a picture; the row with "a.PNG" also covers an
 * extension in capitals.
 */
const media = (url: string) => ({ type: MessageType.MEDIA, content: { files: [{ url }] } });

// A row holds the title, the message's fields, the situation and the expected actions. The actions
// are written as enum values, so a bookmark reads BOOK_MARK and not BOOKMARK. A type without
// lists, such as a poll, expects no action at all.
test.each<[string, Partial<MessagePatch>, Partial<ActionSituation>, string]>([
  ["an own text", {}, own, "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY EDIT SHARE BOOK_MARK RECALL"],
  ["another's text", {}, {}, "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY SHARE BOOK_MARK"],
  ["a waiting text", waiting, own, "SEND_NOW PLANNER COPY EDIT TIME_EDIT SHARE BOOK_MARK RECALL"],
  [
    "a waiting document",
    { ...waiting, type: MessageType.DOCUMENT },
    own,
    "PLANNER SEND_NOW TIME_EDIT SHARE BOOK_MARK RECALL",
  ],
  ["a picture", media("a.PNG"), {}, "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT SHARE BOOK_MARK COPY_IMAGE"],
  ["a video", media("a.mp4"), own, "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT SHARE BOOK_MARK RECALL"],
  ["another's contact", { type: MessageType.CONTACT_MESSAGE }, {}, "REPLY SHARE BOOK_MARK"],
  ["a bookmarked text", {}, { isBookmarked: true }, "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY SHARE UN_BOOK_MARK"],
  ["an own note", { type: MessageType.EXTEND_MESSAGE }, own, "REPLY MEMO PLANNER EDIT SHARE BOOK_MARK RECALL"],
  ["another's note", { type: MessageType.EXTEND_MESSAGE }, {}, "REPLY MEMO PLANNER SHARE BOOK_MARK"],
  ["a waiting note", { ...waiting, type: MessageType.EXTEND_MESSAGE }, own, "SEND_NOW TIME_EDIT RECALL"],
  ["a text to oneself", {}, toMyself, "MEMO PLANNER COPY EDIT SHARE BOOK_MARK RECALL"],
  ["a waiting text to oneself", waiting, toMyself, "SEND_NOW PLANNER COPY EDIT TIME_EDIT SHARE BOOK_MARK RECALL"],
  [
    "a waiting note to oneself",
    { ...waiting, type: MessageType.EXTEND_MESSAGE },
    toMyself,
    "MEMO PLANNER EDIT SHARE DELETE BOOK_MARK",
  ],
  ["a contact to oneself", { type: MessageType.CONTACT_MESSAGE }, toMyself, "REPLY SHARE BOOK_MARK RECALL"],
  ["a poll", { type: MessageType.POLL }, own, ""],
  ["an unsent text", unsent, own, "COPY RECALL"],
  ["an unsent text with a send time", { ...waiting, ...unsent }, own, "COPY RECALL"],
  ["an unsent picture", { ...media("a.png"), ...unsent }, own, "RECALL"],
  ["an unsent text in an open chat", unsent, { ...own, ...inOpenChat }, "COPY RECALL"],
  [
    "an own text in an open chat",
    {},
    { ...own, ...inOpenChat },
    "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY EDIT SHARE BOOK_MARK",
  ],
  ["an own hidden text in an open chat", hidden, { ...own, ...inOpenChat }, "RECALL"],
  [
    "the owner's hidden text",
    hidden,
    { ...own, ...asOwner },
    "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY EDIT SHARE BOOK_MARK",
  ],
  ["another's text, for the owner", {}, asOwner, "REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY SHARE BOOK_MARK HIDE"],
  ["another's hidden text, for the owner", hidden, asOwner, "SHOW"],
])("the menu of %s", (_, fields, situation, actions) => {
  const message = MessageModel.toRow(sampleMessage("group", 5, fields));
  // The defaults are spread first so that a row's own flags override them. isChatMyself is
  // optional and is left out here.
  const nothingSpecial = { isOwn: false, isOpenChat: false, isOwnerGroup: false, isBookmarked: false };
  expect(getMessageActions(message, { ...nothingSpecial, ...situation }).join(" ")).toBe(actions);
});
