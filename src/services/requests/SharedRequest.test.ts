/*
 * Checks which failures `SharedRequest` repeats and how long it pauses, with a fake clock and a
 * socket that counts as registered, since a retry does nothing otherwise.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { ApiError } from "@/services/http/ApiError";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { SharedRequest } from "./SharedRequest";

// The spy keeps the real module, including the values of `SocketState`, and lets a test set what
// `getSocketState` returns.
vi.mock("@/services/socket/SocketState", { spy: true });
vi.mock("@/foundation/logFailure");

beforeEach(() => {
  vi.mocked(getSocketState).mockReturnValue(SocketState.REGISTERED);
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

it.each([
  ["no answer", {}, 2],
  ["HTTP 503", { status: 503 }, 2],
  ["HTTP 404", { status: 404 }, 1],
  ["the envelope's code 500", { code: 500 }, 1],
  ["maintenance", { code: 999 }, 1],
])("after %s (%j) asks %i times in all", async (_, details, times) => {
  // Only the first call fails, so 2 stands for the first request and one successful retry.
  const request = vi.fn(async () => {}).mockRejectedValueOnce(new ApiError("", details));
  await new SharedRequest("test", request).run();
  await vi.runAllTimersAsync();
  expect(request).toHaveBeenCalledTimes(times);
});

it("doubles its pause up to a limit, and begins anew after a success", async () => {
  const request = vi.fn<() => Promise<void>>().mockRejectedValue(new ApiError());
  const shared = new SharedRequest("test", request);
  async function secondsToNextTry(): Promise<number> {
    const start = Date.now();
    await vi.advanceTimersToNextTimerAsync();
    return (Date.now() - start) / 1000;
  }

  await shared.run();
  for (const seconds of [3, 6, 12, 24, 48, 48]) expect(await secondsToNextTry()).toBe(seconds);

  // One success sets the count of failures back to zero. The run after it fails again, so its
  // pause is 3 seconds instead of 48.
  request.mockResolvedValueOnce();
  await shared.run();
  await shared.run();
  expect(await secondsToNextTry()).toBe(3);
});
