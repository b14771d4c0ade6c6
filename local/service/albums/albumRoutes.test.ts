/*
 * Sends album requests to a running service as four people, first those that must be refused, then
 * two that must succeed. Daniel owns the album and its picture, Jihoon is a plain member and Emma
 * is outside the chat.
 */
import { daniel, emma, jihoon, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { expect, onTestFinished, test } from "vitest";

test("an album is changed only by those who may, and takes only uploaded files", async () => {
  const { steer, close } = await startService({ sampleChats: false });
  onTestFinished(close);
  const group_id = steer.addChat({ memberIds: [mina.id, daniel.id, jihoon.id] });
  const album_id = steer.addAlbum({ groupId: group_id, ownerId: daniel.id, name: "Trip", pictures: 1 });
  // `body` is spread last so that a case can replace the usual ids, as the one with the "unknown"
  // album does.
  const post = ({ id }: { id: string }, path: string, body = {}) =>
    steer.as(id).post(`/chat/v1/album/${path}`, { group_id, album_id, ...body });
  const { images } = post(jihoon, "get-images") as { images: { id: string }[] };
  const image_ids = images.map(({ id }) => id);

  const refusals = [
    [403, emma, "get-all-album", {}],
    [403, emma, "get-images", {}],
    [404, mina, "get-images", { album_id: "unknown" }],
    [400, mina, "create", { name: " " }],
    [400, daniel, "update", { name: " " }],
    [403, jihoon, "update", { name: "Mine" }],
    [403, jihoon, "delete", {}],
    [403, jihoon, "delete-images", { image_ids }],
    [400, jihoon, "add-images", { images: [steer.addPicture(1), { url: "blob:here" }] }],
  ] as const;
  for (const [code, person, path, body] of refusals) {
    expect(() => post(person, path, body), path).toThrow(expect.objectContaining({ code }));
  }
  // The refused `add-images` names one uploaded picture and one foreign address. A count of 1
  // shows that not even the good one was added.
  expect(steer.albumPictures(album_id)).toHaveLength(1);

  // The picture is Daniel's, so Mina can delete it only by her role in the chat.
  post(mina, "delete-images", { image_ids });
  expect(post(daniel, "update", { name: "Tour" })).toMatchObject({ album: { name: "Tour", total_images: 0 } });
});
