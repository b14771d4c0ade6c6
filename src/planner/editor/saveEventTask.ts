import { extractLinks } from "@/chat";
import { database } from "@/database/database";
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import type { MessageFile } from "@/database/records/MessageContent";
import {
  ActionTarget,
  EventType,
  type PlannerItem,
  type PlannerItemPatch,
  RepeatType,
  TaskModel,
} from "@/database/records/PlannerItem";
import { addDays } from "@/formats/dates/arithmetic";
import { isSameDay } from "@/formats/dates/comparisons";
import { toMillis } from "@/formats/dates/dateValue";
import { formatYmd } from "@/formats/dates/formatDate";
import { deleteNullKeys } from "@/foundation/recordFields";
import { isMyUid } from "@/foundation/storage/session";
import { getMediaThumbnailUrl, getOriginMediaUrl, handleUpdateMediaFile, isVideoItem, type ListedFile } from "@/media";
import { applyRepeatRules, repeatRuleOf } from "@/planner/items/repeatRules";
import { requestAndApply } from "@/planner/sync/storeChanges";
import { recordsOf } from "@/planner/sync/syncEventListByDateToDB";
import { CalendarService, type ItemDraft } from "@/services/api/CalendarService";
import { type Attempt, createOnce } from "@/services/requests/createOnce";
import type { PlannerForm } from "./PlannerForm";

/** Removes the fields that `toPickerFiles` has added. */
const toStoredFile = ({ type, uri, name, ...file }: ListedFile): MessageFile =>
  file.origin_name ? file : { ...file, name };

const storedAmong = (files: readonly ListedFile[]) => files.filter(({ url }) => url).map(toStoredFile);

/** Returns the data to save, without newly picked files. It shares no objects with the form. */
export function toDraft({ watchers, ...form }: PlannerForm, editedItem?: PlannerItem): ItemDraft {
  const draft: ItemDraft = {
    ...form,
    ...(editedItem ? repeatRuleOf(editedItem) : { repeat_type: RepeatType.CANNOT_REPEAT }),
    content: editedItem?.content ?? "",
    // Lines are sent with their present status, which another person may have changed during the edit.
    check_list: form.check_list
      .filter(({ title }) => title.trim())
      .map(({ id, title }) => ({ ...editedItem?.check_list.find((line) => id && line.id === id), title })),
    attachment_files: storedAmong(form.attachment_files),
    images: storedAmong(form.images),
    watchers: watchers.flatMap(({ user }) => user?.id ?? []),
    links: extractLinks(form.title),
  };
  if (form.event_type === EventType.EVENT) Object.assign(draft, { priority: null, label: null });
  applyRepeatRules(draft, !isSameDay(form.from_date, editedItem?.from_date));
  return deleteNullKeys(draft);
}

/** Loads the pictures into the browser's cache, so that they show at once when the item is opened. */
function preloadPlannerImages({ images }: PlannerItemPatch): void {
  if (!Array.isArray(images)) return;
  for (const image of images) {
    for (const address of [getMediaThumbnailUrl(image), !isVideoItem(image) && getOriginMediaUrl(image)]) {
      if (address) new Image().src = address;
    }
  }
}

async function withFiles(form: PlannerForm, editedItem?: PlannerItem): Promise<ItemDraft> {
  const request = toDraft(form, editedItem);
  for (const mediasKey of ["attachment_files", "images"] as const) {
    const media = form[mediasKey].map((file) => (file.url ? toStoredFile(file) : file));
    await handleUpdateMediaFile({ media, request, mediasKey });
  }
  return request;
}

/** What the user has entered, without files, whose addresses are only known after their upload. */
const contentOf = ({ event_type, name, title, from_date, to_date, check_list }: ItemDraft) => [
  event_type,
  name?.trim() ?? "",
  title?.trim() ?? "",
  toMillis(from_date),
  toMillis(to_date),
  (check_list ?? []).map((line) => line.title?.trim()),
];

/** The range answer of the item's first day, and of the days beside it, since the service may be in another time zone. */
async function fetchItemsBeside({ from_date, to_date }: PlannerForm): Promise<PlannerItemPatch[]> {
  const day = from_date ?? to_date ?? Date.now();
  const range = { from_date: formatYmd(addDays(day, -1)), to_date: formatYmd(addDays(day, 1)) };
  return recordsOf(await CalendarService.getEventListByDate(range)).filter(({ creator }) => isMyUid(creator?.id));
}

const createItem = (form: PlannerForm, editedItem: PlannerItem | undefined, attempt: Attempt) =>
  createOnce(attempt, form, {
    send: async () => CalendarService.createEventTask(await withFiles(form, editedItem)),
    knownIds: () => database.table(TaskModel).toCollection().primaryKeys(),
    look: fetchItemsBeside,
    isFrom: (entry, sent) => isDeepEqual(contentOf(entry), contentOf(toDraft(sent, editedItem))),
  });

/**
 * Uploads new files, and creates or updates the item. An offline item is replaced by the one that the service creates.
 */
export async function saveEventTask(form: PlannerForm, editedItem: PlannerItem | undefined, attempt: Attempt) {
  if (!editedItem || editedItem.is_offline_status) {
    const created = await requestAndApply(() => createItem(form, editedItem, attempt), editedItem?.id);
    preloadPlannerImages(created);
    return;
  }
  const request = await withFiles(form, editedItem);
  const change = { ...request, event_id: editedItem.id, action_target: ActionTarget.EVENT_AND_CHILDREN };
  preloadPlannerImages(await requestAndApply(async () => (await CalendarService.updateEventTask(change)).event));
}
