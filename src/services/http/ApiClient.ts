import { getSessionNumber } from "@/database/session/sessionNumber";
import { getRequestToken, getToken } from "@/foundation/storage/session";
import { ApiError } from "./ApiError";
import { isServiceUrl, resolveUrl, type ServiceName } from "./addresses";
import { type KeyFields, requireList, requireRecord } from "./neededData";
import { ResponseCode } from "./ResponseCode";
import { renewToken } from "./renewToken";
import { type Call, type RequestOptions, sendRequest } from "./sendRequest";

/** A method of a service object, which posts its only argument. */
type Operation<Request, Answer> = (request: Request) => Promise<Answer>;

/**
 * Calls reject with an `ApiError`, or with a `SessionEndedError` when their session has ended. Each operation declares
 * which data the answer must contain; `neededData` handles answers without it.
 */
export interface ApiClient {
  /** An operation whose answer contains no data that is needed. */
  command<Request = void>(path: string): Operation<Request, void>;
  forRecord<Request, Answer extends object>(path: string, ...keyFields: KeyFields<Answer>): Operation<Request, Answer>;
  forList<Request, Item>(path: string): Operation<Request, Item[]>;
  /** An operation that may succeed without data, for example when a search finds nobody. */
  forOptional<Request, Answer>(path: string): Operation<Request, Answer | undefined>;
  /** These two methods return the data unchecked. Pass it to `requireRecord` or `requireList`. */
  post(path: string, body?: unknown, options?: RequestOptions): Promise<unknown>;
  get(path: string, options?: RequestOptions): Promise<unknown>;
}

export function createApiClient(service: ServiceName): ApiClient {
  async function perform(path: string, call: Call): Promise<unknown> {
    const sessionNumber = getSessionNumber();
    const url = resolveUrl(service, path);
    // Other hosts are not sent the token, so a 401 from them says nothing about it.
    if (!isServiceUrl(url)) return sendRequest({ ...call, url, token: undefined, sessionNumber });
    const send = () => sendRequest({ ...call, url, token: getRequestToken(path), sessionNumber });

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

  const operation =
    <Answer>(path: string, read: (data: unknown) => Answer) =>
    (body: unknown) =>
      perform(path, { body }).then(read);

  return {
    command: (path) => operation(path, () => undefined),
    forRecord: (path, ...keyFields) => operation(path, (data) => requireRecord(data, keyFields)),
    forList: <_Request, Item>(path: string) => operation(path, requireList<Item>),
    forOptional: <_Request, Answer>(path: string) => operation(path, (data) => data as Answer | undefined),
    post: (path, body, options) => perform(path, { ...options, body }),
    get: (path, options) => perform(path, { ...options, method: "GET" }),
  };
}
