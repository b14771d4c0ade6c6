/** A list with an odd entry comes without it. The screens draw what these answers contain. */
import "fake-indexeddb/auto";
import { mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, it } from "vitest";
import { CalendarService } from "./CalendarService";
import { ChatService } from "./ChatService";
import { NotificationService } from "./NotificationService";

const client = setUpClientSession();
beforeEach(() => client.signIn(mina.id));

const page = { page_number: 1, page_count: 20 };

// Each row has the endpoint, the call, the data the service answers with and what the caller gets.
// In the first row the number 7 becomes the text "7" and the title `{}` is dropped, but its entry
// stays. null, "odd" and the entry without an id are left out, while `{ id: "b" }` is enough to be
// kept. The null inside `extra` passes through. A list that is no list loses only its field, so
// `total` survives.
it.each<[string, () => Promise<unknown>, unknown, unknown]>([
  [
    "message/get",
    () => NotificationService.fetchNotifications(page),
    { messages: [{ id: 1, title: {}, body: 7, extra: [null] }, null, { body: "No id" }, "odd", { id: "b" }] },
    { messages: [{ id: 1, body: "7", extra: [null] }, { id: "b" }] },
  ],
  ["message/get", () => NotificationService.fetchNotifications(page), { messages: {}, total: 3 }, { total: 3 }],
  [
    "group/memo-avatars",
    () => ChatService.fetchMemoAvatarList(),
    { data: [null, { icon: "a.png", icons: ["a.png", null] }] },
    { data: [{ icon: "a.png", icons: ["a.png"] }] },
  ],
  [
    "album/get-images",
    () => ChatService.getImagesFromAlbum({ album_id: "a" }),
    { images: [{ id: "p", url: "a.png" }, null] },
    { images: [{ id: "p", url: "a.png" }] },
  ],
  [
    "group-folder/list",
    () => ChatService.fetchGroupFolders(),
    {
      groups: [
        { id: "f", name: { en: "Work" } },
        { id: null, name: "Lost" },
      ],
    },
    { groups: [{ id: "f" }] },
  ],
  [
    "group/detail-public",
    () => ChatService.fetchGroupPublicDetail({ group_id: "g" }),
    { id: "g", name: { en: "Club" }, info: { description: [] } },
    { id: "g", info: {} },
  ],
  [
    "calendar/event/suggestion",
    () => CalendarService.cagendarEventSuggestion({ title: "a" }),
    [{ id: "i", title: "a" }, { id: [] }],
    [{ id: "i", title: "a" }],
  ],
])("%s", async (path, ask, data, expected) => {
  client.steer.answer(path, data);
  // `toEqual` treats a missing field and an undefined one alike, so a dropped field may be either.
  expect(await ask()).toEqual(expected);
});

// A single record has no list to be left out of, so the whole call has to fail. The id `{}` is
// neither null nor undefined, which is all that `requireRecord` looks for, so that check alone
// would let this record pass.
it("a record without its id counts as no answer", async () => {
  client.steer.answer("group-folder/detail", { id: {}, name: "Work" });
  await expect(ChatService.fetchGroupFolderDetail({ group_id: "f" })).rejects.toMatchObject({ code: undefined });
});
