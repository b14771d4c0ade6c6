import { EventType, type PlannerItem, type PlannerItemPatch, TaskStatusType } from "@/database/records/PlannerItem";
import type { UserPatch } from "@/database/records/User";
import { dayDiff, startOfDay, todayStart } from "@/formats/dates/arithmetic";
import { generateUuid } from "@/foundation/generateUuid";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { repeatUntilDefault } from "@/planner/items/repeatRules";
import { handleInsertUpdateActionTargetToDb } from "@/planner/sync/storeChanges";
import { getStatuses } from "@/planner/useCagendarStore";
import type { Attempt } from "@/services/requests/createOnce";
import { underOverlay } from "@/services/requests/underOverlay";
import { checkNetworkReachable } from "@/services/watchReachability";
import type { PlannerForm } from "./PlannerForm";
import { saveEventTask, toDraft } from "./saveEventTask";

/** `former` is the same offline item from an earlier save, if any. */
function buildOfflinePlannerItem(
  form: PlannerForm,
  creator: Partial<UserPatch>,
  former?: PlannerItem,
): PlannerItemPatch {
  const { watchers, to_date } = form;
  const { watchers: _ids, links: _links, ...fields } = toDraft(form, former);
  const statuses = getStatuses();
  const canBeOverdue = form.event_type === EventType.TASK && to_date;
  return {
    // Reset, because fields that are missing in the draft must not keep values of the former save.
    priority: null,
    label: null,
    ...fields,
    id: former?.id ?? generateUuid(),
    creator,
    created_at: former?.created_at ?? new Date(),
    overdue_days: canBeOverdue ? Math.max(0, dayDiff(startOfDay(to_date), todayStart())) : 0,
    status: statuses.find(({ type }) => type === TaskStatusType.READY),
    statuses,
    watchers_data: { total: watchers.length, total_pending: watchers.length, watchers },
    repeat_until: repeatUntilDefault(fields.repeat_type, form.from_date ?? Date.now())?.toISOString(),
    can_edit: true,
    have_start_date: true,
    is_offline_status: true,
  };
}

interface Save {
  form: PlannerForm;
  editedItem: PlannerItem | undefined;
  creator: Partial<UserPatch>;
  attempt: Attempt;
  onFailure(message: string): void;
}

/**
 * Saves the editor's item. Without a network, a new item is stored on this device only. Returns whether it was saved.
 */
export async function createUpdateEventTask({ form, editedItem, creator, attempt, onFailure }: Save): Promise<boolean> {
  const { t } = translator;
  const isKnownToService = editedItem && !editedItem.is_offline_status;
  // After a lost answer, the item may exist: an offline copy of it would become a second one.
  if (isKnownToService || attempt.lost || checkNetworkReachable()) {
    return underOverlay("saveEventTask", () => saveEventTask(form, editedItem, attempt), onFailure);
  }

  // Picked files cannot be stored for later, because they only exist as long as the page.
  if ([...form.attachment_files, ...form.images].some(({ url }) => !url)) {
    onFailure(t("error_planner_offline_files"));
    return false;
  }
  const keep = async () => {
    await handleInsertUpdateActionTargetToDb(buildOfflinePlannerItem(form, creator, editedItem));
    showSuccessToast(t("msg_planner_saved_offline"));
  };
  return underOverlay("saveOfflinePlannerItem", keep, onFailure);
}
