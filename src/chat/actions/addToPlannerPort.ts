import type { MessageFile } from "@/database/records/MessageContent";
import type { DateInput } from "@/formats/dates/dateValue";
import { createPort } from "@/foundation/createPort";

/** The initial content of the planner's editor. */
export interface PlannerPrefill {
  /** The chat that the content comes from. */
  groupId?: string | null;
  /** The item's text. */
  content?: string;
  /** The item's title line. */
  title?: string;
  files?: readonly MessageFile[];
  fromDate?: DateInput;
}

export const addToPlannerPort = createPort<(prefill: PlannerPrefill) => void>(() => {});

/** Lets the user choose between a to-do and a D-day, and opens the planner's editor. */
export const openAddToPlannerSheet = (prefill: PlannerPrefill): void => addToPlannerPort.current(prefill);
