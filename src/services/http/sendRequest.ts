/** Sends a single request, without any retry. */
import { getSessionNumber } from "@/database/session/sessionNumber";
import { getTimezoneOffsetHours } from "@/formats/dates/dateValue";
import { getAppBuildNumber, getClientDeviceId, getClientType } from "@/foundation/clientIdentity";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { isInternetReachable } from "@/foundation/sessionGlobals";
import { getHeaderLanguage } from "@/foundation/storage/language";
import { translator } from "@/locales/translator";
import { timeouts } from "@/services/timeouts";
import { ApiError } from "./ApiError";
import { type Envelope, openEnvelope } from "./envelope";
import { DESKTOP_APP_TYPE, RequestHeader } from "./RequestHeader";
import { ResponseCode } from "./ResponseCode";

export interface RequestOptions {
  /** Can replace the default "Accept" and "Content-Type", but not the headers that identify the client. */
  headers?: Record<string, string>;
  /** In milliseconds; replaces the usual timeout. */
  timeout?: number;
  /** A cancelled call rejects with an empty message. */
  signal?: AbortSignal;
  /** In bytes. Starts again at 0 when the call is repeated with a renewed token. */
  onUploadProgress?(progress: { loaded: number; total: number }): void;
  /** Replaces `response.text()`. */
  readAnswer?(response: Response): Promise<string>;
}

export interface Call extends RequestOptions {
  /** POST by default. */
  method?: "GET";
  body?: unknown;
}

interface ServiceRequest extends Call {
  url: string;
  token: string | undefined;
  sessionNumber: number;
}

interface Answer {
  status: number;
  data: Envelope | null;
}

const underWay = new Set<AbortController>();

/** Aborts all requests of a session that has ended. */
export function abortAllRequests(): void {
  for (const request of underWay) request.abort();
}

export const createNetworkError = (code?: number): ApiError =>
  new ApiError(translator.t(isInternetReachable() ? "error_connect_to_server" : "error_app_network_error"), { code });

export function assertSameSession(sessionNumber: number): void {
  if (sessionNumber !== getSessionNumber()) throw new SessionEndedError();
}

function headersOf({ token, body, headers }: ServiceRequest): Record<string, string> {
  const entries = Object.entries({
    Accept: "application/json",
    "Content-Type": "application/json;charset=UTF-8",
    ...headers,
    [RequestHeader.CLIENT_TYPE]: getClientType(),
    [RequestHeader.LANGUAGE]: getHeaderLanguage(),
    [RequestHeader.TIME_ZONE]: String(getTimezoneOffsetHours()),
    [RequestHeader.APP_TYPE]: String(DESKTOP_APP_TYPE),
    [RequestHeader.APP_VERSION]: String(getAppBuildNumber()),
    [RequestHeader.DEVICE_ID]: getClientDeviceId(),
    ...(token && { [RequestHeader.ACCESS_TOKEN]: token }),
  });
  // In lower case, because a name with two spellings would be sent as one header with both values.
  const merged = Object.fromEntries(entries.map(([name, value]) => [name.toLowerCase(), value]));
  // For a form, the browser itself sets the type, including the boundary.
  if (body instanceof FormData) delete merged["content-type"];
  return merged;
}

function parseEnvelope(text: string): Envelope | null {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

async function sendJson(request: ServiceRequest, signal: AbortSignal): Promise<Answer> {
  const { url, method = "POST", body, readAnswer = (response) => response.text() } = request;
  const response = await fetch(url, {
    method,
    headers: headersOf(request),
    body: JSON.stringify(body),
    signal,
    // The token would go along: browsers remove only their own headers on the way to another host.
    redirect: "error",
  });
  return { status: response.status, data: parseEnvelope(await readAnswer(response)) };
}

/**
 * Uses `XMLHttpRequest`, because `fetch` reports no upload progress. It cannot refuse redirects, so the main process does
 * that (`refuseUploadRedirects`).
 */
const postForm = (request: ServiceRequest, body: FormData, signal: AbortSignal): Promise<Answer> =>
  new Promise((resolve, reject) => {
    signal.throwIfAborted();
    const upload = new XMLHttpRequest();
    upload.open("POST", request.url);
    for (const [name, value] of Object.entries(headersOf(request))) upload.setRequestHeader(name, value);
    upload.upload.onprogress = (progress) => request.onUploadProgress?.(progress);
    upload.onload = () => resolve({ status: upload.status, data: parseEnvelope(upload.responseText) });
    upload.onerror = reject;
    upload.onabort = reject;
    signal.addEventListener("abort", () => upload.abort());
    upload.send(body);
  });

async function transport(request: ServiceRequest): Promise<Answer> {
  const { body, signal, onUploadProgress, timeout = timeouts.request } = request;
  const controller = new AbortController();
  const abort = () => controller.abort();
  let timer = setTimeout(abort, timeout);

  const followUpload: typeof onUploadProgress = (progress) => {
    clearTimeout(timer);
    timer = setTimeout(abort, timeout);
    onUploadProgress?.(progress);
  };

  underWay.add(controller);
  signal?.addEventListener("abort", abort);
  if (signal?.aborted) abort();
  try {
    return await (body instanceof FormData
      ? postForm({ ...request, onUploadProgress: followUpload }, body, controller.signal)
      : sendJson(request, controller.signal));
  } catch {
    throw signal?.aborted ? new ApiError() : createNetworkError();
  } finally {
    clearTimeout(timer);
    underWay.delete(controller);
    signal?.removeEventListener("abort", abort);
  }
}

function createStatusError(status: number): ApiError {
  if (status === ResponseCode.UNAUTHORIZED) return new ApiError(translator.t("error_app_respond_code_401"), { status });
  return new ApiError(translator.t(status < 300 ? "error_app_connect_to_server" : "error_app_service_failed"), {
    status,
  });
}

/** If the session has ended meanwhile, rejects with a `SessionEndedError`, whatever the answer or failure is. */
export async function sendRequest(request: ServiceRequest): Promise<unknown> {
  assertSameSession(request.sessionNumber);
  if (!isInternetReachable()) throw createNetworkError();

  const { status, data: envelope } = await transport(request).finally(() => assertSameSession(request.sessionNumber));
  if (status !== ResponseCode.SUCCESS) throw createStatusError(status);
  // Not an answer of our service: the sign-in page of a hotel's network, for example, also has the status 200.
  if (typeof envelope?.code !== "number") throw createNetworkError();
  if (envelope.code !== ResponseCode.SUCCESS) console.warn("### CheckRequest", request.url, envelope.code);

  const data = openEnvelope(envelope);
  // False and 0 are valid data, for example the answer for a wrong PIN.
  return data === null || data === "" ? undefined : data;
}
