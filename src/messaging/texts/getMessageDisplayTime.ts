import type { Message } from "@/database/records/Message";

/** A scheduled message shows when it is due. */
export const getMessageDisplayTime = (message: Pick<Message, "schedule_at" | "delivered_at">): Date =>
  message.schedule_at ?? message.delivered_at;
