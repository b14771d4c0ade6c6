/*
 * Checks against a real but empty database that both repositories pass calls through to their
 * operations and that written rows can be read back.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleMessage } from "@tests/support/sampleRows";
import { expect, test } from "vitest";
import { getChatRepository } from "./ChatRepository";
import { getSocialRepository } from "./SocialRepository";

test("the composed repositories offer what their files do, and what has no table resolves", async () => {
  await signInToEmptyDatabase("me");
  const chats = getChatRepository();
  await chats.createOrUpdateMessages([sampleMessage("g", 1)]);
  expect(await chats.getMessage("g")).toMatchObject([{ id: "g/1" }]);
  // Albums are not stored; the call must still return a promise, because callers may await it.
  await expect(chats.createOrUpdateAlbums("g", [])).resolves.toBeUndefined();

  const people = getSocialRepository();
  await people.insertOrUpdateUsers([{ id: "ann", name: "Ann" }]);
  expect(await people.getUserBy("ann")).toMatchObject({ name: "Ann" });
});
