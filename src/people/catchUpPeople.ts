/** Fetches everything once, whether the main screen opens or the socket registers first. */
import type { Registration } from "@/services/socket/socketEvents";
import { syncFriendLists } from "./friends/syncFriendLists";
import { hasUnsentLanguage } from "./language/languageChoice";
import { syncUserProfile } from "./profile/syncUserProfile";

/** The longest wait for the socket, because some networks block it but not HTTP requests. */
const REGISTRATION_PATIENCE_MILLISECONDS = 10_000;

let isOwnProfileAskedFor = false;
let hasRegistered = false;
let patience: ReturnType<typeof setTimeout> | undefined;

async function syncOwnProfileOnce(): Promise<void> {
  if (isOwnProfileAskedFor) return;
  isOwnProfileAskedFor = true;
  if (!(await syncUserProfile())) isOwnProfileAskedFor = false;
}

export function catchUpAtStart(): void {
  void syncOwnProfileOnce();
  // Not fetched before the registration, because a change in between would be neither in the lists nor pushed.
  if (!hasRegistered) patience = setTimeout(syncFriendLists, REGISTRATION_PATIENCE_MILLISECONDS);
}

export async function catchUpAfterRegister({ isFirst }: Registration): Promise<void> {
  hasRegistered = true;
  clearTimeout(patience);
  // The choice is not sent at once, because the profile tells whether another device has made a later one.
  if (!isFirst && hasUnsentLanguage()) isOwnProfileAskedFor = false;
  await Promise.all([syncFriendLists(), syncOwnProfileOnce()]);
}

export function resetCatchUp(): void {
  isOwnProfileAskedFor = false;
  hasRegistered = false;
  clearTimeout(patience);
}
