/** A mutex between processes: a local socket, which the system closes even when its owner crashes. */
import { once } from "node:events";
import { rmSync } from "node:fs";
import { connect, createServer } from "node:net";

async function waitForOwner(socketPath) {
  const owner = connect(socketPath).resume();
  owner.on("connect", () => console.log("Waiting for another start of this checkout…"));
  try {
    await once(owner, "close");
  } catch (error) {
    // An owner that was killed leaves its socket file behind.
    if (error.code === "ECONNREFUSED") rmSync(socketPath, { force: true });
    else if (!["ECONNRESET", "ENOENT", "EPIPE"].includes(error.code)) throw error;
  }
}

/** Waits until no other process holds the mutex, and resolves with the function that releases it. */
export async function takeTurn(socketPath) {
  const waiting = [];
  const server = createServer((waiter) => waiting.push(waiter.on("error", () => waiter.destroy())));
  try {
    await once(server.listen(socketPath), "listening");
  } catch (error) {
    if (error.code !== "EADDRINUSE") throw error;
    await waitForOwner(socketPath);
    return takeTurn(socketPath);
  }
  // Closing the server removes its socket file, also when the command gives up.
  process.on("exit", () => server.close());
  return () => {
    server.close();
    for (const waiter of waiting) waiter.destroy();
  };
}
