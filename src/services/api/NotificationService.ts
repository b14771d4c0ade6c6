/*
 * Fetches pages of notifications and the unseen count, registers for notifications and reports
 * them as received, seen or read. The operations are built once, when the module loads, from one
 * client for the notification service. Only the page request is wrapped in `inShape`; the badge
 * request is not.
 */
import type { OpaqueRecord } from "@/database/schema/columns";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import { inShape } from "@/services/http/neededData";

export interface NotificationItem {
  id: string | number;
  title?: string;
  body?: string;
  is_seen?: boolean;
  is_read?: boolean;
  created_at?: string;
  thumbnail?: string | null;
  message?: OpaqueRecord & { type?: string };
}

export interface NotificationPage {
  /** Newest first. */
  messages?: NotificationItem[];
  total?: number;
  total_unseen?: number;
}

/**
 * Names five fields of an item. `is_seen`, `is_read` and `message` are not among them, so code
 * that reads those has only the declared types to go by.
 */
const NOTIFICATION = { id: "scalar!", title: "text", body: "text", created_at: "text", thumbnail: "text" } as const;

const { command, forRecord } = createApiClient(ServiceName.NOTIFICATION);

export const NotificationService = {
  /** With `latest_date`, returns only newer notifications. */
  fetchNotifications: inShape(
    { messages: [NOTIFICATION], total: "number" },
    forRecord<{ page_number: number; page_count: number; latest_date?: string }, NotificationPage>("message/get"),
  ),
  fetchNotificationBadge: forRecord<void, { total_unseen?: number }>("message/unseen-badge"),
  registerNotification: command<OpaqueRecord>("device/register"),
  sendReceivedNotification: command<OpaqueRecord>("message/received"),
  sendSeenNotification: command<OpaqueRecord>("message/seen"),
  sendReadNotification: command<OpaqueRecord>("message/read"),
};
