/*
 * Runs the notification requests against the real store, with only the service call replaced by a
 * spy. Most tests send requests through `receive` or `catchUp` and then compare the held ids, the
 * unseen count and the stored badge. The store and the storage outlive a single test, so both are
 * reset before each one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { appStore, readState, rootReducer } from "@/foundation/state/appStore";
import { clearStorageOnLogout } from "@/foundation/storage/clearStorageOnLogout";
import { getHomeBadge } from "@/foundation/storage/profile";
import { type NotificationItem, NotificationService } from "@/services/api/NotificationService";
import { LOGOUT } from "@/services/session/actions";
import {
  FetchNotification,
  fetchNewNotifications,
  SEND_NOTIFICATION_STATE,
  watchNotificationRequests,
} from "./notificationRequests";
import {
  addNotificationItem,
  fetchNotificationBadgeSuccess,
  NotificationState,
  notificationSlice,
  selectNotificationMessages,
  selectTotalUnseen,
} from "./notificationSlice";

// The reducer has to be in the store before the selectors read it, and the watchers have to run
// before the first request is dispatched.
rootReducer.inject(notificationSlice);
watchNotificationRequests();

const fetchNotifications = vi.spyOn(NotificationService, "fetchNotifications");

/**
 * The id is the day, so a higher id is a newer item. Days must have one digit, because the date
 * puts a zero before them.
 */
const item = (day: number): NotificationItem => ({ id: day, created_at: `2026-03-0${day}T00:00:00Z` });
const heldIds = () => readState(selectNotificationMessages).map(({ id }) => id);
const counts = () => [readState(selectTotalUnseen), getHomeBadge()];

/**
 * The promise settles only through `onSuccess`. After a failed request, the test would wait until
 * its time limit.
 */
function receive(messages: NotificationItem[], request: { page_number: number; latest_date?: string }) {
  fetchNotifications.mockResolvedValueOnce({ messages, total: messages.length });
  return new Promise((onSuccess) => appStore.dispatch(FetchNotification({ request, callback: { onSuccess } })));
}

const catchUp = (...days: number[]) => receive(days.map(item), { page_number: 1, latest_date: item(1).created_at });

beforeEach(() => {
  fetchNotifications.mockReset().mockResolvedValue({});
  sessionGlobals.notificationActive = false;
  appStore.dispatch(LOGOUT());
  clearStorageOnLogout();
});

test("later pages are appended without repeats, and the first replaces the list", async () => {
  await receive([item(5), item(4)], { page_number: 1 });
  // The number 4 and the string "4" are the same notification. It keeps its place, but takes the
  // later content, hence the string in the expected ids.
  await receive([{ ...item(4), id: "4" }, item(3)], { page_number: 2 });
  expect(heldIds()).toEqual([5, "4", 3]);
  await receive([item(6)], { page_number: 1 });
  expect(heldIds()).toEqual([6]);
});

test("a hint asks for the first page, and later for everything after the newest that is known", async () => {
  fetchNewNotifications();
  expect(fetchNotifications).toHaveBeenLastCalledWith({ page_number: 1, page_count: 20 });
  await receive([item(5)], { page_number: 1 });
  await receive([item(3)], { page_number: 2 });
  fetchNewNotifications();
  // The second page began with the older item 3, yet the date of item 5 is expected: loading older
  // pages must not move the known date back.
  expect(fetchNotifications).toHaveBeenLastCalledWith({
    page_number: 1,
    page_count: 999_999,
    latest_date: item(5).created_at,
  });
});

test("each new notification counts once as unseen, unless the list is open", async () => {
  await catchUp(2);
  // Item 2 is brought again, so only item 3 counts: 1 + 1 = 2.
  await catchUp(3, 2);
  expect(counts()).toEqual([2, 2]);

  appStore.dispatch(SEND_NOTIFICATION_STATE({ state: NotificationState.SEEN }));
  sessionGlobals.notificationActive = true;
  await catchUp(4);
  expect(counts()).toEqual([0, 0]);
  expect(heldIds()).toEqual([4, 3, 2]);
});

test("a first page that a catch-up has overtaken keeps what that brought", async () => {
  // The catch-up runs to its end while the first page is still awaited, so item 5 is in the store
  // before the older answer arrives.
  fetchNotifications.mockImplementationOnce(async () => {
    await catchUp(5);
    return { messages: [item(4), item(3)] };
  });
  fetchNewNotifications();
  await expect.poll(heldIds).toEqual([5, 4, 3]);
});

test("a pushed notice is counted once, on top of a fetched count", () => {
  const notice = { data: { noti_key: 7 }, notification: { title: "Hello" } };
  appStore.dispatch(fetchNotificationBadgeSuccess({ total_unseen: 4 }));
  expect(counts()).toEqual([4, 4]);
  appStore.dispatch(addNotificationItem(notice));
  appStore.dispatch(addNotificationItem(notice));
  // The fetched 4 becomes 5 with the first notice, and the second is ignored because its id is
  // already held.
  expect([heldIds(), counts()]).toEqual([[7], [5, 5]]);
});
