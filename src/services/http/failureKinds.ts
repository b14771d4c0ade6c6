import { ApiError, isBlockingError } from "./ApiError";

const REQUEST_TIMEOUT = 408;

/** Whether the answer was lost on its way: whoever answered with this HTTP status may have passed the request on. */
const isAnswerLost = (status: number): boolean => status < 400 || status === REQUEST_TIMEOUT || status >= 500;

/**
 * Whether a retry may help, and whether the service may have acted: after a missing answer or such an HTTP status. Every
 * code in an envelope, however high, is a refusal, which a retry would only repeat.
 */
export const isPassingFailure = (error: unknown): boolean =>
  error instanceof ApiError &&
  !isBlockingError(error) &&
  (error.code === undefined || (error.status !== undefined && isAnswerLost(error.status)));

export const isRefusal = (error: unknown): boolean =>
  error instanceof ApiError && !isBlockingError(error) && !isPassingFailure(error);
