import { once } from "node:events";
import { createServer, type RequestListener, type Server } from "node:http";
import { createServer as createSecureServer, globalAgent } from "node:https";
import { join } from "node:path";
import { getCertificate } from "@vitejs/plugin-basic-ssl";
import { onTestFinished } from "vitest";

const CERTIFICATES = join(import.meta.dirname, "../../node_modules/.vite/certificates");

async function listen(server: Server, scheme: string): Promise<string> {
  await once(server.listen(0, "127.0.0.1"), "listening");
  onTestFinished(() => {
    server.close();
    server.closeAllConnections();
  });
  const address = server.address();
  if (typeof address !== "object" || !address) throw new Error("The server has no port");
  return `${scheme}://127.0.0.1:${address.port}`;
}

/** Runs a server until the test ends, and returns its origin. */
export const serve = (answer: RequestListener): Promise<string> => listen(createServer(answer), "http");

/** The same over HTTPS, with a certificate of this machine, which only this process trusts until the test ends. */
export async function serveSecurely(answer: RequestListener): Promise<string> {
  // One text with the key and the certificate.
  const identity = await getCertificate(CERTIFICATES);
  const server = createSecureServer({ key: identity, cert: identity }, answer);
  globalAgent.options.ca = identity;
  onTestFinished(() => {
    globalAgent.options.ca = undefined;
  });
  return listen(server, "https");
}
