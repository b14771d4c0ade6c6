/*
 * Keeps each user's notifications in the shared state, newest first, and answers the request that
 * lists them. Adding one pushes only a signal without content, so a client has to call
 * `message/get` to read it.
 */
import { randomUUID } from "node:crypto";
import type { Routes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";

export interface Notification {
  id: string;
  title: string;
  body: string;
  is_seen: boolean;
  is_read: boolean;
  created_at: string;
  thumbnail?: string;
  message: { type: string };
}

export function notify(
  state: ServiceState,
  userId: string,
  title: string,
  body: string,
  details?: Partial<Notification>,
) {
  // `details` is spread last and can therefore replace any of the defaults, even `id` or
  // `is_seen`.
  const notification: Notification = {
    id: randomUUID(),
    title,
    body,
    is_seen: false,
    is_read: false,
    created_at: new Date(state.stamp()).toISOString(),
    message: { type: "ANNOUNCEMENT" },
    ...details,
  };
  state.notifications.set(userId, [notification, ...(state.notifications.get(userId) ?? [])]);
  state.connections.push([userId], "FETCH_NOTIFICATION");
}

export const notificationRoutes: Routes = {
  "message/get"({ state, body, me }) {
    const all = state.notifications.get(me.id) ?? [];
    const since = body.time("latest_date");
    // `total` counts these newer ones before paging, while `total_unseen` also counts older ones.
    const newer = all.filter((each) => Date.parse(each.created_at) > since);
    return {
      messages: body.page(newer),
      total: newer.length,
      total_unseen: all.filter((each) => !each.is_seen).length,
    };
  },
};
