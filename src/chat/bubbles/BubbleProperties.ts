import type { Message } from "@/database/records/Message";

/** What the row hands to the bubble of every type. A recalled message never reaches a bubble. */
export interface BubbleProperties {
  message: Message;
  isMySide: boolean;
  isSchedule: boolean;
  /** False among search results. */
  isGroupMessages: boolean;
}
