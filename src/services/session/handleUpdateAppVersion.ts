/*
 * Stores the app version announced over the socket, and opens the update dialog if that version is
 * newer than the running build and not skipped.
 */
import { getAppBuildNumber } from "@/foundation/clientIdentity";
import { getSkipVersion, setAppLastVersion } from "@/foundation/storage/versions";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { SocketEventName } from "@/services/socket/SocketEventName";
import type { SocketEventPayloads } from "@/services/socket/SocketEventPayloads";

export function handleUpdateAppVersion(notice: SocketEventPayloads[SocketEventName.UPDATE_APP_VERSION]): void {
  // A missing or non-numeric version becomes 0 instead of NaN.
  const version = Number(notice.version) || 0;
  setAppLastVersion(version);
  // A skip covers one version only: after skipping 120, the user is still asked about 121, or
  // about 120 once it is required.
  const isSkipped = Number(getSkipVersion()) === version && !notice.required_update;
  if (version > getAppBuildNumber() && !isSkipped) {
    modalManager.open(ModalName.UPDATE_APP_VERSION_MODAL, { version, message: notice.message });
  }
}
