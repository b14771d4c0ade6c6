/*
 * Builds the planner's calls to the social service: items and their times, statuses, priorities
 * and calendar settings. Range fetches are meant to be repeated, with the `updated_at` of one
 * answer sent in the next request for the same days. Answers with statuses, priorities,
 * suggestions or settings pass through `inShape`, while those with full items are only typed. Some
 * changes return the item itself and others wrap it in `event`, so callers cannot treat them
 * alike.
 */
import type { DayEntry } from "@/database/records/DayEntry";
import {
  type ActionTarget,
  type PlannerItemPatch,
  PRIORITIES_SHAPE,
  type PriorityColors,
  type PriorityLevel,
  STATUS_SHAPE,
  type TaskStatus,
  type TimeData,
  type WatcherAction,
} from "@/database/records/PlannerItem";
import type { OpaqueRecord } from "@/database/schema/columns";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import { inShape } from "@/services/http/neededData";

/** Days as "YYYY-MM-DD", both inclusive. */
export interface DayRange {
  /**
   * As both ends count, a week from the 1st ends on the 7th, and a single day has the same text in
   * both fields.
   */
  from_date: string;
  to_date: string;
}

/**
 * Each part may be missing. Deletions come as ids apart from the items in `datas`, so merging an
 * answer takes both lists.
 */
export interface RangeAnswer {
  list_by_date?: Record<string, DayEntry>;
  datas?: PlannerItemPatch[];
  deleted_event_ids?: string[];
  /** The cursor for the next fetch of this range. */
  updated_at?: string;
}

/**
 * Returned by fetching and by saving priorities. The store starts with `{}`, and
 * `selectEventPriorities` gives an empty list for anything that is not an array, so read the
 * levels through it.
 */
export interface PlannerPriorities {
  /** The pairs of colours to choose from. */
  colors?: PriorityColors[];
  event_priorities?: PriorityLevel[];
}

/**
 * The request for a deletion has only the item's id; `action_target` and `related` come with the
 * answer.
 */
export interface PlannerDeletion extends Pick<PlannerItemPatch, "action_target" | "related"> {
  deleted_event_id?: string;
}

/**
 * One type for request and answer. Its fields are optional so that a request can carry just the
 * settings to save.
 */
export interface CagendarSetting {
  id?: string;
  is_show_holidays?: boolean;
  /** By `holiday_code`: whether the holidays are shown. */
  holidays_of_countries?: Record<string, boolean>;
  is_show_current_location_weather?: boolean;
  /** The sets of holidays to choose from. Only in answers. */
  holiday_country_codes?: { country_code: string; holiday_code: string }[];
  google_linked_accounts?: { email: string }[];
}

interface OfItem {
  event_id: string;
}

/**
 * Updates, status changes and reopening must say which occurrences they are for. A deletion sends
 * the plain `OfItem`.
 */
interface OfOccurrences extends OfItem {
  action_target: ActionTarget;
}

export interface TimeChange extends OfItem, TimeData {}

/**
 * Creation takes a draft alone. An update joins it with `OfOccurrences`, which makes `event_id`
 * and `action_target` compulsory while the other fields stay optional.
 */
export interface ItemDraft extends Partial<PlannerItemPatch> {
  /** User ids. */
  watchers?: string[];
  links?: string[];
}

type ChangedItem = { event: PlannerItemPatch };
type Statuses = { statuses?: TaskStatus[] };
/**
 * The id goes out as `status_id` but comes back as `id`, so a `TaskStatus` cannot be passed as it
 * is.
 */
type StatusChange = { status_id: string } & Pick<TaskStatus, "name" | "character" | "color">;

/**
 * The spread has to come first: after `id`, a rule for `id` in the shared shape would win. `as
 * const` keeps the literal type of the rule, which would otherwise widen to `string`.
 */
const STATUS = { ...STATUS_SHAPE, id: "text!" } as const;

const { command, forList, forOptional, forRecord } = createApiClient(ServiceName.SOCIAL);

/**
 * No call here changes `useCagendarStore`. The caller stores the answer, a fetched status list
 * with `storeFetchedStatuses` and the user's own changes with `updateStatuses`.
 */
export const CalendarService = {
  getEventListByDate: forRecord<DayRange & { updated_at?: string }, RangeAnswer>("calendar/event/list-by-date-v2"),
  getEventDetail: forRecord<OfItem, PlannerItemPatch>("calendar/event/detail", "id"),
  createEventTask: forRecord<ItemDraft, PlannerItemPatch>("calendar/event/create", "id"),
  updateEventTask: forRecord<ItemDraft & OfOccurrences, ChangedItem>("calendar/event/update", "event"),
  deleteEventTask: forOptional<OfItem, PlannerDeletion>("calendar/event/delete"),
  changeEventStatus: forRecord<OfOccurrences & { status_id: string }, ChangedItem>(
    "calendar/event/change-status",
    "event",
  ),
  reopenEventTask: forRecord<OfOccurrences, ChangedItem>("calendar/event/reopen", "event"),
  eventTimeUpdate: forRecord<TimeChange, PlannerItemPatch>("calendar/event-time/update", "id"),
  /** The answer has no item after an invitation was declined. */
  eventWatcherAction: forOptional<OfItem & { action: WatcherAction }, PlannerItemPatch>(
    "calendar/event-watcher/action",
  ),
  cagendarEventSuggestion: inShape(
    [{ id: "text!", name: "text", title: "text" }],
    forList<{ title: string }, PlannerItemPatch>("calendar/event/suggestion"),
  ),
  cagendarSyncGoogleEvent: command<OpaqueRecord>("calendar/sync-google"),

  getEventStatusList: inShape(
    { statuses: [STATUS] },
    forRecord<{ user_id: string }, Statuses>("calendar/event-status/list"),
  ),
  updateEventTaskStatus: inShape(STATUS, forRecord<StatusChange, TaskStatus>("calendar/event-status/update", "id")),
  deleteEventTaskStatus: command<{ status_id: string }>("calendar/event-status/delete"),
  /** A new status has no id. */
  saveEventStatuses: inShape(
    { statuses: [STATUS] },
    forRecord<{ statuses: Partial<TaskStatus>[] }, Statuses>("calendar/event-status/save-statuses"),
  ),

  fetchCagendarPriorityList: inShape(
    PRIORITIES_SHAPE,
    forRecord<void, PlannerPriorities>("calendar/event-priority/list"),
  ),
  updateEventPriorities: inShape(
    PRIORITIES_SHAPE,
    forRecord<{ priorities: readonly PriorityLevel[] }, PlannerPriorities>("calendar/event-priority/save-priorities"),
  ),
  /** Saves the given settings, if any, and returns all of them. */
  cagendarSetting: inShape(
    {
      holiday_country_codes: [{ country_code: "text!", holiday_code: "text!" }],
      google_linked_accounts: [{ email: "text!" }],
    },
    forRecord<CagendarSetting | undefined, CagendarSetting>("account/cagendar/setting"),
  ),
};
