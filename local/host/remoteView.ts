/** Windows that nobody sees on this machine's display: for tests, and for a person who looks by another browser. */
import { once } from "node:events";
import { readFileSync } from "node:fs";
import { type AddressInfo, createServer } from "node:net";
import { join } from "node:path";
import { hasDisplay } from "./findChromium";

/** Electron's own option, by which a test driver asks for any free port. */
const DRIVER_OPTION = "--remote-debugging-port=0";

async function findFreePort(): Promise<number> {
  const server = createServer().listen(0, "127.0.0.1");
  await once(server, "listening");
  const { port } = server.address() as AddressInfo;
  await once(server.close(), "close");
  return port;
}

/** The port for the remote view; 0 lets the browser choose one, and nothing means that the windows are seen here. */
export async function chooseViewPort(): Promise<number | undefined> {
  if (process.argv.includes(DRIVER_OPTION)) return 0;
  return hasDisplay() ? undefined : findFreePort();
}

/** Only this machine reaches the port, and of all web pages only those that the port itself serves. */
export const getViewOptions = (port: number): string[] => [
  "--headless",
  // For the old headless shell, which knows no app windows. Chromium itself ignores an address beside one.
  "data:text/html,",
  "--screen-info={1920x1200}",
  `--remote-debugging-port=${port}`,
  `--remote-allow-origins=http://127.0.0.1:${port}`,
];

/** Uses the view that the browser's developer tools have for remote pages. */
export function announceWindow(port: number, targetId: string): void {
  const address = `http://127.0.0.1:${port}/devtools/inspector.html?ws=127.0.0.1:${port}/devtools/page/${targetId}`;
  console.log(`A window has opened unseen. Any Chromium, Chrome or Edge shows it and takes mouse and keys at
  ${address}
Only this machine reaches that address. Whoever does sees everything and can do everything in the app.`);
}

/** Tells a test driver the port in Electron's words. */
export function announceDriverPort(profile: string): void {
  const port = Number.parseInt(readFileSync(join(profile, "DevToolsActivePort"), "utf8"), 10);
  console.error(`DevTools listening on ws://127.0.0.1:${port}/`);
}
