/** Electron's HTTP client on Node's, which knows neither the system's proxy nor its certificates. */
import { EventEmitter } from "node:events";
import { get as getPlain, type IncomingMessage, type ClientRequest as NodeRequest } from "node:http";
import { get as getSecure } from "node:https";

const REDIRECT_STATUSES = [301, 302, 303, 307, 308];

interface RequestOptions {
  url: string;
  headers?: Record<string, string>;
  redirect: "manual";
  cache: "no-store";
}

interface RequestEvents {
  response: [response: IncomingMessage & { statusCode: number }];
  redirect: [status: number, method: string, target: string];
  error: [error: Error];
}

class ClientRequest extends EventEmitter<RequestEvents> {
  readonly #options: RequestOptions;
  #current: NodeRequest | undefined;
  /**
   * Set while the `redirect` event is emitted; if it is gone afterwards, the redirect was
   * followed.
   */
  #redirectTarget: URL | undefined;
  #isAborted = false;

  constructor(options: RequestOptions) {
    super();
    this.#options = options;
  }

  end(): void {
    this.#get(new URL(this.#options.url));
  }

  /**
   * Must be called inside a `redirect` listener: once the event is over, the target is cleared and
   * this throws.
   */
  followRedirect(): void {
    if (!this.#redirectTarget) throw new Error("followRedirect() called, but was not waiting for a redirect");
    this.#get(this.#redirectTarget);
    this.#redirectTarget = undefined;
  }

  abort(): void {
    this.#isAborted = true;
    this.#current?.destroy();
  }

  #fail(error: Error): void {
    // After `abort()` failures are silent, also that of a redirect which nobody followed.
    if (!this.#isAborted) this.emit("error", error);
  }

  #get(address: URL): void {
    const get = address.protocol === "https:" ? getSecure : getPlain;
    const request = get(address, { headers: this.#options.headers }, (response) => this.#receive(response, address));
    // Once a redirect is followed, `#current` is the newer request, and a late error of the old
    // one is dropped.
    request.on("error", (error) => request === this.#current && this.#fail(error));
    this.#current = request;
  }

  #receive(response: IncomingMessage, address: URL): void {
    const { statusCode = 0 } = response;
    const { location } = response.headers;
    // A redirect status without a usable `Location` is handed over as an ordinary response.
    // Otherwise the target may be relative: `next`, received from `/a/b`, leads to `/a/next`.
    if (!REDIRECT_STATUSES.includes(statusCode) || !location || !URL.canParse(location, address.href)) {
      this.emit("response", Object.assign(response, { statusCode }));
      return;
    }
    response.destroy();
    this.#redirectTarget = new URL(location, address);
    this.emit("redirect", statusCode, "GET", this.#redirectTarget.href);
    // The listeners have run by now. A target that is still set means that none of them followed
    // it, which ends the request with an error.
    if (!this.#redirectTarget) return;
    this.#redirectTarget = undefined;
    this.#fail(new Error("Redirect was cancelled"));
  }
}

export const net = { request: (options: RequestOptions) => new ClientRequest(options) };
