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

const NAME = `quillet-${createHash("sha256").update(ROOT).digest("hex").slice(0, 12)}`;
const MEETING_POINT = process.platform === "win32" ? `\\\\.\\pipe\\${NAME}` : join(tmpdir(), `${NAME}.sock`);

/** Answers nothing when nobody runs the service. `hasRunningApp` tells of the others, not of the caller. */
export async function joinService({ opensApp }) {
  const connection = connect(MEETING_POINT);
  try {
    const [greeting] = await once(connection, "data");
    connection.on("error", () => console.error("The local service has ended."));
    if (opensApp) connection.write("app");
    return { ...JSON.parse(greeting), leave: async () => void connection.destroy() };
  } catch {
    return undefined;
  }
}

export async function hostService({ opensApp }) {
  const { startService } = await importTypeScript("local/service/startService.ts");
  const { url, accounts, community, close } = await startService();
  const guestsWithApp = new Set();
  const guests = createServer((guest) =>
    guest
      .on("error", () => guest.destroy())
      .on("data", () => guestsWithApp.add(guest))
      .on("close", () => guestsWithApp.delete(guest))
      .write(JSON.stringify({ url, accounts, community, hasRunningApp: opensApp || guestsWithApp.size > 0 })),
  );
  // A start that was killed leaves its socket file behind.
  if (process.platform !== "win32") rmSync(MEETING_POINT, { force: true });
  await once(guests.listen(MEETING_POINT), "listening");

  return {
    url,
    accounts,
    community,
    async leave() {
      await once(guests.close(), "close");
      await close();
    },
  };
}

export function printAccounts({ url, accounts, community }) {
  console.log(`The local service runs at ${url}. Sign in with one of these numbers and passwords:`);
  for (const { name, dialCode, nationalNumber, password, pin } of accounts) {
    console.log(`  ${dialCode} ${nationalNumber}  ${password}  ${name}${pin ? `, PIN ${pin}` : ""}`);
  }
  console.log(`The community "${community.name}" has the entrance password ${community.password}`);
}
