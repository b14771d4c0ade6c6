import { text } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { shapedObject } from "@/database/schema/shapedColumns";
import { TableName } from "@/database/schema/TableName";

export interface Holiday {
  id?: string;
  holiday_name?: string;
  is_public_holiday?: boolean;
  country_code?: string;
  from_date?: string;
  to_date?: string;
}

/** A friend's. */
export interface Birthday {
  id?: string;
  name?: string;
  avatar?: string;
}

/** What one local day holds in the planner. Items are named by their ids, in the order in which they are shown. */
export interface DayEntry {
  tasks?: readonly string[];
  /** Every item that is no to-do. */
  events?: readonly string[];
  holidays?: readonly Holiday[];
  birthdays?: readonly Birthday[];
}

const columns = {
  list_by_date: shapedObject<DayEntry>({
    tasks: ["text"],
    events: ["text"],
    holidays: [{ id: "text", holiday_name: "text", country_code: "text", from_date: "text", to_date: "text" }],
    birthdays: [{ id: "text", name: "text", avatar: "text" }],
  }),
  updated_at: text(),
};

/** Either a day, with "YYYY-MM-DD" as its id and its entry, or the cursor of a fetched range with its time. */
export interface DayIndexRow extends RowOf<typeof columns> {}

export const EventListByDateModel = defineModel<DayIndexRow>(TableName.event_list_by_date, columns);
