import { mkdir, mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, chromium, type Page } from "playwright-core";
import type { Timeouts } from "@/services/timeouts";
import { HostProcess } from "./HostProcess";
import { waitFor } from "./waitFor";

export interface LaunchOptions {
  /** What `startService` answers. */
  service: { url: string };
  /** The folder of an earlier run; a new one when absent. */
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
  /** Holds everything that the app stores. */
  profile: string;
  /** An empty folder that stands for the user's downloads. */
  downloads: string;
  /** Waits for the window whose address has this query; "" is the main window. */
  findWindow(query: string): Promise<Page>;
  windows(): Page[];
  /** Those that the app has not taken back. */
  notifications(): ShownNotification[];
  /** The titles of the system dialogs that were shown. */
  dialogs(): string[];
  /** What the main process has written to its console. */
  output(): string;
  openedLinks(): string[];
  openedPaths(): string[];
  clickNotification(notification: ShownNotification): Promise<void>;
  /** What the user picks in the folder dialog from now on. Without a folder, as at first, they cancel. */
  answerFolderDialog(folder?: string): Promise<void>;
  /** Starts the program once more on the same profile and resolves with the exit code of that second process. */
  startAgain(): Promise<number | null>;
  /** Resolves with the exit code. */
  ended: Promise<number | null>;
  /** Ends the app in good order and keeps the profile. */
  quit(): Promise<void>;
  /** Ends the app as a crash does and keeps the profile. */
  kill(): Promise<void>;
  /** Quits unless the app has ended, and launches it anew on the same profile. */
  restart(): Promise<RunningApp>;
  /** Quits, also whatever was restarted from this app, and removes the profile. Every test ends with it. */
  close(): Promise<void>;
}

async function connect(host: HostProcess): Promise<BrowserContext> {
  const { port } = await host.waitForBrowser();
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

/** Starts the built app without a display and resolves when the main window's page has loaded. */
export async function launchApp({ service, profile: keptProfile, timeouts }: LaunchOptions): Promise<RunningApp> {
  const profile = keptProfile ?? (await mkdtemp(join(tmpdir(), "quillet-profile-")));
  const downloads = join(profile, "downloads");
  await mkdir(downloads, { recursive: true });
  const host = new HostProcess(profile, service.url, timeouts);
  let successor: RunningApp | undefined;

  try {
    const context = await connect(host);
    return {
      page: await findWindow(context, ""),
      context,
      profile,
      downloads,
      findWindow: (query) => findWindow(context, query),
      windows: () => context.pages(),
      notifications: () =>
        host
          .reported("notification")
          .filter(({ id }) => !host.reported("closed-notification").some((closed) => closed.id === id))
          .map(({ id, title, body }) => ({ id, title, body })),
      dialogs: () => host.reported("dialog").map(({ title }) => title),
      output: () => host.output,
      openedLinks: () => host.reported("link").map(({ address }) => address),
      openedPaths: () => host.reported("path").map(({ path }) => path),
      clickNotification: ({ id }) => host.command({ kind: "click-notification", id }),
      answerFolderDialog: (folder) => host.command({ kind: "choose-folder", folder }),
      startAgain: () => new HostProcess(profile, service.url).ended,
      ended: host.ended,
      quit: () => host.quit(),
      kill: () => host.kill(),
      async restart() {
        await host.quit();
        successor = await launchApp({ service, profile, timeouts });
        return successor;
      },
      async close() {
        await Promise.all([host.quit(), successor?.close()]);
        await rm(profile, { recursive: true, force: true, maxRetries: 5 });
      },
    };
  } catch (error) {
    await host.quit();
    throw error;
  }
}
