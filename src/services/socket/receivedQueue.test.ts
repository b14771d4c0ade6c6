import { expect, it, onTestFinished, vi } from "vitest";
import { LocalChatStore } from "@/database/repositories/LocalChatStore";
import { timeouts } from "@/services/timeouts";
import { clearReceivedQueue, queueReceipt } from "./receivedQueue";

it("hands on the receipts of one period together, and none of a session that has ended", () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const handOn = vi.spyOn(LocalChatStore, "updateMessageAfterReceived");

  queueReceipt({ id: 1 });
  vi.advanceTimersByTime(timeouts.receivedQueue - 1);
  queueReceipt({ id: 2 });
  vi.advanceTimersByTime(1);
  queueReceipt({ id: 3 });
  clearReceivedQueue();
  queueReceipt({ id: 4 });
  vi.runAllTimers();
  expect(handOn.mock.calls).toEqual([[[{ id: 1 }, { id: 2 }]], [[{ id: 4 }]]]);
});
