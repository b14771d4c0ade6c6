import { ApiError, isBlockingError } from "./ApiError";

/**
 * Whether a retry may help: after a missing answer or an HTTP 5xx. Every code in an envelope, however high, is a
 * refusal, which a retry would only repeat.
 */
export const isPassingFailure = (error: unknown): boolean =>
  error instanceof ApiError && !isBlockingError(error) && (error.code === undefined || (error.status ?? 0) >= 500);

export const isRefusal = (error: unknown): boolean =>
  error instanceof ApiError && !isBlockingError(error) && !isPassingFailure(error);
