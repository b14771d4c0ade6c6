/** The small services of the operating system that the main process asks for. */
import { spawn } from "node:child_process";
import { app } from "./app";
import { isUnderTest, onCommand, report } from "./testChannel";

const OPENERS: Partial<Record<NodeJS.Platform, string>> = { darwin: "open", win32: "explorer" };

function openWithSystem(target: string): void {
  spawn(OPENERS[process.platform] ?? "xdg-open", [target], { detached: true, stdio: "ignore" })
    .on("error", () => console.log(`[open] ${target}`))
    .unref();
}

export const shell = {
  async openExternal(address: string): Promise<void> {
    if (isUnderTest) report({ kind: "link", address });
    else openWithSystem(address);
  },
  async openPath(path: string): Promise<string> {
    if (isUnderTest) report({ kind: "path", path });
    else openWithSystem(path);
    return "";
  },
};

let folderOfTest: string | undefined;
onCommand("choose-folder", ({ folder }) => {
  folderOfTest = folder;
});

export const dialog = {
  /** There is no chooser to show: outside tests the answer is the downloads folder. */
  async showOpenDialog(_window: object, { title }: { title: string; properties: "openDirectory"[] }) {
    report({ kind: "dialog", title });
    const folder = isUnderTest ? folderOfTest : app.getPath("downloads");
    return { canceled: folder === undefined, filePaths: folder === undefined ? [] : [folder] };
  },
  /** Answers at once, as if the user had pressed its only button. */
  async showMessageBox(_window: object, { message }: { type: "error"; title: string; message: string }) {
    report({ kind: "dialog", title: message });
    console.error(`[dialog] ${message}`);
    return { response: 0 };
  },
  showErrorBox(title: string, content: string): void {
    report({ kind: "dialog", title });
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
