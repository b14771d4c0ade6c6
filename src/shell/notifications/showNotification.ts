import { Notification } from "electron";
import { ICON } from "@/shell/applicationFiles";

/** A notification that nothing refers to is collected, and its click is lost with it. */
const shown = new Set<Notification>();

export function showNotification(title: string, body: string, onClick?: () => void): void {
  const notification = new Notification({ title, body, icon: ICON });
  const release = () => shown.delete(notification);
  shown.add(notification);
  notification.on("close", release);
  notification.on("failed", release);
  notification.on("click", () => {
    release();
    onClick?.();
  });
  notification.show();
}
