/*
 * Opens a modal for a sticky window's request: the editor for "EDIT", otherwise the picture viewer
 * at the given index.
 */
import type { StickyMessage } from "@/bridge/records";
import { TaskModel } from "@/database/records/PlannerItem";
import { findRow } from "@/database/repositories/rows";
import { mediaListToUrls } from "@/formats/mediaAddresses";
import { hasToken } from "@/foundation/storage/session";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

/** Handles requests of sticky windows, which are too small for the editor and the picture viewer. */
export async function handleStickyMessage({ action, eventTaskId, index = 0 }: StickyMessage): Promise<void> {
  // Without a session token the request is dropped silently.
  if (!hasToken()) return;
  if (action === "EDIT") {
    modalManager.open(ModalName.CREATE_CAGENDAR_MODAL, { eventId: eventTaskId });
    return;
  }
  // The message brings only an id and an index, so the pictures come from the stored row.
  const { images } = await findRow(TaskModel, eventTaskId);
  modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: mediaListToUrls(images), index });
}
