/**
 * A closing window waits two seconds for the database, which is too short on an overloaded machine. Local storage is
 * written synchronously and saved by an orderly quit. So it keeps the messages that are not in the database yet, and
 * the next start stores them.
 */
import { type EnteredMessage, storeUnsentMessage } from "@/database/repositories/messages";
import { closing$, isClosing } from "@/foundation/closing";
import { appStorage } from "@/foundation/storage/appStorage";
import { getLocalStorageItem, setLocalStorageItem } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";

const KEY = StorageKey.UNSTORED_MESSAGES;

const unstored = new Set<EnteredMessage>();

function keepUnstored(): void {
  if (!isClosing()) return;
  if (unstored.size > 0) setLocalStorageItem(KEY, [...unstored]);
  else appStorage.delete(KEY);
}

closing$.subscribe(() => {
  // Without messages of its own, this window must not delete another window's entry.
  if (unstored.size > 0) keepUnstored();
});

/** Returns whether it was stored. By then its copy is deleted, so that a sent message cannot come back as unsent. */
export async function storeEntered(message: EnteredMessage): Promise<boolean> {
  unstored.add(message);
  keepUnstored();
  const isStored = await storeUnsentMessage(message);
  unstored.delete(message);
  keepUnstored();
  return isStored;
}

/** Stores the messages that were not in the database when the window closed. None of them has been posted. */
export async function storeKeptMessages(): Promise<void> {
  const kept = getLocalStorageItem<EnteredMessage[]>(KEY);
  const outcomes = kept && (await Promise.all(kept.map(storeUnsentMessage)));
  if (outcomes?.some(Boolean)) appStorage.delete(KEY);
}
