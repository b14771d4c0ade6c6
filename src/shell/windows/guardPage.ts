import type { WebContents } from "electron";
import { isOwnPage } from "@/shell/applicationFiles";
import { openLink } from "@/shell/openLink";

/** Keeps a window on the interface page, and keeps it and its frames from opening windows. */
export function guardPage(contents: WebContents): void {
  // A reload counts as a navigation, so the own address has to pass.
  contents.on("will-navigate", (navigation) => {
    if (!isOwnPage(navigation.url)) navigation.preventDefault();
  });
  contents.setWindowOpenHandler(({ url }) => {
    openLink(url);
    return { action: "deny" };
  });
}
