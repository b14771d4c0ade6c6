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

/** The birthday of a friend. */
export interface Birthday {
  id?: string;
  name?: string;
  avatar?: string;
}

/** The planner's content for one local day. Items are listed by id, in the order in which they are shown. */
export interface DayEntry {
  tasks?: readonly string[];
  /** All items except to-dos. */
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

/** Either the entry of a day, whose id is "YYYY-MM-DD", or the fetch cursor of a range. */
export interface DayIndexRow extends RowOf<typeof columns> {}

export const EventListByDateModel = defineModel<DayIndexRow>(TableName.event_list_by_date, columns);
