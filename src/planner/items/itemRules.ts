import { type PlannerItem, RepeatType, TaskStatusType, WatcherStatus } from "@/database/records/PlannerItem";
import { isMyUid } from "@/foundation/storage/session";

/** For an item or a line of a check list. */
export const isDone = ({ status }: { status?: { type?: TaskStatusType } | null }): boolean =>
  status?.type === TaskStatusType.DONE;

export const isOwnItem = ({ creator }: Pick<PlannerItem, "creator">): boolean => isMyUid(creator.id);

export const isRepeating = ({ repeat_type }: Pick<PlannerItem, "repeat_type">): boolean =>
  repeat_type !== "" && repeat_type !== RepeatType.CANNOT_REPEAT;

/** The id of the series' first item. An item that does not repeat is a series of one. */
export const seriesIdOf = ({ id, parent_id }: Pick<PlannerItem, "id" | "parent_id">): string => parent_id || id;

/**
 * Whether the user may change the status of the item and of its check-list lines. Invited people have to accept first,
 * and the service has to know the item.
 */
export function mayChangeStatus(item: PlannerItem): boolean {
  if (item.is_offline_status) return false;
  const invitation = item.watchers_data.watchers?.find(({ user }) => isMyUid(user?.id));
  return isOwnItem(item) || !invitation || invitation.status === WatcherStatus.ACCEPTED;
}
