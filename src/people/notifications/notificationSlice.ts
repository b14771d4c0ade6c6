/*
 * Holds the list of notifications and the number of unseen ones. Items come in by three ways:
 * fetched pages, catch-ups with newer items, and single pushed notices. Ids are compared as
 * strings when items are added, so that a notification that comes by several ways is held once.
 * Only catch-ups and pushed notices raise the unseen count, and neither does while
 * `sessionGlobals.notificationActive` is set. The count can also be replaced by a fetched one, and
 * a logout empties everything.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { formatDate } from "@/formats/dates/formatDate";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import type { NotificationItem, NotificationPage } from "@/services/api/NotificationService";
import { LOGOUT } from "@/services/session/actions";

export enum NotificationState {
  RECEIVED = "RECEIVED",
  SEEN = "SEEN",
  READ = "READ",
}

export interface NotificationStateChange {
  state: NotificationState;
  /**
   * Names the item for READ. SEEN resets the common count and needs no id.
   */
  id?: NotificationItem["id"];
}

interface PushedNotice {
  data: NonNullable<NotificationItem["message"]> & { noti_key: NotificationItem["id"]; thumbnail?: string };
  notification: Pick<NotificationItem, "title" | "body">;
}

/**
 * Builds the same shape that the service sends, so that the list can treat both alike. The time is
 * that of the device when the notice is handled.
 */
const toItem = ({ data, notification: { title, body } }: PushedNotice): NotificationItem => ({
  id: data.noti_key,
  title,
  body,
  is_seen: false,
  is_read: false,
  created_at: formatDate(new Date(), "YYYY-MM-DDTHH:mm:ssZ"),
  thumbnail: data.thumbnail,
  message: { ...data },
});

const initialState: { notifications: Required<NotificationPage> } = {
  notifications: { total_unseen: 0, total: 0, messages: [] },
};

/** If an item occurs twice, keeps the first position and the last content. */
const withoutRepeats = (items: NotificationItem[]) => [
  ...new Map(items.map((item) => [String(item.id), item])).values(),
];

export const notificationSlice = createSlice({
  name: "notification",
  initialState,
  reducers: {
    fetchNotificationsSuccess(
      { notifications },
      { payload: { needClear, data } }: PayloadAction<{ needClear: boolean; data: NotificationPage }>,
    ) {
      notifications.total = data.total ?? 0;
      // Held items come first, so an item that the page repeats stays where it is but takes the
      // page's content. With `needClear`, the page alone makes up the list.
      notifications.messages = withoutRepeats([...(needClear ? [] : notifications.messages), ...(data.messages ?? [])]);
    },
    addNotificationItem: {
      prepare: (notice: PushedNotice) => ({ payload: toItem(notice) }),
      reducer({ notifications }, { payload: item }: PayloadAction<NotificationItem>) {
        // Returns before the count is raised, so a notice that is delivered twice counts once.
        if (notifications.messages.some(({ id }) => String(id) === String(item.id))) return;
        notifications.messages.unshift(item);
        if (!sessionGlobals.notificationActive) notifications.total_unseen += 1;
      },
    },
    addNotificationItems({ notifications }, { payload: { messages, total = 0 } }: PayloadAction<NotificationPage>) {
      if (!messages?.length) return;
      const heldIds = new Set(notifications.messages.map(({ id }) => String(id)));
      // Two quick pushes cause two requests from the same date, which bring the same items.
      const countedBefore = messages.filter(({ id }) => heldIds.has(String(id))).length;
      // New items go to the top. For a repeated item the held content comes last and therefore
      // wins, which keeps a local change such as `is_read`.
      notifications.messages = withoutRepeats([...messages, ...notifications.messages]);
      // With item 2 held, an answer of 3 and 2 with a total of 2 adds 2 - 1 = 1. A missing total
      // counts as 0, and the lower limit then prevents a negative step.
      if (!sessionGlobals.notificationActive) notifications.total_unseen += Math.max(0, total - countedBefore);
    },
    fetchNotificationBadgeSuccess({ notifications }, { payload }: PayloadAction<{ total_unseen: number }>) {
      // Replaces the count and does not add to it. Notices pushed later are counted on top.
      notifications.total_unseen = payload.total_unseen;
    },
    updateNotificationStateSuccess({ notifications }, { payload }: PayloadAction<NotificationStateChange>) {
      if (payload.state === NotificationState.SEEN) notifications.total_unseen = 0;
      const item = notifications.messages.find(({ id }) => id === payload.id);
      if (item && payload.state === NotificationState.READ) item.is_read = true;
    },
  },
  extraReducers: (builder) => builder.addCase(LOGOUT, () => initialState),
  selectors: {
    selectTotalUnseen: ({ notifications }) => notifications.total_unseen,
    selectNotificationMessages: ({ notifications }) => notifications.messages,
  },
});

export const {
  fetchNotificationsSuccess,
  addNotificationItem,
  addNotificationItems,
  fetchNotificationBadgeSuccess,
  updateNotificationStateSuccess,
} = notificationSlice.actions;
export const { selectTotalUnseen, selectNotificationMessages } = notificationSlice.selectors;
