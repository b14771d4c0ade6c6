import { mkdir, mkdtemp, readdir, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { basename, dirname, join } from "node:path";
import { type BrowserContext, chromium, type Page } from "playwright-core";
import type { Timeouts } from "@/services/timeouts";
import { killBrowser } from "./killBrowser";
import { MainProcess } from "./MainProcess";
import { takeOwnScreen } from "./ownScreen";
import { waitFor } from "./waitFor";

export interface LaunchOptions {
  /** The result of `startService`. */
  service: { url: string };
  /** The profile folder of an earlier run; by default, a new one. */
  profile?: string;
  timeouts?: Partial<Timeouts>;
}

export interface ShownNotification {
  id: number;
  title: string;
  body: string;
}

export interface RunningApp {
  /** The main window as it was at the start. */
  page: Page;
  context: BrowserContext;
  /** The folder with everything that the app stores. */
  profile: string;
  /** A folder, empty at first, that is used as the user's downloads. */
  downloads: string;
  /** Waits for the window with this query in its address; "" is the main window. */
  findWindow(query: string): Promise<Page>;
  windows(): Page[];
  /** The shown notifications, without those that the app has removed. */
  notifications(): ShownNotification[];
  /** The titles of the system dialogs that were shown. */
  dialogs(): string[];
  /** What the main process has written to its console. */
  output(): string;
  openedLinks(): string[];
  openedPaths(): string[];
  clickNotification(notification: ShownNotification): Promise<void>;
  /** Sets the user's choice in folder dialogs. Without a folder, which is the default, they cancel. */
  answerFolderDialog(folder?: string): Promise<void>;
  /** Does what a user does with the main window's frame. */
  moveWindow(x: number, y: number): Promise<void>;
  maximizeWindow(isMaximized: boolean): Promise<void>;
  /** Ends the process of each window's page. `page` is of no use afterwards. */
  crashPages(): Promise<void>;
  /** Tells the main window how far an update's download is, which the shell does on Windows and macOS. */
  reportDownload(fraction: number): Promise<void>;
  /** Does what Windows does when it shuts down or logs off. */
  endSession(): Promise<void>;
  /** Starts the app again with the same profile, and resolves with the exit code of that second process. */
  startAgain(): Promise<number | null>;
  /** Resolves with the exit code. */
  ended: Promise<number | null>;
  /** Quits the app normally, and keeps the profile. */
  quit(): Promise<void>;
  /** Kills the app like a crash, and keeps the profile. */
  kill(): Promise<void>;
  /** Quits the app if it is still running, and launches it again with the same profile. */
  restart(): Promise<RunningApp>;
  /** Quits the app and everything restarted from it, and removes the profile. Every test must call it at the end. */
  close(): Promise<void>;
}

async function connect(main: MainProcess): Promise<BrowserContext> {
  const port = await main.waitForPort();
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true });
  const [context] = browser.contexts();
  if (!context) throw new Error("The browser shows no windows");
  context.setDefaultTimeout(20_000);
  return context;
}

async function findWindow(context: BrowserContext, query: string): Promise<Page> {
  const hasQuery = (page: Page) => page.url().startsWith("file:") && new URL(page.url()).search === query;
  const page = await waitFor(`the window "${query}"`, () => context.pages().find(hasQuery));
  await page.waitForLoadState();
  return page;
}

/** Kills the browser and all its processes. The main process then ends by itself, unless it is one of them. */
async function kill(context: BrowserContext, profile: string): Promise<void> {
  const files = await readdir(profile, { recursive: true });
  const socket = files.find((file) => basename(file) === "SingletonSocket") ?? "";
  const control = await context.browser()?.newBrowserCDPSession();
  const processes = await control?.send("SystemInfo.getProcessInfo");
  const processId = processes?.processInfo.find(({ type }) => type === "browser")?.id;
  if (!processId) throw new Error("The browser names no process");
  killBrowser(processId, join(profile, dirname(socket)));
}

/** Starts the built app, and resolves when the main window's page is loaded. */
export async function launchApp({ service, profile: keptProfile, timeouts }: LaunchOptions): Promise<RunningApp> {
  const profile = keptProfile ?? (await mkdtemp(join(tmpdir(), "quillet-profile-")));
  const downloads = join(profile, "downloads");
  await mkdir(downloads, { recursive: true });
  if (process.env.QUILLET_ELECTRON) await takeOwnScreen();
  const main = new MainProcess(profile, service.url, timeouts);
  let successor: RunningApp | undefined;

  try {
    const context = await connect(main);
    return {
      page: await findWindow(context, ""),
      context,
      profile,
      downloads,
      findWindow: (query) => findWindow(context, query),
      windows: () => context.pages(),
      notifications: () =>
        main
          .reported("notification")
          .filter(({ id }) => !main.reported("closed-notification").some((closed) => closed.id === id))
          .map(({ id, title, body }) => ({ id, title, body })),
      dialogs: () => main.reported("dialog").map(({ title }) => title),
      output: () => main.output,
      openedLinks: () => main.reported("link").map(({ address }) => address),
      openedPaths: () => main.reported("path").map(({ path }) => path),
      clickNotification: ({ id }) => main.command({ kind: "click-notification", id }),
      answerFolderDialog: (folder) => main.command({ kind: "choose-folder", folder }),
      moveWindow: (x, y) => main.command({ kind: "move-window", x, y }),
      maximizeWindow: (isMaximized) => main.command({ kind: "maximize-window", isMaximized }),
      crashPages: () => main.command({ kind: "crash-pages" }),
      reportDownload: (fraction) => main.command({ kind: "report-download", fraction }),
      async endSession() {
        await main.command({ kind: "end-session" });
        if (!main.reported("session-end").some(({ isHeldBack }) => isHeldBack)) await kill(context, profile);
      },
      startAgain: () => new MainProcess(profile, service.url).ended,
      ended: main.ended,
      quit: () => main.quit(),
      async kill() {
        await kill(context, profile);
        await main.ended;
      },
      async restart() {
        await main.quit();
        successor = await launchApp({ service, profile, timeouts });
        return successor;
      },
      async close() {
        await Promise.all([main.quit(), successor?.close()]);
        await rm(profile, { recursive: true, force: true, maxRetries: 5 });
      },
    };
  } catch (error) {
    await main.quit();
    throw error;
  }
}
