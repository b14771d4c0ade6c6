/**
 * A closing window waits two seconds for the database, which an overloaded machine can miss. Local storage takes a
 * write at once and is saved by an orderly quit, so meanwhile it holds what is not stored yet, for the next start.
 */
import type { MessagePatch } from "@/database/records/Message";
import { createOrUpdateMessages, storeUnsentMessage } from "@/database/repositories/messages";
import { closing$ } from "@/foundation/closing";
import { appStorage } from "@/foundation/storage/appStorage";
import { getLocalStorageItem, setLocalStorageItem } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";

const KEY = StorageKey.UNSTORED_MESSAGES;

const unstored = new Set<MessagePatch>();
let isClosing = false;

function keepUnstored(): void {
  if (!isClosing) return;
  if (unstored.size > 0) setLocalStorageItem(KEY, [...unstored]);
  else appStorage.delete(KEY);
}

closing$.subscribe(() => {
  isClosing = true;
  // The entry may be another window's.
  if (unstored.size > 0) keepUnstored();
});

/** Answers whether it was stored. By then it is no longer kept, so what is sent cannot come back as unsent. */
export async function storeEntered(message: MessagePatch): Promise<boolean> {
  unstored.add(message);
  keepUnstored();
  const isStored = await storeUnsentMessage(message);
  unstored.delete(message);
  keepUnstored();
  return isStored;
}

/** Stores what the last closing could not wait for. None of it has been posted. */
export async function storeKeptMessages(): Promise<void> {
  const kept = getLocalStorageItem<MessagePatch[]>(KEY);
  if (kept && (await createOrUpdateMessages(kept))) appStorage.delete(KEY);
}
