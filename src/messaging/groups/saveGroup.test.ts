/*
 * Runs group creation, group changes and link sharing against a sample service that can be told to
 * lose, fail or hold a chosen request. Each test sets up its trouble through `chat.steer` or a
 * spy, makes the call, and then compares the requests that went out, the group that came back or
 * the modal that opened.
 */
import "@tests/support/english";
import { daniel, emma } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it, vi } from "vitest";
import { GroupType } from "@/database/records/GroupType";
import * as groupsRepository from "@/database/repositories/groups";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { createPickedFile } from "@/media";
import { fetchGroupDetail } from "@/messaging/sync/fetchGroupDetail";
import { createGroup, updateGroup } from "./saveGroup";
import { shareFolderLink } from "./shareFolderLink";

const chat = setUpMessaging();

const pickPicture = () => createPickedFile(new File(["picture"], "Hills.png", { type: "image/png" }));
/**
 * Read after the call under test, because the address exists only once the upload has gone
 * through.
 */
const lastUpload = () => chat.steer.uploads().at(-1)?.url;

it("a cover leaves the avatar alone, and a change sends full addresses", async () => {
  const request = { group_type: GroupType.OPEN_CHAT, name: "Club", members: [daniel.id], avatar: "icon.png" };
  const created = await createGroup({ ...request, coverLocal: [pickPicture()] });
  // Without `avatarLocal`, the avatar from the request is sent as it was. The cover goes out
  // exactly as the upload returned it, while `updateGroup` passes the address through `toPhotoUrl`
  // first.
  expect(chat.requests("group/create")).toEqual([{ ...request, cover: lastUpload() }]);

  await updateGroup({ group_id: created?.id ?? "", avatarLocal: pickPicture() });
  expect(chat.requests("group/update")).toEqual([{ group_id: created?.id, avatar: toPhotoUrl(lastUpload()) }]);
});

it("changes nothing when the new picture does not go up", async () => {
  const onFailure = vi.fn();
  chat.steer.fail("upload", { code: 400, message: "Too large." });
  expect(await updateGroup({ group_id: chat.id, name: "New", avatarLocal: pickPicture() }, onFailure)).toBeUndefined();
  expect(onFailure).toHaveBeenCalledWith("Too large.");
  // The picture goes up before the change is sent, so the failed upload also keeps the new name
  // from the service.
  expect(chat.requests("group/update")).toEqual([]);
});

it("a new group that cannot be stored here is no failure, after which it would be made twice", async () => {
  vi.spyOn(groupsRepository, "createOrUpdateGroups").mockResolvedValueOnce(false);
  const onFailure = vi.fn();
  const request = { group_type: GroupType.NORMAL, name: "Club", members: [daniel.id] };
  expect(await createGroup(request, onFailure)).toMatchObject({ name: "Club" });
  expect(onFailure).not.toHaveBeenCalled();
});

it("takes a namesake for the answer that was lost only if it has the same guests", async () => {
  const request = { group_type: GroupType.NORMAL, name: "Club", members: [daniel.id] };
  // Both calls get this same object, which marks the second as a retry of the first.
  const attempt = {};
  chat.steer.drop("group/create");
  expect(await createGroup(request, undefined, attempt)).toBeUndefined();
  // Neither may pass for the lost group. The first lacks Daniel, and the second has three members,
  // where one guest and the owner make two.
  const namesakes = [[emma.id], [daniel.id, emma.id]].map(
    (members) => chat.elsewhere.post("/chat/v1/group/create", { ...request, members }) as { id: string },
  );
  const created = await createGroup(request, undefined, attempt);
  const earlierIds = [...namesakes.map(({ id }) => id), created?.id];
  expect(new Set(earlierIds).size).toBe(3);

  // This time the service makes the group and only the answer is lost. The group created just
  // before has the same name and guest, so the result must also differ from the ids known earlier.
  chat.steer.drop("group/create", { afterActing: true });
  const found = await createGroup(request);
  expect(found).toMatchObject({ name: "Club", id: expect.not.stringMatching(earlierIds.join("|")) });
});

it("an older fetch does not undo a rename", async () => {
  // Without the socket, no pushed event can bring the new name, so the result depends on the held
  // fetch and the rename alone.
  chat.cutSocket();
  const held = chat.steer.hold("group/detail");
  const fetching = fetchGroupDetail(chat.id);
  await held.arrived;
  await updateGroup({ group_id: chat.id, name: "Atelier" });
  held.release();
  await fetching;
  await eventually(chat.group).toMatchObject({ name: "Atelier" });
});

// The columns are the title, the group's own link, whether the request is lost, and the link
// expected in the sheet. No expected link means an alert instead.
it.each([
  ["the service's link", undefined, false, expect.stringContaining("quillet.example/chat/")],
  ["its own link", "https://own.example", false, "https://own.example"],
  ["its own link when the service fails", "https://own.example", true, "https://own.example"],
  ["an alert when there is no link at all", undefined, true, undefined],
])("sharing a group shows %s", async (_, share_link, isLost, link) => {
  const open = vi.spyOn(modalManager, "open");
  if (isLost) chat.steer.drop("dynamic-link/create");
  await shareFolderLink({ id: chat.id, info: { share_link } });
  expect(open.mock.calls).toMatchObject([link ? [ModalName.SHARE_CHANNEL_SHEET, { link }] : [ModalName.ALERT, {}]]);
});
