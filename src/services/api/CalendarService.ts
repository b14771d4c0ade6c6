import type { PlannerItemPatch, TaskStatus, WatcherAction } from "@/database/records/PlannerItem";
import type { OpaqueRecord } from "@/database/schema/columns";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";

interface PlannerRange {
  /** By day, as YYYY-MM-DD. */
  list_by_date?: Record<string, OpaqueRecord>;
  datas?: PlannerItemPatch[];
  deleted_event_ids?: string[];
  updated_at?: string;
}

export interface PlannerPriorities {
  colors?: string[];
  event_priorities?: OpaqueRecord[];
}

export interface PlannerDeletion {
  deleted_event_id?: string;
  action_target?: string;
}

interface PlannerSettings extends OpaqueRecord {
  is_show_holidays?: boolean;
  holidays_of_countries?: Record<string, boolean>;
  holiday_country_codes?: string[];
}

interface OfItem {
  event_id: string;
}

/** `action_target` says which occurrences of a repeating item are meant. */
interface OfOccurrences extends OfItem {
  action_target: string;
}

interface TimeChange extends OfItem {
  times: { start_time: string }[];
  is_alarm?: boolean;
  is_delay?: boolean;
  reminder_alarm_type?: string;
}

type ItemDraft = Omit<Partial<PlannerItemPatch>, "watchers"> & { watchers?: string[] };
type ChangedItem = { event: PlannerItemPatch };
type Statuses = { statuses?: TaskStatus[] };

const { operation } = createApiClient(ServiceName.SOCIAL);

export const CalendarService = {
  getEventListByDate: operation<{ from_date: string; to_date: string; updated_at?: string }, PlannerRange>(
    "calendar/event/list-by-date-v2",
  ),
  getEventDetail: operation<OfItem, PlannerItemPatch>("calendar/event/detail"),
  createEventTask: operation<ItemDraft, PlannerItemPatch>("calendar/event/create"),
  updateEventTask: operation<ItemDraft & OfOccurrences, ChangedItem>("calendar/event/update"),
  deleteEventTask: operation<OfItem, PlannerDeletion>("calendar/event/delete"),
  changeEventStatus: operation<OfOccurrences & { status_id: string }, ChangedItem>("calendar/event/change-status"),
  reopenEventTask: operation<OfOccurrences, ChangedItem>("calendar/event/reopen"),
  eventTimeUpdate: operation<TimeChange, PlannerItemPatch>("calendar/event-time/update"),
  eventWatcherAction: operation<OfItem & { action: WatcherAction }, PlannerItemPatch>("calendar/event-watcher/action"),

  getEventStatusList: operation<{ user_id: string }, Statuses>("calendar/event-status/list"),
  updateEventTaskStatus: operation<{ status_id: string; name: string; character: string; color: string }, TaskStatus>(
    "calendar/event-status/update",
  ),
  deleteEventTaskStatus: operation<{ status_id: string }>("calendar/event-status/delete"),
  saveEventStatuses: operation<Required<Statuses>, Statuses>("calendar/event-status/save-statuses"),

  fetchCagendarPriorityList: operation<void, PlannerPriorities>("calendar/event-priority/list"),
  updateEventPriorities: operation<{ priorities: OpaqueRecord[] }, PlannerPriorities>(
    "calendar/event-priority/save-priorities",
  ),
  /** Reads the settings, or saves those that it is given. */
  cagendarSetting: operation<PlannerSettings | undefined, PlannerSettings>("account/cagendar/setting"),
};
