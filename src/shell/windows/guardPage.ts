import type { WebContents } from "electron";
import { isOwnPage } from "@/shell/applicationFiles";
import { openLink } from "@/shell/openLink";

/** Keeps a window on the interface page, and keeps it and its frames from opening windows or other applications. */
export function guardPage(contents: WebContents): void {
  // A reload counts as a navigation, so the own address has to pass.
  contents.on("will-navigate", (navigation) => {
    if (!isOwnPage(navigation.url)) navigation.preventDefault();
  });
  contents.setWindowOpenHandler(({ url }) => {
    openLink(url);
    return { action: "deny" };
  });
  // A frame that moves to another application's scheme passes neither guard, and without a handler all is granted.
  contents.session.setPermissionRequestHandler((_contents, permission, grant, details) => {
    if ("externalURL" in details && details.externalURL) openLink(details.externalURL);
    grant(permission !== "openExternal");
  });
}
