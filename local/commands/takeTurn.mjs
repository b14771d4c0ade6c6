/** A mutex between processes. It is a local socket, which the system closes however its owner ends. */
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

/** Resolves, once nobody else has the turn, with the function that passes it on. */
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
  // Closing removes the socket file, which a command that gives up would leave behind.
  process.on("exit", () => server.close());
  return () => {
    server.close();
    for (const waiter of waiting) waiter.destroy();
  };
}
