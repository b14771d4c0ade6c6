/**
 * Keeps drafts in the database, so that a reload, a quit or a crash costs at most the letters of the last moment. They
 * are read when their chat is first shown.
 */
import { DraftModel, type StoredDraft, type StoredEdit } from "@/database/records/StoredDraft";
import { type FoundDraft, findDraft, storeDraft } from "@/database/repositories/drafts";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { attempt } from "@/foundation/attempt";
import { closing$, storeBeforeClosing } from "@/foundation/closing";
import { storeClearing } from "@/services/stores/storeClearing";
import {
  type Draft,
  type Edit,
  getDraft,
  giveBack,
  hasChanges,
  type KeptEdit,
  useDrafts,
  withoutEditOf,
} from "./drafts";
import { isPast } from "./sendTime";

/** In milliseconds. Counted from the first unsaved letter, so that quick typing does not put off the write. */
const SAVE_DELAY = 500;

const readings = new Map<string, Promise<unknown>>();
/** By group: the storing of a sent message. Its text leaves the stored draft only afterwards, so that no crash loses it. */
const sendings = new Map<string, Promise<unknown>>();
const unsaved = new Set<string>();
let timer: ReturnType<typeof setTimeout> | undefined;

const toStoredEdit = ({ message, text, mentions, scheduleAt }: Edit, stage?: StoredEdit["stage"]): StoredEdit => ({
  id: message.id,
  text,
  mentions,
  chosen_time: scheduleAt,
  stage,
});

const toRow = (id: string, { text, mentions, scheduleAt, quote, edit, keptEdits }: Draft): StoredDraft =>
  DraftModel.toRow({
    id,
    text,
    mentions,
    schedule_at: scheduleAt,
    quote_id: quote?.id,
    edits: [
      ...keptEdits.map((kept) => toStoredEdit(kept, kept.stage && "unanswered")),
      ...(edit && hasChanges(edit) ? [toStoredEdit(edit, "open")] : []),
    ],
  });

const toTime = (time: StoredEdit["chosen_time"]) => (time ? new Date(time) : undefined);

/** Who is writing already goes on with that, and the open edit waits until its message is edited again. */
function fromRow({ draft, quote, edits }: FoundDraft, isWriting: boolean): Partial<Draft> {
  let open: Edit | undefined;
  let keptEdits: readonly KeptEdit[] = [];
  for (const { message, text = "", mentions = [], chosen_time, stage } of edits) {
    const edit = { message, text, mentions, scheduleAt: toTime(chosen_time) };
    if (stage === "open" && !isWriting) open = edit;
    else keptEdits = [...withoutEditOf(keptEdits, message), { ...edit, stage: stage === "open" ? undefined : stage }];
  }
  const { text, mentions, schedule_at } = draft;
  const time = toTime(schedule_at);
  // Without its text, a time would hold back what is written days later. One that has passed would refuse it.
  const scheduleAt = text.trim() && time && !isPast(time) ? time : undefined;
  return { text, mentions, scheduleAt, usedTime: scheduleAt, quote, edit: open, keptEdits };
}

/** Brings back the draft of an earlier run, unless the folder is locked. */
export function restoreDraft(groupId: string): Promise<unknown> {
  const begun = readings.get(groupId);
  if (begun) return begun;
  const reading = attempt("restoreDraft", async () => {
    const found = await findDraft(groupId);
    if (readings.get(groupId) !== reading) return;
    if (found === "locked") readings.delete(groupId);
    else if (found) giveBack(groupId, fromRow(found, groupId in useDrafts.getState()));
  });
  readings.set(groupId, reading);
  return reading;
}

async function save(groupId: string): Promise<void> {
  const session = getSessionNumber();
  await restoreDraft(groupId);
  await sendings.get(groupId);
  // The draft of a locked folder has not been read, and must not be overwritten.
  if (session === getSessionNumber() && readings.has(groupId)) await storeDraft(toRow(groupId, getDraft(groupId)));
}

/** Resolves when the draft is stored as it is now, or when that has failed. */
export async function saveDraft(groupId: string): Promise<void> {
  unsaved.delete(groupId);
  const isSaved = await storeBeforeClosing(attempt("saveDraft", () => save(groupId)));
  if (!isSaved) unsaved.add(groupId);
}

function saveAll(): void {
  clearTimeout(timer);
  timer = undefined;
  for (const groupId of [...unsaved]) void saveDraft(groupId);
}

/** Until the sent text is stored as a message, the draft with it stays in the database. */
export function keepUntilStored(groupId: string, storing: Promise<unknown>): void {
  sendings.set(groupId, storing);
  const end = () => sendings.get(groupId) === storing && sendings.delete(groupId);
  storing.then(end, end);
}

useDrafts.subscribe((drafts, former) => {
  for (const groupId of Object.keys(drafts)) {
    const draft = drafts[groupId];
    const earlier = former[groupId];
    if (draft === earlier) continue;
    unsaved.add(groupId);
    // After a reload, the next text must not go into an edit that was left or sent a moment before.
    if (draft?.edit?.message.id !== earlier?.edit?.message.id) queueMicrotask(saveAll);
  }
  if (unsaved.size > 0) timer ??= setTimeout(saveAll, SAVE_DELAY);
});

closing$.subscribe(saveAll);

storeClearing.subscribe(() => {
  readings.clear();
  sendings.clear();
  unsaved.clear();
});
