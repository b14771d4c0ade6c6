/** A "no" inside the envelope: HTTP 200 with another `code` and a message to show. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data: unknown = null,
  ) {
    super(message);
  }
}

/** The one refusal that is an HTTP status: it makes the client renew its token. */
export class Unauthorized extends Error {}
