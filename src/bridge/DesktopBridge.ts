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
  /** Opens web, mail and telephone addresses, and ignores any other. */
  openLink(address: string): Promise<void>;
  downloadFile(request: DownloadRequest): void;
  /** Resolves once the picture is in the user's downloads folder. A file of the same name is kept beside it. */
  savePicture(picture: DrawnPicture): Promise<void>;
  /** Sizes this window to `width` by 960, as far as its screen has room. */
  resizeWindow(width: number): void;
  /** Returns the full path of a folder inside the profile, and creates it when it is missing. */
  createFileFolder(name: string): Promise<string>;
  /** Returns nothing when the user cancels. */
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
  /** Called before this window closes, also at a quit. The window waits for `confirmClosing`, two seconds at most. */
  onClosing(callback: () => void): void;
  /** Says that the page is still storing: the two seconds begin again, for half a minute at most. */
  prolongClosing(): void;
  confirmClosing(): void;
  /** Downloads the installer, opens it and quits. On Linux the address opens in the browser instead. */
  handleUpdateNewVersion(installerUrl: string): void;
  /** A fraction from 0 to 1, or `DOWNLOAD_FAILED`. */
  onDownloadProgressData(callback: (fraction: number) => void): void;
  pasteFiles(): Promise<PastedFile[]>;
  getSizeWindow(): Promise<WorkAreaSize>;
  copyImageFromUrl(address: string): Promise<CopiedImageResult>;
  /** For a sign-out: removes the notifications that were shown, and deletes the picture that was copied. */
  forgetUser(): void;
}

declare global {
  interface Window {
    desktopBridge: DesktopBridge;
  }
}
