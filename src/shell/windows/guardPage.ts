import type { DownloadItem, Event, WebContents } from "electron";
import { isOwnPage } from "@/shell/applicationFiles";
import { openLink } from "@/shell/openLink";
import { watchPresses } from "./watchPresses";

/** For pasting, copying, a video's full screen, and a service in the user's own network. */
const USED_PERMISSIONS = [
  "clipboard-read",
  "clipboard-sanitized-write",
  "fullscreen",
  "local-network",
  "local-network-access",
  "loopback-network",
];

const isGranted = (permission: string, asker: { isMainFrame: boolean; requestingUrl?: string }): boolean =>
  USED_PERMISSIONS.includes(permission) && asker.isMainFrame && isOwnPage(asker.requestingUrl ?? "");

const pressWatches = new WeakMap<WebContents, () => boolean>();

// Our own page opens links and saves files through the bridge, so what comes to these two is a frame's.

function openPressedLink(contents: WebContents, address: string): void {
  if (pressWatches.get(contents)?.()) openLink(address);
}

/** It would raise the save dialog. A script that saves after a press may have lost the gesture on its way. */
function refuseUnaskedDownload(event: Event, item: DownloadItem, contents: WebContents): void {
  if (!item.hasUserGesture() && !pressWatches.get(contents)?.()) event.preventDefault();
}

/** Keeps a window on the interface page, and its frames from windows, other applications and the user's devices. */
export function guardPage(contents: WebContents): void {
  pressWatches.set(contents, watchPresses(contents));
  // A reload counts as a navigation, so the own address has to pass.
  contents.on("will-navigate", (navigation) => {
    if (!isOwnPage(navigation.url)) navigation.preventDefault();
  });
  contents.on("will-attach-webview", (event) => event.preventDefault());
  contents.setWindowOpenHandler(({ url }) => {
    openPressedLink(contents, url);
    return { action: "deny" };
  });

  // All windows share one session, which is to keep one of each. Without the last two everything is granted.
  contents.session.off("will-download", refuseUnaskedDownload).on("will-download", refuseUnaskedDownload);
  contents.session.setPermissionCheckHandler((_contents, permission, _origin, asker) => isGranted(permission, asker));
  contents.session.setPermissionRequestHandler((askingContents, permission, grant, asker) => {
    // A frame that moves to another application's scheme passes neither guard above.
    if ("externalURL" in asker && asker.externalURL) openPressedLink(askingContents, asker.externalURL);
    grant(isGranted(permission, asker));
  });
}
