import { ResponseCode } from "./ResponseCode";

interface ApiErrorDetails {
  code?: number;
  status?: number;
  data?: unknown;
}

/**
 * What a call to the service rejects with. Its message is ready to be shown, and empty when there is nothing to say.
 * It holds nothing of the request, so it can be logged without giving a token away.
 */
export class ApiError extends Error {
  override name = "ApiError";
  /** The envelope's code, or the HTTP status of an answer without one. Missing when nothing was answered. */
  readonly code?: number;
  /** Only for an answer without an envelope. */
  readonly status?: number;
  declare readonly data?: unknown;

  constructor(message = "", { code, status, data }: ApiErrorDetails = {}) {
    super(message);
    this.code = code ?? status;
    this.status = status;
    // Not enumerable, which keeps it out of the log.
    Object.defineProperty(this, "data", { value: data });
  }
}

export const getErrorCode = (error: unknown): number | undefined =>
  error instanceof ApiError ? error.code : undefined;

export const getErrorMessage = (error: unknown): string => (error instanceof Error ? error.message : "");

/** The maintenance or the required-update screen has been opened for this error, and has to stay. */
export function isBlockingError(error: unknown): boolean {
  const code = getErrorCode(error);
  return code === ResponseCode.MAINTENANCE || code === ResponseCode.REQUIRED_UPDATE;
}
