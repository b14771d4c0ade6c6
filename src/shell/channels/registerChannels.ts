/*
 * Connects the channels that a page can use with the functions of the shell, each with the form
 * that its argument must fit. Calls whose result or failure goes back to the page are registered
 * with answer, one-way messages with receive. The session keys and the updater live in the
 * closures of one registration, so later pages share them.
 */
import { app, screen } from "electron";
import { Channel } from "@/bridge/Channel";
import type { StartRecord } from "@/bridge/records";
import { copyImageFromUrl, forgetCopiedPicture } from "@/shell/clipboard/copyImageFromUrl";
import { pasteFiles } from "@/shell/clipboard/pasteFiles";
import { createProfileFolder } from "@/shell/files/createProfileFolder";
import { downloadFile, forgetDownloads } from "@/shell/files/downloadFile";
import { pickDownloadFolder } from "@/shell/files/downloadFolders";
import { savePicture } from "@/shell/files/savePicture";
import { getLocalServiceUrl } from "@/shell/getLocalServiceUrl";
import { hasOwnPublisher } from "@/shell/installer/hasOwnPublisher";
import { Updater } from "@/shell/installer/Updater";
import { loadSessionKeys } from "@/shell/loadSessionKeys";
import { bounceFor } from "@/shell/notifications/bounceFor";
import { closeNotifications, showNotification } from "@/shell/notifications/showNotification";
import { openLink } from "@/shell/openLink";
import { noteLocalService } from "@/shell/profile";
import { createStickyPlannerWindow } from "@/shell/windows/createStickyPlannerWindow";
import { getMainWindow, presentInMainWindow, resizeWindow, setMinimumWidth } from "@/shell/windows/mainWindow";
import { finishClosing, prolongClosing } from "@/shell/windows/waitForPageAtClose";
import * as forms from "./argumentForms";
import { answer, receive } from "./guardedChannels";

/** Lets a test of the whole app see a time-out without waiting for it. An installed application takes none. */
const getShortenedTimeouts = (): Record<string, number> | undefined =>
  app.isPackaged || !process.env.QUILLET_TIMEOUTS ? undefined : JSON.parse(process.env.QUILLET_TIMEOUTS);

function registerApplicationChannels(): void {
  // Loaded at the first page's request: the system may ask for a password, which then lies over a drawn page.
  let sessionKeys: ReturnType<typeof loadSessionKeys> | undefined;
  // Keeps what the first call returned, before it is awaited, so two requests that overlap share
  // one load.
  const getSessionKeys = () => {
    sessionKeys ??= loadSessionKeys();
    return sessionKeys;
  };
  // The other fields are worked out only after the keys have arrived; if loading them fails,
  // noteLocalService is not called and the page's promise rejects. The keys are spread first, so a
  // later field of the same name would win.
  answer(
    Channel.GET_START_RECORD,
    forms.nothing,
    async (): Promise<StartRecord> => ({
      ...(await getSessionKeys()),
      version: app.getVersion(),
      localServiceUrl: getLocalServiceUrl(),
      isOfFormerService: noteLocalService(),
      shortenedTimeouts: getShortenedTimeouts(),
    }),
  );
  answer(Channel.GET_APP_VERSION, forms.nothing, () => app.getVersion());
  // A function that is passed by name also gets the sender's window as its second argument. Mind
  // this before giving one of them an optional second parameter.
  answer(Channel.OPEN_LINK, forms.text, openLink);
  // Type and data wait in the click callback and reach the main window only if the user clicks.
  receive(Channel.SHOW_NOTIFICATION, forms.desktopNotification, ({ title, body, type, data }) => {
    bounceFor();
    showNotification(title, body, () => presentInMainWindow(Channel.NOTIFICATION_CLICKED, type, data));
  });
  // The removal of the picture is only queued behind copies whose turn has come, so this handler
  // returns before the folder is gone.
  receive(Channel.FORGET_USER, forms.nothing, () => {
    closeNotifications();
    forgetCopiedPicture();
    forgetDownloads();
  });

  const updater = new Updater({
    system: process.platform,
    isTrusted: hasOwnPublisher,
    // The window is looked up at each step, so progress goes to the one that exists then, and is
    // dropped when there is none.
    onProgress: (fraction) => getMainWindow()?.webContents.send(Channel.DOWNLOAD_PROGRESS, fraction),
  });
  app.on("before-quit", () => updater.stop());
  receive(Channel.CONFIRM_UPDATE_VERSION, forms.text, (installerUrl) => updater.update(installerUrl));
}

/**
 * Minimizing, full screen and closing act on the window that sent the message, and do nothing when
 * it has none. The resizable setting goes to the main window, whichever page asks.
 */
function registerWindowChannels(): void {
  receive(Channel.CREATE_STICKY_PLANNER_WINDOW, forms.stickyWindowParams, createStickyPlannerWindow);
  receive(Channel.FROM_STICKY, forms.stickyMessage, (message) =>
    presentInMainWindow(Channel.DATA_FROM_STICKY, message),
  );
  // The form rounds before the handler sees the width: 640.6 arrives as 641, while -1 is refused
  // and only logged.
  receive(Channel.RESIZE_WINDOW, forms.width, resizeWindow);
  receive(Channel.WINDOW_MINIMIZE, forms.nothing, (_nothing, sender) => sender?.minimize());
  receive(Channel.WINDOW_FULL, forms.nothing, (_nothing, sender) => sender?.setFullScreen(true));
  receive(Channel.WINDOW_COLLAPSE, forms.nothing, (_nothing, sender) => sender?.setFullScreen(false));
  receive(Channel.WINDOW_CLOSE, forms.nothing, (_nothing, sender) => sender?.close());
  receive(Channel.PROLONG_CLOSING, forms.nothing, (_nothing, sender) => sender && prolongClosing(sender));
  receive(Channel.CONFIRM_CLOSING, forms.nothing, (_nothing, sender) => sender && finishClosing(sender));
  answer(Channel.SET_RESIZEABLE, forms.flag, (isResizable) => getMainWindow()?.setResizable(isResizable));
  answer(Channel.SET_MIN_WIDTH, forms.width, setMinimumWidth);
  // Despite the channel's name this is the primary display's area without taskbar or dock, not the
  // size of a window.
  answer(Channel.GET_WINDOW_SIZE, forms.nothing, () => screen.getPrimaryDisplay().workAreaSize);
}

function registerFileChannels(): void {
  answer(Channel.CREATE_FOLDER, forms.text, createProfileFolder);
  answer(Channel.SELECT_DOWNLOAD_FOLDER, forms.text, pickDownloadFolder);
  receive(Channel.DOWNLOAD_FILE, forms.downloadRequest, downloadFile);
  answer(Channel.SAVE_PICTURE, forms.drawnPicture, savePicture);
  // A failed paste answers with an empty list, whereas a failed copy below rejects the page's
  // promise.
  answer(Channel.PASTE_FILES, forms.nothing, () => pasteFiles(process.platform));
  answer(Channel.COPY_IMAGE_FROM_URL, forms.text, (address) => copyImageFromUrl(address, process.platform));
}

/** Once per process: the handlers look the main window up each time, so they serve every later one too. */
export function registerChannels(): void {
  // A second run would throw at once, because ipcMain.handle refuses a channel that already has a
  // handler.
  registerApplicationChannels();
  registerWindowChannels();
  registerFileChannels();
}
