/**
 * All `npm start`s of one checkout share one local service. The first one runs it and tells its address to the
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

/** Answers nothing when no other start is running. */
export async function joinService() {
  const connection = connect(MEETING_POINT);
  try {
    const [url] = await once(connection, "data");
    connection.on("error", () => console.error("The local service has ended."));
    return { url: String(url), leave: async () => void connection.destroy() };
  } catch {
    return undefined;
  }
}

export async function hostService() {
  const { startService } = await importTypeScript("local/service/startService.ts");
  const service = await startService();
  const guests = createServer((guest) =>
    guest
      .on("error", () => guest.destroy())
      .resume()
      .write(service.url),
  );
  // A start that was killed leaves its socket file behind.
  if (process.platform !== "win32") rmSync(MEETING_POINT, { force: true });
  await once(guests.listen(MEETING_POINT), "listening");

  console.log(`The local service runs at ${service.url}. Sign in with one of these numbers and passwords:`);
  for (const { name, dialCode, nationalNumber, password, pin } of service.accounts) {
    console.log(`  ${dialCode} ${nationalNumber}  ${password}  ${name}${pin ? `, PIN ${pin}` : ""}`);
  }
  return {
    url: service.url,
    async leave() {
      await once(guests.close(), "close");
      await service.close();
    },
  };
}
