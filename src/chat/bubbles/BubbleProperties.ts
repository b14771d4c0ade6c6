import type { Message } from "@/database/records/Message";

/** The properties of every type of bubble. A recalled message has no bubble of its type. */
export interface BubbleProperties {
  message: Message;
  isMySide: boolean;
  isSchedule: boolean;
  /** False among search results. */
  isGroupMessages: boolean;
}
