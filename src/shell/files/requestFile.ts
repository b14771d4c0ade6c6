/**
 * Every file comes through `net.request`, which follows the system's proxy and certificates. `net.fetch` does too, but
 * cannot stop at a redirect to check where it leads.
 */
import { PassThrough, Readable } from "node:stream";
import { net } from "electron";

const MOST_REDIRECTS = 5;

/** Without a limit, a server that stops sending would keep the download waiting for ever. */
const SILENCE_LIMIT_MILLISECONDS = 60_000;

interface Rules {
  /** Which redirect statuses to follow; all by default. */
  isRedirect?(status: number): boolean;
  /** Which origins may be asked over plain HTTP; none by default. */
  mayBePlain?(origin: string): boolean;
  headers?: Record<string, string>;
  signal?: AbortSignal;
}

interface FileAnswer {
  /** Fails when the transfer breaks. Destroying it ends the request. */
  body: Readable;
  /** The last path segment of the final address, not decoded; it may be empty. */
  name: string;
  /** In bytes; not a number when the server does not say. */
  size: number;
}

/** The line has broken or the server is busy, so the file may come when it is requested again. */
export class PassingFailure extends Error {
  override name = "PassingFailure";
  /** 2 for a silence, which has cost a minute already. */
  readonly weight: number;

  constructor(message: string, weight = 1) {
    super(message);
    this.weight = weight;
  }
}

const isPassing = (status: number): boolean => status === 429 || status >= 500;

/** Follows redirects to an answer with the status 200, and rejects on anything else. */
export function requestFile(firstAddress: string, rules: Rules): Promise<FileAnswer> {
  const { isRedirect = () => true, mayBePlain, headers, signal } = rules;
  return new Promise((resolve, reject) => {
    let address = new URL(firstAddress);
    let redirects = 0;
    const isAllowed = ({ protocol, origin }: URL) =>
      protocol === "https:" || (protocol === "http:" && mayBePlain?.(origin));
    if (!isAllowed(address)) throw new Error("Not an HTTPS address");

    const request = net.request({
      url: address.href,
      // Electron would unpack a compressed answer, whose length then says nothing about the progress.
      headers: { ...headers, "Accept-Encoding": "identity" },
      redirect: "manual",
      cache: "no-store",
    });
    const body = new PassThrough({ signal }).on("error", reject);
    const fail = (error: Error) => {
      body.destroy(error);
      request.abort();
    };
    // Without the query: failures are logged, and a query may hold a token.
    const refuse = (status: number) => {
      const Failure = isPassing(status) ? PassingFailure : Error;
      fail(new Failure(`HTTP ${status} when downloading ${address.origin}${address.pathname}`));
    };
    const lose = ({ message }: Error) => fail(new PassingFailure(message));
    const silence = setTimeout(() => fail(new PassingFailure("The server fell silent", 2)), SILENCE_LIMIT_MILLISECONDS);
    body.on("close", () => {
      clearTimeout(silence);
      request.abort();
    });

    request.on("error", lose);
    // A redirect that is not followed before this listener returns is cancelled.
    request.on("redirect", (status, _method, target) => {
      if (!isRedirect(status)) return refuse(status);
      if (++redirects > MOST_REDIRECTS) return fail(new Error("Too many redirects"));
      if (!URL.canParse(target) || !isAllowed(new URL(target))) return fail(new Error("Not an HTTPS address"));
      address = new URL(target);
      silence.refresh();
      request.followRedirect();
    });
    request.on("response", (response) => {
      response.on("error", lose);
      if (response.statusCode !== 200) return refuse(response.statusCode);
      response.on("end", () => {
        clearTimeout(silence);
        body.end();
      });
      response.on("data", (chunk) => {
        silence.refresh();
        // Backpressure for a slow disk. Electron's response is a stream, although its types do not say so.
        if (body.write(chunk) || !(response instanceof Readable)) return;
        response.pause();
        body.once("drain", () => response.resume());
      });
      const name = address.pathname.split("/").at(-1) ?? "";
      resolve({ body, name, size: Number(response.headers["content-length"]) });
    });
    request.end();
  });
}
