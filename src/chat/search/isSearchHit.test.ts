/*
 * Checks which messages count as hits by changing one field at a time in a text that would
 * otherwise match.
 */
import { expect, test } from "vitest";
import { MessageModel } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isSearchHit } from "./isSearchHit";

test.each([
  ["a text in other capitals", {}, true],
  ["a recalled text", { is_recalled: true }, false],
  ["a hidden text", { is_hide: true }, false],
  ["a caption", { type: MessageType.MEDIA }, false],
  ["a text without content", { content: null }, false],
])("%s", (_name, fields, isHit) => {
  // The key word "THE m" spans a space and differs in capitals, yet "bring the map" contains "the
  // m". The other rows keep this text or drop it, so their changed field alone decides.
  const text = { id: "1", type: MessageType.TEXT, is_hide: false, content: { message: "Bring the Map" } };
  expect(isSearchHit(MessageModel.toRow({ ...text, ...fields }), "THE m")).toBe(isHit);
});
