/** The main screen opens and the socket registers in either order. Together they fetch everything once. */
import type { Registration } from "@/services/socket/socketEvents";
import { syncFriendLists } from "./friends/syncFriendLists";
import { sendUnsentLanguage } from "./language/languageChoice";
import { syncUserProfile } from "./profile/syncUserProfile";

/** Some networks let requests through and no socket. */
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
  // Lists fetched before the registration could miss a change that is not pushed yet.
  if (!hasRegistered) patience = setTimeout(syncFriendLists, REGISTRATION_PATIENCE_MILLISECONDS);
}

export async function catchUpAfterRegister({ isFirst }: Registration): Promise<void> {
  hasRegistered = true;
  clearTimeout(patience);
  await Promise.all([syncFriendLists(), syncOwnProfileOnce(), !isFirst && sendUnsentLanguage()]);
}

export function resetCatchUp(): void {
  isOwnProfileAskedFor = false;
  hasRegistered = false;
  clearTimeout(patience);
}
