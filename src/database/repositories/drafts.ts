import { database } from "@/database/database";
import { GroupModel } from "@/database/records/Group";
import { type Message, MessageModel } from "@/database/records/Message";
import { DraftModel, type StoredDraft, type StoredEdit } from "@/database/records/StoredDraft";

const drafts = () => database.table(DraftModel);

const getEdits = ({ edits, edit }: StoredDraft) => (edit.id === undefined ? edits : [edit, ...edits]);

const isEmpty = (draft: StoredDraft) =>
  !(draft.text || draft.schedule_at || draft.quote_id || getEdits(draft).length > 0);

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

/** Returns the ids of the groups in which an edit was sent and not answered yet. */
export const getGroupsWithUnansweredEdits = async (): Promise<string[]> =>
  (await drafts().toArray())
    .filter(({ edits }) => edits.some(({ stage }) => stage === "unanswered"))
    .map(({ id }) => id);

export interface FoundDraft {
  draft: StoredDraft;
  /** The message that is being answered, unless it no longer exists. */
  quote?: Message;
  /** The edits of messages that still exist. */
  edits: readonly (StoredEdit & { message: Message })[];
}

/** Returns "locked" for a locked folder, whose draft must not be shown. */
export const findDraft = (groupId: string): Promise<FoundDraft | "locked" | undefined> =>
  database.read([DraftModel, GroupModel, MessageModel], async () => {
    const draft = await drafts().get(groupId);
    if (!draft) return undefined;
    const group = await database.table(GroupModel).get(groupId);
    if (group?.is_lock) return "locked";
    const edits = getEdits(draft);
    const ids = [draft.quote_id, ...edits.map(({ id }) => id)].map((id) => id ?? "");
    const messages = await database.table(MessageModel).bulkGet(ids);
    const [quote, ...edited] = messages.map((message) => (message?.is_recalled ? undefined : message));
    return {
      draft,
      quote,
      edits: edits.flatMap((edit, index) => {
        const message = edited[index];
        return message ? { ...edit, message } : [];
      }),
    };
  });
