/*
 * Fills a group with sample albums whose pictures carry dates counted back from now. addAlbum
 * creates an album with evenly spaced pictures, and addSampleAlbums builds two with chosen ages
 * and returns the content of the messages that announce them.
 */
import { type Album, type AlbumFile, addPictures, createAlbum, toAlbum } from "@local/service/albums/Album";
import type { ServiceState } from "@local/service/ServiceState";
import { addSamplePicture, addSampleVideo } from "./sampleFiles";
import { daniel, mina } from "./samplePeople";

export interface AlbumPlan {
  groupId: string;
  ownerId: string;
  name: string;
  /** The number of pictures. They are dated back from now, twelve for each day. */
  pictures?: number;
}

const HOUR_MS = 3_600_000;
const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR_MS).toISOString();
/**
 * Returns a copy of the file with the new date.
 */
const takenAt = (hours: number, file: AlbumFile): AlbumFile => ({ ...file, created_at: hoursAgo(hours) });

export function addAlbum(state: ServiceState, { groupId, ownerId, name, pictures = 0 }: AlbumPlan): Album {
  const album = createAlbum(state, groupId, ownerId, name);
  // Pictures lie two hours apart, so index 0 is from now and index 12 from 24 hours ago.
  const files = Array.from({ length: pictures }, (_, index) => takenAt(2 * index, addSamplePicture(state, index)));
  addPictures(album, ownerId, files);
  return album;
}

/** The content of the message that tells the chat of an album's pictures. */
function announce(album: Album) {
  const record = toAlbum(album);
  // The message carries the album's record but only the first of its images.
  return { data: { ...record, images: record.images.slice(0, 1) } };
}

/** Returns the content of each album's ALBUM message. */
export function addSampleAlbums(state: ServiceState, groupId: string) {
  const picture = (hours: number, variant: number) => takenAt(hours, addSamplePicture(state, variant));

  const scouting = addAlbum(state, { groupId, ownerId: mina.id, name: "Location scouting" });
  // Four pictures lie one minute apart, since the index is divided by 60 hours' minutes; a video
  // and a picture that expired a day ago follow.
  addPictures(scouting, mina.id, [
    ...[24, 25, 26, 27].map((variant, index) => picture(50 + index / 60, variant)),
    takenAt(74, { ...addSampleVideo(state), duration: 3000 }),
    { ...picture(240, 28), expired_at: hoursAgo(24) },
  ]);
  // Daniel adds to Mina's album, so it holds files from two people.
  addPictures(scouting, daniel.id, [picture(75, 29), picture(76, 30)]);

  const posters = addAlbum(state, { groupId, ownerId: daniel.id, name: "Last year's posters" });
  addPictures(posters, daniel.id, [picture(50, 31), picture(51, 32), picture(52, 33)]);

  return { scouting: announce(scouting), posters: announce(posters) };
}
