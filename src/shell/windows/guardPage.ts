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

// Our own page opens links and saves files through the bridge, so the next two only see requests of embedded frames.

function openPressedLink(contents: WebContents, address: string): void {
  if (pressWatches.get(contents)?.()) openLink(address);
}

/**
 * Refuses a download that the user did not start, since it would open the save dialog. Electron may miss the gesture
 * when a script starts the download some time after the press, so our own record of presses counts as well.
 */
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

  // All windows share one session, so each handler replaces its former one. By default, Electron grants everything.
  contents.session.off("will-download", refuseUnaskedDownload).on("will-download", refuseUnaskedDownload);
  contents.session.setPermissionCheckHandler((_contents, permission, _origin, asker) => isGranted(permission, asker));
  contents.session.setPermissionRequestHandler((askingContents, permission, grant, asker) => {
    // A frame that opens another application's address causes neither "will-navigate" nor the window-open handler.
    if ("externalURL" in asker && asker.externalURL) openPressedLink(askingContents, asker.externalURL);
    grant(isGranted(permission, asker));
  });
}
