import { ChannelId } from "@/database/records/ChannelId";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { appStore } from "@/foundation/state/appStore";
import { setFolderId, setWindowCount } from "@/foundation/state/desktopSlice";
import { loadWindowCount } from "@/foundation/storage/display";
import type { Feature } from "@/services/Feature";

let startedSession: number | undefined;

/**
 * The screen can be opened twice in a session, for example after a skipped update. The features' start work must not be
 * repeated then: for example, it would mark messages that are being sent as failed.
 */
export function startMainScreen(features: readonly Feature[]): void {
  appStore.dispatch(setFolderId(ChannelId.CHANNEL_DEFAULT));
  appStore.dispatch(setWindowCount(loadWindowCount()));

  if (startedSession === getSessionNumber()) return;
  startedSession = getSessionNumber();
  for (const feature of features) feature.start?.();
}
