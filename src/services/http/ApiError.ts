import { ResponseCode } from "./ResponseCode";

interface ApiErrorDetails {
  code?: number;
  status?: number;
  data?: unknown;
}

/**
 * The error of a failed call to the service. Its message can be shown to the user; it is empty when there is nothing to
 * say. It contains nothing of the request, so that logging it reveals no token.
 */
export class ApiError extends Error {
  override name = "ApiError";
  /** The envelope's code, or the HTTP status of an answer without an envelope. Missing when there was no answer. */
  readonly code?: number;
  /** Only for an answer without an envelope. */
  readonly status?: number;
  declare readonly data?: unknown;

  constructor(message = "", { code, status, data }: ApiErrorDetails = {}) {
    super(message);
    this.code = code ?? status;
    this.status = status;
    // Not enumerable, so that it does not appear in logs.
    Object.defineProperty(this, "data", { value: data });
  }
}

export const getErrorCode = (error: unknown): number | undefined =>
  error instanceof ApiError ? error.code : undefined;

export const getErrorMessage = (error: unknown): string => (error instanceof Error ? error.message : "");

/** Whether the maintenance or the update screen was opened for this error. Callers must not navigate away from it. */
export function isBlockingError(error: unknown): boolean {
  const code = getErrorCode(error);
  return code === ResponseCode.MAINTENANCE || code === ResponseCode.REQUIRED_UPDATE;
}
