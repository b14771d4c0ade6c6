import { database } from "@/database/database";
import { GroupModel } from "@/database/records/Group";
import { type Message, MessageModel } from "@/database/records/Message";
import { DraftModel, type StoredDraft } from "@/database/records/StoredDraft";

const drafts = () => database.table(DraftModel);

const isEmpty = ({ text, schedule_at, quote_id, edit }: StoredDraft) =>
  !(text || schedule_at || quote_id || edit.id !== undefined);

const putDraft = async (draft: StoredDraft): Promise<void> =>
  void (await (isEmpty(draft) ? drafts().delete(draft.id) : drafts().put(draft)));

export const storeDraft = (draft: StoredDraft): Promise<void> => database.write([DraftModel], () => putDraft(draft));

/** Call it inside the write that stores the sent texts, so that no crash can offer them again. */
export async function endSentDrafts(groupIds: readonly string[]): Promise<void> {
  for (const draft of await drafts().bulkGet([...groupIds])) {
    // The send time holds for the next texts as well.
    if (draft) await putDraft(DraftModel.toRow({ ...draft, text: "", mentions: [], quote_id: null }));
  }
}

export interface FoundDraft {
  draft: StoredDraft;
  /** The messages that are being answered and edited, unless they no longer exist. */
  quote?: Message;
  edited?: Message;
}

/** Returns "locked" for a locked folder, whose draft must not be shown. */
export const findDraft = (groupId: string): Promise<FoundDraft | "locked" | undefined> =>
  database.read([DraftModel, GroupModel, MessageModel], async () => {
    const draft = await drafts().get(groupId);
    if (!draft) return undefined;
    const group = await database.table(GroupModel).get(groupId);
    if (group?.is_lock) return "locked";
    const messages = await database.table(MessageModel).bulkGet([draft.quote_id ?? "", draft.edit.id ?? ""]);
    const [quote, edited] = messages.map((message) => (message?.is_recalled ? undefined : message));
    return { draft, quote, edited };
  });
