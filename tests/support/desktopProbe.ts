/**
 * The main process under test starts with this module, on Electron as on the stand-in. It reports what a desktop would
 * show, plays the user where no page is concerned, and then runs the app.
 */
import { mkdirSync } from "node:fs";
import { join } from "node:path";
import { readAsMarkup } from "@local/host/readAsMarkup";
import { app, BrowserWindow, dialog, Notification, shell } from "electron";
import { Channel } from "@/bridge/Channel";
import type { DesktopCommand, DesktopReport } from "./desktopMessages";

/**
 * Drops the message once the channel to the test is closed, as sending on it would then raise an
 * error.
 */
function report(message: DesktopReport): void {
  if (process.connected) process.send?.(message);
}

/**
 * An entry's index is its id in reports and commands. Nothing is removed, so ids stay valid after
 * a notification closes.
 */
const notifications: Notification[] = [];
let chosenFolder: string | undefined;

// Changed on the prototype, so that it also holds for notifications which the app creates later.
Object.assign(Notification.prototype, {
  show(this: Notification) {
    const { title } = this;
    const body = process.platform === "linux" ? readAsMarkup(this.body) : this.body;
    // `push` returns the new length: the first notification makes it 1 and gets id 0.
    report({ kind: "notification", id: notifications.push(this) - 1, title, body });
  },
  close(this: Notification) {
    report({ kind: "closed-notification", id: notifications.indexOf(this) });
  },
});
Object.assign(shell, {
  openExternal: async (address: string) => report({ kind: "link", address }),
  async openPath(path: string) {
    report({ kind: "path", path });
    return "";
  },
});
Object.assign(dialog, {
  async showOpenDialog(_window: BrowserWindow, { title }: { title: string }) {
    report({ kind: "dialog", title });
    // The choice is not used up: it answers each later dialog until another "choose-folder"
    // replaces it.
    return { canceled: chosenFolder === undefined, filePaths: chosenFolder === undefined ? [] : [chosenFolder] };
  },
  async showMessageBox(_window: BrowserWindow, { message }: { message: string }) {
    report({ kind: "dialog", title: message });
    // Presses the first button, whose index is 0.
    return { response: 0 };
  },
  showErrorBox: (title: string) => report({ kind: "dialog", title }),
});

/** Asks every window, as Windows does. */
function announceSessionEnd(): void {
  let isHeldBack = false;
  const preventDefault = () => {
    isHeldBack = true;
  };
  // `emit` calls the listeners synchronously, so the flag is settled when it is reported. One
  // window that objects is enough.
  for (const window of BrowserWindow.getAllWindows()) window.emit("query-session-end", { preventDefault });
  report({ kind: "session-end", isHeldBack });
}

function execute(command: DesktopCommand): void {
  // Electron returns them in any order. The oldest one is the main window.
  const windows = BrowserWindow.getAllWindows().sort((one, other) => one.id - other.id);
  switch (command.kind) {
    case "click-notification":
      notifications[command.id]?.emit("click");
      break;
    case "choose-folder":
      chosenFolder = command.folder;
      break;
    case "move-window":
      // The present bounds are spread first, which keeps the width and height.
      windows[0]?.setBounds({ ...windows[0].getBounds(), x: command.x, y: command.y });
      break;
    case "maximize-window":
      if (command.isMaximized) windows[0]?.maximize();
      else windows[0]?.unmaximize();
      break;
    case "crash-pages":
      for (const { webContents } of windows) webContents.forcefullyCrashRenderer();
      break;
    case "report-download":
      windows[0]?.webContents.send(Channel.DOWNLOAD_PROGRESS, command.fraction);
      break;
    case "end-session":
      announceSessionEnd();
      break;
    default:
      // Fails type checking when a command kind has no case.
      command satisfies never;
  }
}

process.on("message", (command: DesktopCommand) => {
  execute(command);
  // Sent after `execute` has returned, so a "session-end" report arrives before its "done".
  report({ kind: "done" });
});
// Without this, the app would outlive a test that has gone away.
process.on("disconnect", () => app.quit());

// Electron heeds no variable for these on Windows and macOS.
const folder = process.env.QUILLET_TEST_FOLDER ?? "";
mkdirSync(join(folder, "Quillet"), { recursive: true });
// Set before the app is imported, so that its code finds these folders from the start.
app.setPath("userData", join(folder, "Quillet"));
app.setPath("downloads", join(folder, "downloads"));

const main = "./dist/shell/main.js";
// A static import would be evaluated before the replacements above.
await import(/* @vite-ignore */ main);
