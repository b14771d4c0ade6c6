/**
 * Keeps drafts in the database, so that a reload, a quit or a crash costs at most the letters of the last moment. They
 * are read when their chat is first shown.
 */
import { DraftModel, type StoredDraft } from "@/database/records/StoredDraft";
import { type FoundDraft, findDraft, storeDraft } from "@/database/repositories/drafts";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { attempt } from "@/foundation/attempt";
import { closing$, storeBeforeClosing } from "@/foundation/closing";
import { storeClearing } from "@/services/stores/storeClearing";
import { type Draft, getDraft, giveBack, useDrafts } from "./drafts";

/** In milliseconds. Counted from the first unsaved letter, so that quick typing does not put off the write. */
const SAVE_DELAY = 500;

const readings = new Map<string, Promise<unknown>>();
/** By group: the storing of a sent message. Its text leaves the stored draft only afterwards, so that no crash loses it. */
const sendings = new Map<string, Promise<unknown>>();
const unsaved = new Set<string>();
let timer: ReturnType<typeof setTimeout> | undefined;

function toRow(id: string, { text, mentions, scheduleAt, quote, unsavedEdit, edit = unsavedEdit }: Draft): StoredDraft {
  return DraftModel.toRow({
    id,
    text,
    mentions,
    schedule_at: scheduleAt,
    quote_id: quote?.id,
    edit: edit && { id: edit.message.id, text: edit.text, mentions: edit.mentions, schedule_at: edit.scheduleAt },
  });
}

function fromRow({ draft, quote, edited }: FoundDraft): Partial<Draft> {
  const { text, mentions, schedule_at, edit } = draft;
  const toTime = (time: StoredDraft["edit"]["schedule_at"]) => (time ? new Date(time) : undefined);
  return {
    text,
    mentions,
    scheduleAt: toTime(schedule_at),
    quote,
    edit: edited && {
      message: edited,
      text: edit.text ?? "",
      mentions: edit.mentions ?? [],
      scheduleAt: toTime(edit.schedule_at),
    },
  };
}

/** Brings back the draft of an earlier run, unless the folder is locked. */
export function restoreDraft(groupId: string): Promise<unknown> {
  const begun = readings.get(groupId);
  if (begun) return begun;
  const reading = attempt("restoreDraft", async () => {
    const found = await findDraft(groupId);
    if (readings.get(groupId) !== reading) return;
    if (found === "locked") readings.delete(groupId);
    else if (found) giveBack(groupId, fromRow(found));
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

function saveAll(): void {
  clearTimeout(timer);
  timer = undefined;
  const groupIds = [...unsaved];
  unsaved.clear();
  for (const groupId of groupIds) {
    const saving = attempt("saveDraft", () => save(groupId));
    void storeBeforeClosing(saving).then((isSaved) => isSaved || unsaved.add(groupId));
  }
}

/** Until the sent text is stored as a message, the draft with it stays in the database. */
export function keepUntilStored(groupId: string, storing: Promise<unknown>): void {
  sendings.set(groupId, storing);
  const end = () => sendings.get(groupId) === storing && sendings.delete(groupId);
  storing.then(end, end);
}

useDrafts.subscribe((drafts, former) => {
  for (const groupId of Object.keys(drafts)) if (drafts[groupId] !== former[groupId]) unsaved.add(groupId);
  if (unsaved.size > 0) timer ??= setTimeout(saveAll, SAVE_DELAY);
});

closing$.subscribe(saveAll);

storeClearing.subscribe(() => {
  readings.clear();
  sendings.clear();
  unsaved.clear();
});
