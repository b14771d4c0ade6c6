/** Electron's own `net.fetch` cannot stop at a redirect, so it cannot check where one leads. Node's client can. */
import { get as getPlain, type IncomingMessage } from "node:http";
import { get as getSecure, type RequestOptions } from "node:https";

const MOST_REDIRECTS = 5;

interface Rules {
  isRedirect(status: number): boolean;
  /** The one origin that may be asked without HTTPS. */
  plainOrigin?: string;
  options: RequestOptions;
}

interface FileAnswer {
  body: IncomingMessage;
  /** The last segment of the path that answered, as it stands; it may be empty. */
  name: string;
}

/** A server that falls silent would hold the download for good. */
const SILENCE_LIMIT_MILLISECONDS = 60_000;

function get(address: URL, options: RequestOptions): Promise<IncomingMessage> {
  return new Promise((resolve, reject) => {
    const request = (address.protocol === "https:" ? getSecure : getPlain)(address, options, resolve);
    request.on("error", reject);
    request.setTimeout(SILENCE_LIMIT_MILLISECONDS, () => request.destroy(new Error("The server fell silent")));
  });
}

/** Follows redirects to an answer with the status 200, and rejects on anything else. */
export async function requestFile(firstAddress: string, rules: Rules): Promise<FileAnswer> {
  let address = new URL(firstAddress);
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
    if (address.protocol !== "https:" && address.origin !== rules.plainOrigin) throw new Error("Not an HTTPS address");
    const body = await get(address, rules.options);
    const { statusCode = 0, headers } = body;
    if (statusCode === 200) return { body, name: address.pathname.split("/").at(-1) ?? "" };
    body.destroy();
    if (!rules.isRedirect(statusCode) || !headers.location) {
      throw new Error(`HTTP ${statusCode} when downloading ${address}`);
    }
    address = new URL(headers.location, address);
  }
  throw new Error("Too many redirects");
}
