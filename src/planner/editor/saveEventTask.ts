import { extractLinks } from "@/chat";
import type { MessageFile } from "@/database/records/MessageContent";
import {
  ActionTarget,
  EventType,
  type PlannerItem,
  type PlannerItemPatch,
  RepeatType,
} from "@/database/records/PlannerItem";
import { isSameDay } from "@/formats/dates/comparisons";
import { getPhotoUrl, getThumbnailUrl } from "@/formats/mediaAddresses";
import { deleteNullKeys } from "@/foundation/recordFields";
import { handleUpdateMediaFile, isVideoItem, type ListedFile } from "@/media";
import { applyRepeatRules, repeatRuleOf } from "@/planner/items/repeatRules";
import { requestAndApply } from "@/planner/sync/storeChanges";
import { CalendarService, type ItemDraft } from "@/services/api/CalendarService";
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
    for (const address of [getThumbnailUrl(image?.url), !isVideoItem(image) && getPhotoUrl(image?.url)]) {
      if (address) new Image().src = address;
    }
  }
}

/**
 * Uploads new files, and creates or updates the item. An offline item is replaced by the one that the service creates.
 */
export async function saveEventTask(form: PlannerForm, editedItem?: PlannerItem): Promise<void> {
  const request = toDraft(form, editedItem);
  for (const mediasKey of ["attachment_files", "images"] as const) {
    const media = form[mediasKey].map((file) => (file.url ? toStoredFile(file) : file));
    await handleUpdateMediaFile({ media, request, mediasKey });
  }

  const update = async (event_id: string) =>
    (await CalendarService.updateEventTask({ ...request, event_id, action_target: ActionTarget.EVENT_AND_CHILDREN }))
      .event;
  const saved =
    editedItem && !editedItem.is_offline_status
      ? await requestAndApply(() => update(editedItem.id))
      : await requestAndApply(() => CalendarService.createEventTask(request), editedItem?.id);
  preloadPlannerImages(saved);
}
