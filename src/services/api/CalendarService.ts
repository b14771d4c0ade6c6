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

const { command, forOptional, forRecord } = createApiClient(ServiceName.SOCIAL);

export const CalendarService = {
  getEventListByDate: forRecord<{ from_date: string; to_date: string; updated_at?: string }, PlannerRange>(
    "calendar/event/list-by-date-v2",
  ),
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
  /** Declining needs no item. */
  eventWatcherAction: forOptional<OfItem & { action: WatcherAction }, PlannerItemPatch>(
    "calendar/event-watcher/action",
  ),

  getEventStatusList: forRecord<{ user_id: string }, Statuses>("calendar/event-status/list"),
  updateEventTaskStatus: forRecord<{ status_id: string; name: string; character: string; color: string }, TaskStatus>(
    "calendar/event-status/update",
  ),
  deleteEventTaskStatus: command<{ status_id: string }>("calendar/event-status/delete"),
  saveEventStatuses: forRecord<Required<Statuses>, Statuses>("calendar/event-status/save-statuses"),

  fetchCagendarPriorityList: forRecord<void, PlannerPriorities>("calendar/event-priority/list"),
  updateEventPriorities: forRecord<{ priorities: OpaqueRecord[] }, PlannerPriorities>(
    "calendar/event-priority/save-priorities",
  ),
  /** Reads the settings, or saves those that it is given. */
  cagendarSetting: forRecord<PlannerSettings | undefined, PlannerSettings>("account/cagendar/setting"),
};
