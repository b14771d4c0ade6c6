import type {
  CopiedImageResult,
  DesktopNotification,
  DownloadRequest,
  DrawnPicture,
  PastedFile,
  StartRecord,
  StickyMessage,
  StickyWindowParams,
  WorkAreaSize,
} from "./records";

/**
 * A page's only way to the operating system.
 * A listener stays for the life of the page: register each one once.
 */
export interface DesktopBridge {
  getStartRecord(): Promise<StartRecord>;
  getAppVersion(): Promise<string>;
  sendNotification(notification: DesktopNotification): void;
  onClickNotification(channel: "on_click_notification", callback: (type: string, data: unknown) => void): void;
  /** Opens web, mail and telephone addresses; resolves without a word for any other. */
  openLink(address: string): Promise<void>;
  downloadFile(request: DownloadRequest): void;
  /** Resolves when it lies in the user's downloads, beside any earlier file of its name. */
  savePicture(picture: DrawnPicture): Promise<void>;
  /** Sizes this window to `width` by 960, as far as its screen has room. */
  resizeWindow(width: number): void;
  /** Answers the full path of a folder inside the profile, made when missing. */
  createFileFolder(name: string): Promise<string>;
  /** Answers nothing when the user cancels. */
  selectFolder(title: string): Promise<string | undefined>;
  createStickyPlannerWindow(params: StickyWindowParams): void;
  onWindowParameter(callback: (params: StickyWindowParams) => void): void;
  sendToMain(channel: "from-sticky", message: StickyMessage): void;
  onFromMain(channel: "data-from-sticky", callback: (message: StickyMessage) => void): void;
  /** Acts on the main window, whichever window asks; so does `setMinWidth`. */
  setResizeable(isResizable: boolean): Promise<void>;
  setMinWidth(width: number): Promise<void>;
  minimizeWindow(): void;
  fullWindow(): void;
  windowCollapse(): void;
  closeWindow(): void;
  /** This window is about to close, also at a quit. It waits for `confirmClosing`, two seconds at most. */
  onClosing(callback: () => void): void;
  confirmClosing(): void;
  /** Downloads the installer, then quits and opens it. On Linux the address opens in the browser instead. */
  handleUpdateNewVersion(installerUrl: string): void;
  /** A fraction from 0 to 1, or `DOWNLOAD_FAILED`. */
  onDownloadProgressData(callback: (fraction: number) => void): void;
  pasteFiles(): Promise<PastedFile[]>;
  getSizeWindow(): Promise<WorkAreaSize>;
  copyImageFromUrl(address: string): Promise<CopiedImageResult>;
  /** Takes back the notifications that were shown, and deletes the picture that was copied. */
  forgetUser(): void;
}

declare global {
  interface Window {
    desktopBridge: DesktopBridge;
  }
}
