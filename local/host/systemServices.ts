/** The small services of the operating system that the main process asks for. */
import { spawn } from "node:child_process";
import { app } from "./app";

const OPENERS: Partial<Record<NodeJS.Platform, string>> = { darwin: "open", win32: "explorer" };

function openWithSystem(target: string): void {
  spawn(OPENERS[process.platform] ?? "xdg-open", [target], { detached: true, stdio: "ignore" })
    .on("error", () => console.log(`[open] ${target}`))
    .unref();
}

export const shell = {
  async openExternal(address: string): Promise<void> {
    openWithSystem(address);
  },
  async openPath(path: string): Promise<string> {
    openWithSystem(path);
    return "";
  },
};

export const dialog = {
  /** There is no chooser to show, so the answer is the downloads folder. */
  async showOpenDialog(_window: object, _options: { title: string; properties: "openDirectory"[] }) {
    return { canceled: false, filePaths: [app.getPath("downloads")] };
  },
  /** Answers at once, as if the user had pressed its only button. */
  async showMessageBox(_window: object, { message }: { type: "error"; title: string; message: string }) {
    console.error(`[dialog] ${message}`);
    return { response: 0 };
  },
  showErrorBox(title: string, content: string): void {
    console.error(`[${title}] ${content}`);
  },
};

const noEncryption = () => Promise.reject(new Error("Encryption is not available"));

/** Behaves like a desktop without a key ring. */
export const safeStorage = {
  isAsyncEncryptionAvailable: async (): Promise<boolean> => false,
  encryptStringAsync: (_text: string): Promise<Buffer> => noEncryption(),
  decryptStringAsync: (_sealed: Buffer): Promise<{ result: string; shouldReEncrypt: boolean }> => noEncryption(),
};

/** Knows only the display on which the browser started. */
export const screen = {
  getPrimaryDisplay() {
    const { workArea } = app.desktop;
    return { workArea, workAreaSize: { width: workArea.width, height: workArea.height } };
  },
  getDisplayMatching: (_bounds: object) => screen.getPrimaryDisplay(),
};

/** An app window of the browser has no menu. */
export const Menu = {
  buildFromTemplate: (items: { role: string }[]): object => items,
  setApplicationMenu(_menu: object | null): void {},
};
