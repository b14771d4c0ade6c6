import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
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
  id?: NotificationItem["id"];
}

const initialState: { notifications: Required<NotificationPage> } = {
  notifications: { total_unseen: 0, total: 0, messages: [] },
};

/** An item that comes twice keeps its first place and its last content. */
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
      notifications.messages = withoutRepeats([...(needClear ? [] : notifications.messages), ...(data.messages ?? [])]);
    },
    addNotificationItems({ notifications }, { payload: { messages, total = 0 } }: PayloadAction<NotificationPage>) {
      if (!messages?.length) return;
      const heldIds = new Set(notifications.messages.map(({ id }) => String(id)));
      // Two hints in quick succession both ask from the same date, and bring the same items.
      const countedBefore = messages.filter(({ id }) => heldIds.has(String(id))).length;
      notifications.messages = withoutRepeats([...messages, ...notifications.messages]);
      if (!sessionGlobals.notificationActive) notifications.total_unseen += Math.max(0, total - countedBefore);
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

export const { fetchNotificationsSuccess, addNotificationItems, updateNotificationStateSuccess } =
  notificationSlice.actions;
export const { selectTotalUnseen, selectNotificationMessages } = notificationSlice.selectors;
