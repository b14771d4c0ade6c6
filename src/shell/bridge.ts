/** Runs in every window before the page, out of the page's reach, and publishes `desktopBridge`. */
import { contextBridge, ipcRenderer } from "electron";
import { Channel } from "@/bridge/Channel";
import type { DesktopBridge } from "@/bridge/DesktopBridge";

/** Electron's event is not passed on: its `sender` would give the page the whole of `ipcRenderer`. */
function listen<Values extends unknown[]>(channel: Channel, callback: (...values: Values) => void): void {
  // Listeners add up and are not removed here, so a callback that is registered twice is called
  // twice. A message that arrives before the registration is not kept for it.
  ipcRenderer.on(channel, (_event, ...values) => callback(...(values as Values)));
}

const confirmClosing = () => ipcRenderer.send(Channel.CONFIRM_CLOSING);

/** Until the page sets its own callback, it has nothing to store, and its window may close at once. */
let onClosing = confirmClosing;
// The arrow function looks up `onClosing` when the message arrives. Passing the variable itself
// would tie the channel to the first callback for good.
listen(Channel.WINDOW_CLOSING, () => onClosing());

/**
 * Methods with `invoke` return a promise of the main process's answer, while those with `send`
 * return at once and learn nothing of the outcome.
 */
const desktopBridge: DesktopBridge = {
  getStartRecord: () => ipcRenderer.invoke(Channel.GET_START_RECORD),
  getAppVersion: () => ipcRenderer.invoke(Channel.GET_APP_VERSION),
  sendNotification: (notification) => ipcRenderer.send(Channel.SHOW_NOTIFICATION, notification),
  // The channel that the page names is ignored, here and in the two methods for messages between
  // windows, so the page cannot choose what it listens or sends to.
  onClickNotification: (_channel, callback) => listen(Channel.NOTIFICATION_CLICKED, callback),
  openLink: (address) => ipcRenderer.invoke(Channel.OPEN_LINK, address),
  downloadFile: (request) => ipcRenderer.send(Channel.DOWNLOAD_FILE, request),
  savePicture: (picture) => ipcRenderer.invoke(Channel.SAVE_PICTURE, picture),
  resizeWindow: (width) => ipcRenderer.send(Channel.RESIZE_WINDOW, width),
  createFileFolder: (name) => ipcRenderer.invoke(Channel.CREATE_FOLDER, name),
  selectFolder: (title) => ipcRenderer.invoke(Channel.SELECT_DOWNLOAD_FOLDER, title),
  createStickyPlannerWindow: (params) => ipcRenderer.send(Channel.CREATE_STICKY_PLANNER_WINDOW, params),
  onWindowParameter: (callback) => listen(Channel.WINDOW_PARAMETER, callback),
  sendToMain: (_channel, message) => ipcRenderer.send(Channel.FROM_STICKY, message),
  onFromMain: (_channel, callback) => listen(Channel.DATA_FROM_STICKY, callback),
  setResizeable: (isResizable) => ipcRenderer.invoke(Channel.SET_RESIZEABLE, isResizable),
  setMinWidth: (width) => ipcRenderer.invoke(Channel.SET_MIN_WIDTH, width),
  minimizeWindow: () => ipcRenderer.send(Channel.WINDOW_MINIMIZE),
  fullWindow: () => ipcRenderer.send(Channel.WINDOW_FULL),
  windowCollapse: () => ipcRenderer.send(Channel.WINDOW_COLLAPSE),
  closeWindow: () => ipcRenderer.send(Channel.WINDOW_CLOSE),
  // Replaces the callback instead of adding one. From then on nothing confirms by itself, so the
  // page has to call `confirmClosing` when it is done.
  onClosing(callback) {
    onClosing = callback;
  },
  prolongClosing: () => ipcRenderer.send(Channel.PROLONG_CLOSING),
  confirmClosing,
  handleUpdateNewVersion: (installerUrl) => ipcRenderer.send(Channel.CONFIRM_UPDATE_VERSION, installerUrl),
  onDownloadProgressData: (callback) => listen(Channel.DOWNLOAD_PROGRESS, callback),
  pasteFiles: () => ipcRenderer.invoke(Channel.PASTE_FILES),
  getSizeWindow: () => ipcRenderer.invoke(Channel.GET_WINDOW_SIZE),
  copyImageFromUrl: (address) => ipcRenderer.invoke(Channel.COPY_IMAGE_FROM_URL, address),
  forgetUser: () => ipcRenderer.send(Channel.FORGET_USER),
};

// The page gets a copy with proxied functions, not this object. That is why `onClosing` sets a
// variable of this module: a property set by the page would not be seen here.
contextBridge.exposeInMainWorld("desktopBridge", desktopBridge);
