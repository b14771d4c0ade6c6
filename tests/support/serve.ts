import { once } from "node:events";
import { readFileSync } from "node:fs";
import { createServer, type RequestListener, type Server } from "node:http";
import { createServer as createSecureServer, globalAgent } from "node:https";
import { join } from "node:path";
import { onTestFinished } from "vitest";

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

/** The same over HTTPS, with the test certificate, which only this process trusts until the test ends. */
export async function serveSecurely(answer: RequestListener): Promise<string> {
  const keyAndCertificate = readFileSync(join(import.meta.dirname, "testCertificate.pem"), "utf8");
  const certificate = keyAndCertificate.slice(keyAndCertificate.indexOf("-----BEGIN CERTIFICATE"));
  const server = createSecureServer({ key: keyAndCertificate, cert: certificate }, answer);
  globalAgent.options.ca = certificate;
  onTestFinished(() => {
    globalAgent.options.ca = undefined;
  });
  return listen(server, "https");
}
