/** Collects receipts, which come in bursts, and passes them on together. The timer runs only while some are waiting. */
import { LocalChatStore } from "@/database/repositories/LocalChatStore";
import type { OpaqueRecord } from "@/database/schema/columns";
import { timeouts } from "@/services/timeouts";

let receivedQueue: OpaqueRecord[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

export function clearReceivedQueue(): void {
  clearTimeout(timer);
  timer = undefined;
  receivedQueue = [];
}

function flush(): void {
  const receipts = receivedQueue;
  clearReceivedQueue();
  void LocalChatStore.updateMessageAfterReceived(receipts);
}

export function queueReceipt(receipt: OpaqueRecord): void {
  receivedQueue.push(receipt);
  timer ??= setTimeout(flush, timeouts.receivedQueue);
}
