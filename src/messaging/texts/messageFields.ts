import type { Message, MessagePatch } from "@/database/records/Message";

export const getMessageText = (message: Partial<MessagePatch> | null | undefined): string =>
  message?.content?.message ?? "";

/** A scheduled message shows when it is due. */
export const getMessageDisplayTime = (message: Pick<Message, "schedule_at" | "delivered_at">): Date =>
  message.schedule_at ?? message.delivered_at;
