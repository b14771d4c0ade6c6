/**
 * All starts and galleries of one checkout share one local service. The first one runs it and tells its address to the
 * others over a local socket; each of them stays connected while it runs, and the service ends after the last.
 */
import { createHash } from "node:crypto";
import { once } from "node:events";
import { rmSync } from "node:fs";
import { connect, createServer } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { importTypeScript, ROOT } from "./project.mjs";
import { takeTurn } from "./takeTurn.mjs";

const NAME = `quillet-${createHash("sha256").update(ROOT).digest("hex").slice(0, 12)}`;
const socketPathOf = (name) => (process.platform === "win32" ? `\\\\.\\pipe\\${name}` : join(tmpdir(), `${name}.sock`));
const MEETING_POINT = socketPathOf(NAME);
const HOST = "host";

/** Two starts at once would install and build into the same folders, and each would start a service of its own. */
export const takeTurnToPrepare = () => takeTurn(socketPathOf(`${NAME}-turn`));

/** Returns nothing when no service is running. `hasRunningApp` says whether another terminal has the app open. */
export async function joinService({ opensApp }) {
  const connection = connect(MEETING_POINT);
  try {
    const [greeting] = await once(connection, "data");
    const tellOfEnd = () => console.error("The local service has ended with the terminal that ran it: start again.");
    connection.on("end", tellOfEnd).on("error", tellOfEnd);
    if (opensApp) connection.write("app");
    return { ...JSON.parse(greeting), leave: async () => void connection.destroy() };
  } catch {
    return undefined;
  }
}

export async function hostService({ opensApp }) {
  const { startService } = await importTypeScript("local/service/startService.ts");
  const { url, accounts, community, close } = await startService();
  const withApp = new Set(opensApp ? [HOST] : []);
  const connected = new Set();
  const guests = createServer((guest) => {
    connected.add(guest);
    guest
      .on("error", () => guest.destroy())
      .on("data", () => withApp.add(guest))
      .on("close", () => {
        withApp.delete(guest);
        connected.delete(guest);
        guests.emit("left");
      })
      .write(JSON.stringify({ url, accounts, community, hasRunningApp: withApp.size > 0 }));
  });
  // A start that was killed leaves its socket file behind.
  if (process.platform !== "win32") rmSync(MEETING_POINT, { force: true });
  await once(guests.listen(MEETING_POINT), "listening");

  return {
    url,
    accounts,
    community,
    async leave() {
      withApp.delete(HOST);
      if (connected.size > 0) console.log("The local service runs on here until the other terminals are done with it.");
      // New starts can still join while it waits; otherwise they would start a second service beside this one.
      while (connected.size > 0) await once(guests, "left");
      await once(guests.close(), "close");
      await close();
    },
  };
}

export function printAccounts({ url, accounts, community }) {
  console.log(`The local service runs at ${url}. To sign in, choose the country, then type number and password:`);
  const printRow = (country, number, password, person) =>
    console.log(`  ${country.padEnd(15)}${number.padEnd(12)}${password.padEnd(14)}${person}`);
  printRow("country", "number", "password", "person");
  for (const { name, countryName, dialCode, nationalNumber, password, pin } of accounts) {
    printRow(`${countryName} (${dialCode})`, nationalNumber, password, pin ? `${name}, PIN ${pin}` : name);
  }
  console.log(`The community "${community.name}" has the entrance password ${community.password}`);
}
