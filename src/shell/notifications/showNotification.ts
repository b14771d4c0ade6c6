import { Notification } from "electron";
import { ICON } from "@/shell/applicationFiles";

/**
 * A notification that nothing refers to is collected, and its click is lost with it. "close" does not end it: Windows
 * says so when it moves one into its notification centre. So the newest are held.
 */
const held: Notification[] = [];
const MOST_HELD = 100;

export function showNotification(title: string, body: string, onClick?: () => void): void {
  const notification = new Notification({ title, body, icon: ICON });
  if (held.push(notification) > MOST_HELD) held.shift();
  notification.on("failed", (_event, reason) => console.error(`[shell] A notification was not shown: ${reason}`));
  notification.on("click", () => onClick?.());
  notification.show();
}

/** The system's notification centre would show their texts to whoever comes next. */
export function closeNotifications(): void {
  for (const notification of held.splice(0)) notification.close();
}
