import { accessSync, constants, statSync } from "node:fs";
import { homedir } from "node:os";
import { delimiter, join, resolve } from "node:path";

/** Chrome comes first, because Ubuntu's Chromium is a snap, which cannot access most folders. */
const NAMES = [
  "google-chrome",
  "google-chrome-stable",
  "/snap/bin/chromium",
  "chromium",
  "chromium-browser",
  "microsoft-edge",
  "chrome.exe",
];

const MACOS_NAMES = ["Google Chrome", "Chromium", "Microsoft Edge"];
const WINDOWS_PATHS = [
  "Google/Chrome/Application/chrome.exe",
  "Chromium/Application/chrome.exe",
  "Microsoft/Edge/Application/msedge.exe",
];

/** On macOS and Windows a browser is not on the search path, and may be installed for one user alone. */
function listUsualPlaces(): string[] {
  const macosFolders = ["/Applications", join(homedir(), "Applications")];
  const windowsFolders = ["PROGRAMFILES", "PROGRAMFILES(X86)", "LOCALAPPDATA"].flatMap((key) => process.env[key] ?? []);
  return [
    ...MACOS_NAMES.flatMap((name) => macosFolders.map((folder) => join(folder, `${name}.app/Contents/MacOS`, name))),
    ...WINDOWS_PATHS.flatMap((path) => windowsFolders.map((folder) => join(folder, path))),
  ];
}

/** An absolute path is returned as it is. */
const onSearchPath = (name: string): string[] =>
  (process.env.PATH ?? "").split(delimiter).map((folder) => resolve(folder, name));

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return statSync(path).isFile();
  } catch {
    return false;
  }
}

/** Returns the path of the installed browser, or throws an error that says how to get one. */
export function findChromium(): string {
  const chosen = process.env.CHROMIUM;
  const candidates = chosen
    ? [resolve(chosen), ...onSearchPath(chosen)]
    : [...NAMES.flatMap(onSearchPath), ...listUsualPlaces()];
  const program = candidates.find(isProgram);
  if (program) return program;
  throw new Error(
    chosen
      ? `CHROMIUM is set to "${chosen}", which is no program: set it to the browser's path, or unset it.`
      : 'No Chromium, Chrome or Edge was found: install one (on Debian "apt-get install chromium") or set CHROMIUM to its path.',
  );
}

/** Only Linux runs without a screen: in a container, or on a machine that is reached by a terminal. */
export const hasDisplay = (): boolean =>
  process.platform !== "linux" || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);

/** Chromium and Electron refuse to run as root with their sandbox. For everybody else it stays on. */
export const canUseSandbox = (): boolean => process.getuid?.() !== 0;
