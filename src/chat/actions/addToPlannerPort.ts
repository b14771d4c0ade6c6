import type { MessageFile } from "@/database/records/MessageContent";
import type { DateInput } from "@/formats/dates/dateValue";
import { createPort } from "@/foundation/createPort";

/** What the planner's editor starts with. */
export interface PlannerPrefill {
  /** The item's text. */
  content?: string;
  /** The item's title line. */
  title?: string;
  files?: readonly MessageFile[];
  fromDate?: DateInput;
}

export const addToPlannerPort = createPort<(prefill: PlannerPrefill) => void>(() => {});

/** Asks whether it is to be a to-do or a D-day, and opens the planner's editor. */
export const openAddToPlannerSheet = (prefill: PlannerPrefill): void => addToPlannerPort.current(prefill);
