/** An upload job and its placeholder message are always written together, so that no crash can separate them. */
import { database } from "@/database/database";
import { type AlbumUpload, AlbumUploadModel } from "@/database/records/AlbumUpload";
import { CancelledMessageModel } from "@/database/records/CancelledMessage";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { createOrUpdateMessages } from "./messages";

const MODELS = [AlbumUploadModel, MessageModel, CancelledMessageModel, GroupMemberModel];

const jobs = () => database.table(AlbumUploadModel);

/** Oldest first. */
export const getAlbumUploads = (): Promise<AlbumUpload[]> => jobs().toCollection().sortBy("created_at");

export const addAlbumUpload = (job: AlbumUpload, placeholder: MessagePatch): Promise<AlbumUpload> =>
  database.write(MODELS, async () => {
    const row = AlbumUploadModel.toRow({ ...job, messageId: placeholder.id });
    await jobs().add(row);
    await createOrUpdateMessages([placeholder]);
    return row;
  });

/** Returns the changed job; nothing when it no longer exists. */
export const changeAlbumUpload = (id: string, change: Partial<AlbumUpload>): Promise<AlbumUpload | undefined> =>
  database.write([AlbumUploadModel], async () => {
    const job = await jobs().get(id);
    const row = job && AlbumUploadModel.toRow({ ...job, ...change });
    if (row) await jobs().put(row);
    return row;
  });

/** Deletes the job, and replaces its placeholder by `message` or deletes it too. Returns whether the job existed. */
export const endAlbumUpload = (id: string, message?: MessagePatch): Promise<boolean> =>
  database.write(MODELS, async () => {
    const job = await jobs().get(id);
    if (!job) return false;
    await jobs().delete(id);
    await database.table(MessageModel).delete(job.messageId);
    if (message) await createOrUpdateMessages([message]);
    return true;
  });
