import { getSessionNumber } from "@/database/session/sessionNumber";
import { getRequestToken, getToken } from "@/foundation/storage/session";
import { ApiError } from "./ApiError";
import { getServiceUrl, type ServiceName } from "./addresses";
import { ResponseCode } from "./ResponseCode";
import { renewToken } from "./renewToken";
import { type Call, type RequestOptions, sendRequest } from "./sendRequest";

/**
 * Calls resolve with the envelope's data, or with its message when it has none. They reject with an `ApiError`, or
 * with a `SessionEndedError` when the session in which they began is over.
 */
export interface ApiClient {
  post<Answer>(path: string, body?: unknown, options?: RequestOptions): Promise<Answer>;
  get<Answer>(path: string, options?: RequestOptions): Promise<Answer>;
  /** The method of a service object that posts its one argument to `path`. */
  operation<Request = void, Answer = unknown>(path: string): (request: Request) => Promise<Answer>;
}

export function createApiClient(service: ServiceName): ApiClient {
  async function perform<Answer>(path: string, call: Call): Promise<Answer> {
    const sessionNumber = getSessionNumber();
    const url = getServiceUrl(service, path);
    const send = () => sendRequest({ ...call, url, token: getRequestToken(path), sessionNumber }) as Promise<Answer>;

    const token = getToken();
    try {
      return await send();
    } catch (error) {
      const hasExpired = error instanceof ApiError && error.status === ResponseCode.UNAUTHORIZED;
      if (!hasExpired || !token) throw error;
      await renewToken(token, sessionNumber);
      return send();
    }
  }

  return {
    post: (path, body, options) => perform(path, { ...options, body }),
    get: (path, options) => perform(path, { ...options, method: "GET" }),
    operation: (path) => (body) => perform(path, { body }),
  };
}
