/*
 * Checks when the loader requests a range, repeats it or stays silent. Each request is recorded
 * with its range and stays pending until the test answers or fails it, so the tests decide the
 * order of events. Time is faked, and the socket counts as registered unless a test says
 * otherwise.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { useToast } from "@/kit/feedback/toasts";
import { ApiError } from "@/services/http/ApiError";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { RangeLoader } from "./RangeLoader";

vi.mock("@/planner/sync/fetchEventListByDate", () => ({ fetchEventListByDate: vi.fn() }));
// Spying keeps the real module, including the enum values, until a test overrides a function.
vi.mock("@/services/socket/SocketState", { spy: true });

interface Fetch {
  range: string;
  answer(): void;
  fail(error: Error): void;
}

let fetches: Fetch[];
let loader: RangeLoader;

const ranges = () => fetches.map(({ range }) => range);
const latest = () => fetches.at(-1) ?? expect.unreachable();
/**
 * The asynchronous variant also runs promise callbacks, so even 0 ms lets an answer or a failure
 * take effect.
 */
const passTime = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => {
  fetches = [];
  loader = new RangeLoader(
    ({ from_date, to_date }) =>
      new Promise((answer, fail) => fetches.push({ range: `${from_date} ${to_date}`, answer, fail })),
  );
  vi.mocked(getSocketState).mockReturnValue(SocketState.REGISTERED);
  vi.useFakeTimers();
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers();
});

test("a month is fetched when any of its drawn days is outside, also before the last answer has come", () => {
  void loader.cover("2028-02-29");
  void loader.open("2028-02-29");
  // The range ends on 2029-02-28. January's page lies inside it, but February's reaches that last
  // day, which is not strictly before the end, so a second range is added. March 2029 then falls
  // within that one.
  for (const day of ["2028-03-29", "2029-01-31", "2029-02-01", "2028-05-01", "2029-03-01"]) void loader.cover(day);
  expect(ranges()).toEqual(["2027-02-28 2029-02-28", "2028-02-01 2030-02-01"]);
});

test("a lost answer is asked for again with growing pauses, or by a look at its days", async () => {
  void loader.open("2026-06-01");
  for (const seconds of [3, 6, 12]) {
    latest().fail(new ApiError());
    // Stops 1 ms short of the pause, to prove that the repeat does not come early.
    await passTime(seconds * 1000 - 1);
    const count = fetches.length;
    await passTime(1);
    expect(fetches).toHaveLength(count + 1);
  }
  latest().fail(new ApiError());
  await passTime();
  void loader.cover("2026-07-01");
  expect(new Set(ranges())).toEqual(new Set(["2025-06-01 2027-06-01"]));
});

test("a refusal is told once, however often the days are looked at", async () => {
  void loader.open("2026-06-01");
  const told = vi.fn();
  onTestFinished(useToast.subscribe(told));
  for (let look = 0; look < 3; look++) {
    latest().fail(new ApiError("Not now.", { code: 400 }));
    await passTime(60_000);
    void loader.cover("2026-06-02");
  }
  // One request from opening and one from each of the three looks. The minutes in between add
  // none, so a refusal is not repeated by itself.
  expect(fetches).toHaveLength(4);
  expect(told).toHaveBeenCalledOnce();
});

test("several reconnections during a fetch ask once more, but do not wait for an answer that hangs", async () => {
  void loader.open("2026-06-01");
  void loader.cover("2030-06-01");
  for (let cut = 0; cut < 3; cut++) void loader.reload();
  expect(fetches).toHaveLength(2);
  for (const place of [0, 1, 2]) {
    fetches[place]?.answer();
    await passTime();
  }
  // Three reloads led to one repeat for each range. The last of these four requests stays
  // unanswered.
  expect(ranges().slice(2)).toEqual(ranges().slice(0, 2));

  // Just over the 10 seconds after which a reload abandons a pending request. The faked clock
  // moves Date.now() as well.
  await passTime(10_001);
  void loader.reload();
  expect(ranges()[4]).toBe(ranges()[0]);
  await passTime(10_001);
  void loader.reload();
  expect(ranges()[5]).toBe(ranges()[0]);
});

test("a sign-out during a reconnection sends nothing more", async () => {
  void loader.open("2026-06-01");
  void loader.cover("2030-06-01");
  void loader.reload();
  vi.mocked(getSocketState).mockReturnValue(SocketState.DISCONNECTED);
  loader.clear();
  for (const { fail } of fetches) fail(new SessionEndedError());
  await passTime(60_000);
  expect(fetches).toHaveLength(2);
});
