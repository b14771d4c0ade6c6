import { ApiError, isBlockingError } from "@/services/http/ApiError";

/** No answer, or a fault of the server: asking again may help. A refusal would only be repeated. */
export const isPassingFailure = (error: unknown): boolean =>
  error instanceof ApiError && !isBlockingError(error) && (error.code === undefined || error.code >= 500);

export const isRefusal = (error: unknown): boolean =>
  error instanceof ApiError && !isBlockingError(error) && !isPassingFailure(error);
