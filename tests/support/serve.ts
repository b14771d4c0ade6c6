import { execFileSync } from "node:child_process";
import { once } from "node:events";
import { createServer, type RequestListener, type Server } from "node:http";
import { createServer as createSecureServer, globalAgent } from "node:https";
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

/** Runs a server for the length of the test and returns its origin. */
export const serve = (answer: RequestListener): Promise<string> => listen(createServer(answer), "http");

/** The same over HTTPS, with a certificate made for the occasion, which this process trusts until the test ends. */
export async function serveSecurely(answer: RequestListener): Promise<string> {
  const request = "req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -days 1 -keyout - -subj /CN=test";
  const options = [...request.split(" "), "-addext", "subjectAltName=IP:127.0.0.1"];
  const keyAndCertificate = execFileSync("openssl", options, { encoding: "utf8", stdio: "pipe" });
  const certificate = keyAndCertificate.slice(keyAndCertificate.indexOf("-----BEGIN CERTIFICATE"));
  const server = createSecureServer({ key: keyAndCertificate, cert: certificate }, answer);
  globalAgent.options.ca = certificate;
  onTestFinished(() => {
    globalAgent.options.ca = undefined;
  });
  return listen(server, "https");
}
