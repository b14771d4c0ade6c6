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

/** Unsent messages share the number 0, so it names none of them. */
const findByNumber = async (groupId: string, messageNumber: number): Promise<Message[]> =>
  messageNumber ? getMessage(groupId, messageNumber) : [];

const notFound = (groupId: string, messageNumber: number) =>
  new Error(`Record ${MessageModel.table}#${groupId}/${messageNumber} not found`);

export async function deleteMessage(id: string | null | undefined): Promise<void> {
  if (id) await database.write([MessageModel], () => messages().delete(id));
}

/** When the group's newest message is among them, the newest one left takes its place in the chat list. */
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

/** Also in the chat list. Rejects when neither the message nor the group's copy of it is stored. */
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

/** Adds the signed-in user's reaction. Their earlier ones stay. */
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

/** Rejects when the row is gone, as it is once the service's message has taken its place. */
export async function updateMessageState(id: string | null | undefined, state: MessageState): Promise<void> {
  if (!id) return;
  await database.write([MessageModel], async () => changeRow(MessageModel, await findRow(MessageModel, id), { state }));
}

/** The placeholder of an album upload is spared: it lives as long as its job. */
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

/** A scheduled message has gone out: its waiting row moves to the new number, or goes when that one is stored. */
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
      // By this the service's own copy finds the row, should it come under another id.
      state: MessageState.STATE_SENT,
    });
  });
