/*
 * Carries out notification requests and writes their answers to the store, the stored latest date
 * and the stored badge. There are two kinds of fetch: a page of the list, and a catch-up that
 * brings what is newer than a given date. Both can be under way at once, so the ids that arrive
 * are noted in `arrivals`, and a first page that was asked for earlier does not drop them. The
 * actions have an effect here only after `watchNotificationRequests` has been called.
 */
import { createAction } from "@reduxjs/toolkit";
import { appStore, readState } from "@/foundation/state/appStore";
import { getNotiLatestDate, setNotiLatestDate } from "@/foundation/storage/cursors";
import { setHomeBadge } from "@/foundation/storage/profile";
import { PAGE_SIZE } from "@/kit/lists/Paging";
import { type NotificationItem, type NotificationPage, NotificationService } from "@/services/api/NotificationService";
import { AnswerOrder, type Read } from "@/services/requests/AnswerOrder";
import type { RequestPayload } from "@/services/requests/RequestCallback";
import { watchAction, watchListRequest, watchRequest } from "@/services/requests/watchRequest";
import {
  addNotificationItem,
  addNotificationItems,
  fetchNotificationBadgeSuccess,
  fetchNotificationsSuccess,
  type NotificationStateChange,
  selectNotificationMessages,
  selectTotalUnseen,
  updateNotificationStateSuccess,
} from "./notificationSlice";

interface NotificationRequest {
  page_number: number;
  /** Requests everything that is newer, instead of a page. */
  latest_date?: string;
}

const WITHOUT_LIMIT = 999_999;

export const FetchNotification =
  createAction<RequestPayload<NotificationRequest, NotificationPage>>("FetchNotification");

export const SEND_NOTIFICATION_STATE = createAction<NotificationStateChange>("SEND_NOTIFICATION_STATE");

/** Recognises stale answers, by notification id. */
const arrivals = new AnswerOrder();

/**
 * Reads the count from the store, so it has to be called after the reducer has changed it.
 */
const storeBadge = () => setHomeBadge(readState(selectTotalUnseen));

/** The first page replaces the list. Adds newer notifications that a later request has brought in the meantime. */
function withLaterArrivals(page: NotificationPage, read: Read): NotificationPage {
  const messages = page.messages ?? [];
  // A missing or unreadable date counts as 0, and so as older than any notification of today.
  const timeOf = (item?: NotificationItem) => Date.parse(item?.created_at ?? "") || 0;
  const arrived = read.changedSince();
  // If the page brings 4 and 3 while 5 has arrived since the request, the list becomes 5, 4, 3.
  // Arrived items that are not newer than the page's first are left out here. For an empty page
  // the limit is 0, so dated arrivals stay.
  const later = readState(selectNotificationMessages).filter(
    (item) => arrived.has(String(item.id)) && timeOf(item) > timeOf(messages[0]),
  );
  return { ...page, messages: [...later, ...messages] };
}

async function handleFetchNotification(request: NotificationRequest): Promise<NotificationPage> {
  const isCatchUp = Boolean(request.latest_date);
  // Must begin before the request is sent. Otherwise, arrivals during the wait would not be
  // recognised as later ones.
  const read = arrivals.beginRead();
  const page = await NotificationService.fetchNotifications({
    ...request,
    page_count: isCatchUp ? WITHOUT_LIMIT : PAGE_SIZE,
  });
  setNotiLatestDate(page.messages?.[0]?.created_at);

  if (isCatchUp) {
    // Taken before the items are added, because the badge is written only if the count rises. It
    // does not rise while the list is open or if the items were already held.
    const unseenBefore = readState(selectTotalUnseen);
    for (const { id } of page.messages ?? []) arrivals.noteChange(String(id));
    appStore.dispatch(addNotificationItems(page));
    if (readState(selectTotalUnseen) > unseenBefore) storeBadge();
  } else {
    const needClear = request.page_number === 1;
    // A later page is appended to the held list, which still contains the arrivals, so only the
    // first needs them added.
    const data = needClear ? withLaterArrivals(page, read) : page;
    appStore.dispatch(fetchNotificationsSuccess({ needClear, data }));
  }
  return page;
}

/** These states are only stored locally, because the service has no operation for them. */
function handleNotificationState(change: NotificationStateChange): void {
  appStore.dispatch(updateNotificationStateSuccess(change));
  storeBadge();
}

export function watchNotificationRequests(): void {
  watchRequest(FetchNotification, handleFetchNotification);
  watchListRequest(SEND_NOTIFICATION_STATE, handleNotificationState);
  // The payload is the finished item that the action's `prepare` has built from the pushed notice,
  // so its id is the one held in the store.
  watchAction(addNotificationItem, ({ id }) => {
    arrivals.noteChange(String(id));
    storeBadge();
  });
  watchAction(fetchNotificationBadgeSuccess, storeBadge);
}

export function fetchNewNotifications(): void {
  // Without a stored date, `latest_date` is missing and this becomes an ordinary request for the
  // first page, which replaces the list.
  appStore.dispatch(FetchNotification({ request: { page_number: 1, latest_date: getNotiLatestDate()?.toString() } }));
}
