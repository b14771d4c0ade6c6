/** Changes of single messages. Each is one write, and rejects when it fails. */
import { database } from "@/database/database";
import { AlbumUploadModel } from "@/database/records/AlbumUpload";
import { GroupModel } from "@/database/records/Group";
import { type Message, MessageModel } from "@/database/records/Message";
import { MessageState } from "@/database/records/MessageState";
import type { OpaqueRecord, TimeInput } from "@/database/schema/columns";
import { getUid } from "@/foundation/storage/session";
import { getAlbumUploads } from "./albumUploads";
import { getMessage, getNewestDelivered } from "./messageQueries";
import { changeRow, findRow } from "./rows";
import type { OptionalList } from "./upsert";

const messages = () => database.table(MessageModel);

/** Returns nothing for 0, the number of all unsent messages. */
const findByNumber = async (groupId: string, messageNumber: number): Promise<Message[]> =>
  messageNumber ? getMessage(groupId, messageNumber) : [];

const notFound = (groupId: string, messageNumber: number) =>
  new Error(`Record ${MessageModel.table}#${groupId}/${messageNumber} not found`);

export async function deleteMessage(id: string | null | undefined): Promise<void> {
  if (id) await database.write([MessageModel], () => messages().delete(id));
}

/** If the group's newest message is deleted, the chat list shows the newest remaining one. */
export async function deleteMessages(groupId: string, messageNumbers: OptionalList<number>): Promise<void> {
  if (!groupId || !messageNumbers?.length) return;
  await database.write([MessageModel, GroupModel], async () => {
    const found = await Promise.all(messageNumbers.map((number) => findByNumber(groupId, number)));
    await messages().bulkDelete(found.flat().map((message) => message.id));

    const group = await database.table(GroupModel).get(groupId);
    const shownNumber = group?.latest_message.message_id;
    if (!group || !shownNumber || !messageNumbers.includes(shownNumber)) return;
    await changeRow(GroupModel, group, { latest_message: (await getNewestDelivered(groupId)) ?? {} });
  });
}

/** Also changes the copy in the chat list. Rejects when neither the message nor that copy is stored. */
export async function recallMessage(groupId: string, messageNumber: number): Promise<void> {
  if (!messageNumber) return;
  await database.write([MessageModel, GroupModel], async () => {
    const [message] = await findByNumber(groupId, messageNumber);
    if (message) await changeRow(MessageModel, message, { is_recalled: true });

    const group = await database.table(GroupModel).get(groupId);
    if (group?.latest_message.message_id === messageNumber) {
      await changeRow(GroupModel, group, { latest_message: { ...group.latest_message, is_recalled: true } });
    } else if (!message) throw notFound(groupId, messageNumber);
  });
}

export const toggleHideMessage = (groupId: string, messageNumber: number, isHidden: boolean): Promise<void> =>
  database.write([MessageModel], async () => {
    const [message] = await findByNumber(groupId, messageNumber);
    if (!message) throw notFound(groupId, messageNumber);
    await changeRow(MessageModel, message, { is_hide: isHidden });
  });

export const setMessageBookmark = (groupId: string, messageNumber: number, bookmark: OpaqueRecord): Promise<void> =>
  database.write([MessageModel], async () => {
    const [message] = await findByNumber(groupId, messageNumber);
    if (message) await changeRow(MessageModel, message, { bookmark });
  });

/** Adds a reaction of the signed-in user, and keeps their earlier ones. */
export const updateMessageReaction = (groupId: string, messageNumber: number, emoji: string): Promise<void> =>
  database.write([MessageModel], async () => {
    const [message] = await findByNumber(groupId, messageNumber);
    const uid = getUid();
    if (!message || !uid) return;
    const { reactions, last_react } = message.reactions;
    await changeRow(MessageModel, message, {
      reactions: {
        ...message.reactions,
        reactions: { ...reactions, [emoji]: [...new Set([...(reactions?.[emoji] ?? []), uid])] },
        last_react: { ...last_react, [uid]: emoji },
      },
    });
  });

/** Rejects when the row no longer exists, for example because the service's message has replaced it. */
export async function updateMessageState(id: string | null | undefined, state: MessageState): Promise<void> {
  if (!id) return;
  await database.write([MessageModel], async () => changeRow(MessageModel, await findRow(MessageModel, id), { state }));
}

/** Skips the placeholders of album uploads, whose state depends on their job. */
export const changeMessageStates = (from: MessageState, to: MessageState): Promise<void> =>
  database.write([MessageModel, AlbumUploadModel], async () => {
    const spared = new Set((await getAlbumUploads()).map(({ messageId }) => messageId));
    const found = await messages().where("state").equals(from).toArray();
    await messages().bulkPut(found.filter(({ id }) => !spared.has(id)).map((message) => ({ ...message, state: to })));
  });

export interface ScheduledDelivery {
  group_id: string;
  message_id: number;
  new_message_id: number;
  delivered_at?: TimeInput;
}

/** For a delivered scheduled message: gives its row the new number, or deletes it if that message is already stored. */
export const updateScheduleMessage = (delivery: ScheduledDelivery): Promise<void> =>
  database.write([MessageModel], async () => {
    const { group_id, message_id, new_message_id, delivered_at } = delivery;
    const [waiting] = await findByNumber(group_id, message_id);
    if (!waiting?.schedule_at || !new_message_id) return;

    const [delivered] = await findByNumber(group_id, new_message_id);
    if (delivered && delivered.id !== waiting.id) return messages().delete(waiting.id);
    await changeRow(MessageModel, waiting, {
      message_id: new_message_id,
      delivered_at: new Date(delivered_at ?? waiting.schedule_at),
      schedule_at: null,
      // The service's message may come with another id. It is then matched to this row by this state.
      state: MessageState.STATE_SENT,
    });
  });
