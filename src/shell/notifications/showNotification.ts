import { Notification } from "electron";
import { ICON } from "@/shell/applicationFiles";

/**
 * Keeps the newest notifications from being garbage-collected, since their clicks would be lost. "close" does not mean
 * that one is gone: Windows also sends it when it moves a notification into its notification centre.
 */
const held: Notification[] = [];
const MOST_HELD = 100;

/** Linux desktops read the text as markup: a "<" would cut it off, and a sender could set links. */
const toBody = (text: string): string =>
  process.platform === "linux" ? text.replaceAll("&", "&amp;").replaceAll("<", "&lt;") : text;

export function showNotification(title: string, body: string, onClick?: () => void): void {
  const notification = new Notification({ title, body: toBody(body), icon: ICON });
  if (held.push(notification) > MOST_HELD) held.shift();
  notification.on("failed", (_event, reason) => console.error(`[shell] A notification was not shown: ${reason}`));
  notification.on("click", () => onClick?.());
  notification.show();
}

/** For a sign-out: the system's notification centre would show the texts to whoever uses the computer next. */
export function closeNotifications(): void {
  for (const notification of held.splice(0)) notification.close();
}
