/*
 * Tests the badge hook against a real store and database rows, with two unread groups and one
 * invitation as the starting point. It first waits for the counts to arrive, then takes the focus
 * away and changes a number to show that the result stands still, and at last forces the update by
 * an event.
 */
import { act, fireEvent, renderHook, waitFor } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleGroup } from "@tests/support/sampleRows";
import type { ReactNode } from "react";
import { Provider } from "react-redux";
import { expect, onTestFinished, test, vi } from "vitest";
import { ChannelId } from "@/database/records/ChannelId";
import { GroupType } from "@/database/records/GroupType";
import { ProfileType } from "@/database/records/ProfileType";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { updateFriendRelationships } from "@/database/repositories/people";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore, rootReducer } from "@/foundation/state/appStore";
import { people } from "@/people";
import { LOGOUT } from "@/services/session/actions";
import { useAppBadges } from "./useAppBadges";

// An injected slice has no state in the store until the next action is dispatched, so the dispatch
// of LOGOUT has to follow the loop.
for (const slice of people.slices ?? []) rootReducer.inject(slice);
appStore.dispatch(LOGOUT());

const wrapper = ({ children }: { children: ReactNode }) => <Provider store={appStore}>{children}</Provider>;

test("the counts add up without the folder's, and stand still in a window without the focus until forced", async () => {
  const hasFocus = vi.spyOn(document, "hasFocus").mockReturnValue(true);
  // Spread into both groups, so each is unread. The badge counts groups, not messages: "a" and "b"
  // give 2, and "b" alone gives the folder's 1.
  const unread = { current_message_id: 3, latest_seen: 1 };
  await signInToEmptyDatabase("me");
  await createOrUpdateGroups([
    sampleGroup("a", 0, unread),
    sampleGroup("b", 1, { ...unread, group_type: GroupType.MYSELF_FOLDER }),
  ]);
  await updateFriendRelationships("ann", ProfileType.INVITATIONS);
  const { result } = renderHook(() => useAppBadges(ChannelId.CHANNEL_INDEX), { wrapper });
  // The total is 2 + 1 + 0 = 3. The folder's 1 is left out, because its group is already among the
  // 2.
  const counts = { messageBadge: 2, friendBadge: 1, notificationBadge: 0, totalBadge: 3, groupFolderBadge: 1 };
  await waitFor(() => expect(result.current).toEqual(counts));

  // Faked only after the first counts have arrived in real time. From here the delay passes only
  // when the test advances it.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  hasFocus.mockReturnValue(false);
  fireEvent.blur(window);
  act(
    () => void appStore.dispatch({ type: "notification/fetchNotificationBadgeSuccess", payload: { total_unseen: 4 } }),
  );
  act(() => void vi.advanceTimersByTime(600));
  expect(result.current).toEqual(counts);

  // Still without the focus, the event alone brings in the 4, and the total becomes 2 + 1 + 4 = 7.
  eventBus.emit(AppEvent.FORCE_UPDATE_BADGE);
  act(() => void vi.advanceTimersByTime(600));
  expect(result.current).toEqual({ ...counts, notificationBadge: 4, totalBadge: 7 });
});
