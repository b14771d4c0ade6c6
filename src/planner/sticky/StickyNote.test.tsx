/*
 * Runs a note against a steered service and an IndexedDB in memory. The single test takes one item
 * through three stages: stored, moved out of the fetched days, and deleted. The steps build on
 * each other, so their order matters.
 */
import "fake-indexeddb/auto";
import { daysFromToday } from "@local/service/planner/planAs";
import { mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, test, vi } from "vitest";
import { addDays } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { fetchEventListByDate } from "@/planner/sync/fetchEventListByDate";
import { shortenTimeouts } from "@/services/timeouts";
import { StickyNote } from "./StickyNote";

const DETAIL = "event/detail";

const client = setUpClientSession();
const plan = () => client.steer.as(mina.id).planner;

/** A range is fetched in full when it has other ends than those before. */
const fetchDaysAround = (day: number, distance: number) =>
  act(() =>
    fetchEventListByDate({
      from_date: formatYmd(addDays(Date.now(), day - distance)),
      to_date: formatYmd(addDays(Date.now(), day + distance)),
    }),
  );

beforeEach(async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.spyOn(console, "error").mockImplementation(() => {});
  // The test waits for many repeated requests, which must fit into the time limit of `waitFor`.
  shortenTimeouts({ fetchRetry: 10 });
  await client.signIn(mina.id);
  // Vitest runs the returned function after each test.
  return () => vi.restoreAllMocks();
});

test("a note calls its item deleted only when the service does, and finds one that was put off to distant days", async () => {
  const { id } = plan().create("Lease");
  await fetchDaysAround(0, 30);
  renderWithModals(<StickyNote itemId={id} />, {});
  const findItem = () => screen.findByRole("heading", { name: "Lease" });
  await findItem();

  plan().update(id, daysFromToday(800));
  client.steer.drop(DETAIL, { times: 3 });
  // A 404 as HTTP status must not pass for the service's own answer that the item is unknown.
  for (const failure of [{ status: 404 }, { status: 429 }, { code: 500 }]) client.steer.fail(DETAIL, failure);
  // With 31 instead of 30 days the ends differ, so the range is fetched in full, now without the
  // item.
  await fetchDaysAround(0, 31);
  // Three drops and three failures make six, so all of them have been met once there are more
  // requests.
  await waitFor(() => expect(client.steer.requests(DETAIL).length).toBeGreaterThan(6));
  expect(screen.queryByText(/may have been deleted/)).toBeNull();
  await findItem();

  plan().delete(id);
  // The item was last on day 800, so the fetch has to cover that day to notice the deletion.
  await fetchDaysAround(800, 30);
  await screen.findByText(/may have been deleted/);
});
