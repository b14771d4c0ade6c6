/** Notes about cancelled messages. They are written together with the messages, so that no crash can separate them. */
import { database } from "@/database/database";
import { type CancelledMessage, CancelledMessageModel } from "@/database/records/CancelledMessage";
import { type Message, MessageModel } from "@/database/records/Message";
import { getMessage } from "./messageQueries";
import { messagesBetween } from "./messagesBetween";
import { changeRow } from "./rows";

const notes = () => database.table(CancelledMessageModel);

export const getCancelledMessages = (): Promise<CancelledMessage[]> => notes().toArray();

async function findSuccessor(groupId: string, unsentId: string): Promise<Message | undefined> {
  const isSuccessor = (message: Message) => message.row_key === unsentId;
  const scheduled = await messagesBetween(groupId, -Infinity, -1).toArray();
  return scheduled.find(isSuccessor) ?? messagesBetween(groupId, 1).reverse().filter(isSuccessor).first();
}

/** Deletes an unsent row and adds a note. If the service's message has already replaced the row, that one is noted. */
export const cancelUnsentMessage = (groupId: string, id: string): Promise<void> =>
  database.write([MessageModel, CancelledMessageModel], async () => {
    const message = (await database.table(MessageModel).get(id)) ?? (await findSuccessor(groupId, id));
    if (!message) return;
    if (!message.message_id) await database.table(MessageModel).delete(id);
    await notes().put(CancelledMessageModel.toRow({ ...message, id, cancelled_at: new Date() }));
  });

/** Does nothing when the note's number has changed since it was read. */
const changeNote = ({ id, message_id }: CancelledMessage, change: (note: CancelledMessage) => Promise<void>) =>
  database.write([MessageModel, CancelledMessageModel], async () => {
    const note = await notes().get(id);
    if (note?.message_id === message_id) await change(note);
  });

export const deleteCancelledMessage = (read: CancelledMessage): Promise<void> =>
  changeNote(read, ({ id }) => notes().delete(id));

/** Resets the note, so that it waits for the service's message again, unless that has arrived already. */
export const clearCancelledNumber = (read: CancelledMessage): Promise<void> =>
  changeNote(read, async (note) => {
    const [stored] = await getMessage(note.group_id, note.message_id);
    if (!stored) await changeRow(CancelledMessageModel, note, { message_id: 0 });
  });
