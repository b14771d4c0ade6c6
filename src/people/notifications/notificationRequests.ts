import { createAction } from "@reduxjs/toolkit";
import { appStore, readState } from "@/foundation/state/appStore";
import { getNotiLatestDate, setNotiLatestDate } from "@/foundation/storage/cursors";
import { setHomeBadge } from "@/foundation/storage/profile";
import { PAGE_SIZE } from "@/kit/lists/Paging";
import { type NotificationPage, NotificationService } from "@/services/api/NotificationService";
import type { RequestPayload } from "@/services/requests/RequestCallback";
import { watchAction, watchRequest } from "@/services/requests/watchRequest";
import {
  addNotificationItems,
  fetchNotificationsSuccess,
  type NotificationStateChange,
  selectTotalUnseen,
  updateNotificationStateSuccess,
} from "./notificationSlice";

interface NotificationRequest {
  page_number: number;
  /** Asks for everything newer instead of a page. */
  latest_date?: string;
}

const WITHOUT_LIMIT = 999_999;

export const FetchNotification =
  createAction<RequestPayload<NotificationRequest, NotificationPage>>("FetchNotification");

export const SEND_NOTIFICATION_STATE = createAction<NotificationStateChange>("SEND_NOTIFICATION_STATE");

const storeBadge = () => setHomeBadge(readState(selectTotalUnseen));

async function handleFetchNotification(request: NotificationRequest): Promise<NotificationPage> {
  const isCatchUp = Boolean(request.latest_date);
  const page = await NotificationService.fetchNotifications({
    ...request,
    page_count: isCatchUp ? WITHOUT_LIMIT : PAGE_SIZE,
  });
  setNotiLatestDate(page.messages?.[0]?.created_at);

  if (isCatchUp) {
    const unseenBefore = readState(selectTotalUnseen);
    appStore.dispatch(addNotificationItems(page));
    if (readState(selectTotalUnseen) > unseenBefore) storeBadge();
  } else {
    appStore.dispatch(fetchNotificationsSuccess({ needClear: request.page_number === 1, data: page }));
  }
  return page;
}

/** The service has no operation for these states. */
function handleNotificationState(change: NotificationStateChange): void {
  appStore.dispatch(updateNotificationStateSuccess(change));
  storeBadge();
}

export function watchNotificationRequests(): void {
  watchRequest(FetchNotification, handleFetchNotification);
  watchAction(SEND_NOTIFICATION_STATE, handleNotificationState);
}

export function fetchNewNotifications(): void {
  appStore.dispatch(FetchNotification({ request: { page_number: 1, latest_date: getNotiLatestDate()?.toString() } }));
}
