/** No album change is pushed: other members learn of it from the ALBUM message or by their next fetch. */
import { findMembership } from "@local/service/chat/Chat";
import { givenName, namedChat } from "@local/service/chat/namedInCall";
import type { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { type Album, type AlbumFile, addPictures, createAlbum, toAlbum } from "./Album";

/**
 * Membership is looked up in the album's own chat, whatever `group_id` the request names.
 * `mayChange` takes anything with an owner, so it serves for a whole album as well as for a single
 * picture.
 */
function namedAlbum({ state, body, me }: Call) {
  const album = state.albums.get(body.text("album_id"));
  if (!album) throw new Refusal(404, "This album does not exist.");
  const { member } = findMembership(state, album.group_id, me.id);
  return { album, mayChange: ({ owner }: { owner: string }) => owner === me.id || member.role === "OWNER" };
}

/**
 * For changes to the album itself. Routes that any member may use, or that judge each picture,
 * call `namedAlbum` instead.
 */
function managedAlbum(call: Call): Album {
  const { album, mayChange } = namedAlbum(call);
  if (!mayChange(album)) throw new Refusal(403, "Only the owner of the album or of the chat can do this.");
  return album;
}

/**
 * The address must lead to a record in the media store. The rest is copied from that record, so
 * the request itself decides only the time and the duration. Without a usable time, the picture
 * counts as taken now.
 */
function uploadedFile({ state }: Call, image: Fields): AlbumFile {
  const stored = state.media.find(image.has("url") ? image.text("url") : "");
  if (!stored) throw new Refusal(400, "A file was not uploaded.");
  return {
    ...stored.record,
    created_at: new Date(image.time("created_at") || Date.now()).toISOString(),
    ...(image.has("duration") && { duration: image.number("duration") }),
  };
}

/** The request may name a file as it was picked, or URI-encoded as the service returned it. */
function holds({ images }: Album, media: Fields): boolean {
  // Size and name must both agree. A picture with the `origin_name` "my%20cat.jpg" has the name
  // "my cat.jpg", and either spelling finds it.
  const { origin_name: name, size } = media.all();
  return images.some((image) => image.size === size && (image.name === name || image.origin_name === name));
}

export const albumRoutes: Routes = {
  "album/create": (call) => ({
    album: toAlbum(createAlbum(call.state, namedChat(call).chat.id, call.me.id, givenName(call))),
  }),

  "album/get-all-album"(call) {
    const { chat } = namedChat(call);
    return { album_list: [...call.state.albums.values()].filter(({ group_id }) => group_id === chat.id).map(toAlbum) };
  },

  "album/get-images"(call) {
    const { images, name, avatar } = toAlbum(namedAlbum(call).album);
    return { images, name, avatar };
  },

  "album/update"(call) {
    const album = managedAlbum(call);
    album.name = givenName(call);
    return { album: toAlbum(album) };
  },

  "album/delete": (call) => call.state.albums.delete(managedAlbum(call).id),

  "album/check-duplicate-photos"(call) {
    const { album } = namedAlbum(call);
    const medias = call.body.records("medias");
    // Refuses only if nothing in the request is new: with two known pictures and one unknown, the
    // answer is `true`. The length is checked because `every` is true for an empty list.
    if (medias.length > 0 && medias.every((media) => holds(album, media))) {
      throw new Refusal(400, "The album has these pictures already.");
    }
    return true;
  },

  "album/add-images"(call) {
    const { album } = namedAlbum(call);
    // All files are looked up before the first is added, so one unknown address leaves the album
    // as it was.
    const files = call.body.records("images").map((image) => uploadedFile(call, image));
    addPictures(album, call.me.id, files);
    return { album: toAlbum(album) };
  },

  "album/delete-images"(call) {
    // Not `managedAlbum`, since a member who cannot manage the album may still delete their own
    // pictures.
    const { album, mayChange } = namedAlbum(call);
    const ids = call.body.texts("image_ids");
    // One picture that the person may not change refuses the whole request, and nothing is
    // deleted. Ids that the album does not contain are ignored.
    if (!album.images.filter(({ id }) => ids.includes(id)).every(mayChange)) {
      throw new Refusal(403, "You can delete only your own pictures.");
    }
    album.images = album.images.filter(({ id }) => !ids.includes(id));
    return true;
  },
};
