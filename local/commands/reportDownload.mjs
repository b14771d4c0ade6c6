/**
 * Loaded ahead of Electron's own installer, which knows the mirrors, the cache and the checksums, but has no time limit
 * and shows nothing for half a minute. This tells the parent process how its download goes: see `fetchElectron.ts`.
 */
import { subscribe } from "node:diagnostics_channel";

const { fetch } = globalThis;

// This event also comes for each redirect, which `fetch` does not report.
subscribe("undici:request:headers", () => process.send({ kind: "answered" }));

globalThis.fetch = async (...request) => {
  process.send({ kind: "asked" });
  try {
    const response = await fetch(...request);
    if (!response.ok) throw new Error(`${new URL(response.url).host} answered ${response.status}`);
    const total = Number(response.headers.get("content-length"));
    let received = 0;
    const counter = new TransformStream({
      transform(chunk, controller) {
        received += chunk.length;
        process.send({ kind: "moved", received, total });
        controller.enqueue(chunk);
      },
      flush: () => void process.send({ kind: "arrived" }),
    });
    return new Response(response.body.pipeThrough(counter), response);
  } catch (error) {
    // Without a connection, the error itself only says "fetch failed".
    throw error.cause ? new Error(`no connection to ${new URL(request[0]).host}`) : error;
  }
};
