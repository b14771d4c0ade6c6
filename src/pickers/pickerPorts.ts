// What the pickers show of features that stand above the kit.
import { createPort } from "@/foundation/createPort";
import type { BookingTableTimes, DayWorkingTime, WorkingTime } from "@/services/api/business/records";

/** A status column of the planner, which adds its other fields by `declare module`. */
export interface TaskStatus {
  position: number;
}

const NO_STATUSES: TaskStatus[] = [];

/** Days are "YYYY-MM-DD". A rejection's message is shown to the user. */
export const bookingPort = createPort<{
  fetchBookingTableTimes(request: {
    table_id?: string;
    business_id?: string;
    arrival_date: string;
  }): Promise<BookingTableTimes>;
  getTodayWorkingTime(request: { business_id: string; date: string }): Promise<DayWorkingTime>;
}>({
  fetchBookingTableTimes: async () => ({ table_use_time: 0 }),
  getTodayWorkingTime: async () => ({ is_close_date: false }),
});

export const groupWorkingTimePort = createPort<{
  useWorkingTimes(groupId: string | undefined): readonly WorkingTime[] | undefined;
}>({ useWorkingTimes: () => undefined });

export const plannerPort = createPort<{
  /** The ids of the items of a "YYYY-MM-DD" day. */
  useDayIndex(day: string): { tasks?: readonly string[]; events?: readonly string[] };
  /** The colour of the item's priority, when the item is a task. */
  useTaskColor(itemId: string): string | undefined;
  useStatuses(): readonly TaskStatus[];
  fetchEventStatusList(userId: string): Promise<void>;
}>({
  useDayIndex: () => ({}),
  useTaskColor: () => undefined,
  useStatuses: () => NO_STATUSES,
  fetchEventStatusList: async () => {},
});
