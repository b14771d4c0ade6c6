/** Lets a browser show the windows of an unseen one, by the view that its developer tools have for remote pages. */
import { once } from "node:events";
import { type AddressInfo, createServer } from "node:net";

export async function findFreePort(): Promise<number> {
  const server = createServer().listen(0, "127.0.0.1");
  await once(server, "listening");
  const { port } = server.address() as AddressInfo;
  await once(server.close(), "close");
  return port;
}

/** Only this machine reaches the port, and of all pages only those that the port itself serves. */
export const viewOptions = (port: number): string[] => [
  `--remote-debugging-port=${port}`,
  `--remote-allow-origins=http://127.0.0.1:${port}`,
];

export function announceView(port: number, targetId: string): void {
  const address = `http://127.0.0.1:${port}/devtools/inspector.html?ws=127.0.0.1:${port}/devtools/page/${targetId}`;
  console.log(`A window has opened unseen. Any Chromium, Chrome or Edge shows it and takes mouse and keys at
  ${address}
Only this machine reaches that address. Whoever does sees everything and can do everything in the app.`);
}
