import { ApiError, isBlockingError } from "./ApiError";

/**
 * No answer, or an HTTP 5xx: asking again may help. A code in the envelope, however high, is a refusal and would only
 * be repeated.
 */
export const isPassingFailure = (error: unknown): boolean =>
  error instanceof ApiError && !isBlockingError(error) && (error.code === undefined || (error.status ?? 0) >= 500);

export const isRefusal = (error: unknown): boolean =>
  error instanceof ApiError && !isBlockingError(error) && !isPassingFailure(error);
