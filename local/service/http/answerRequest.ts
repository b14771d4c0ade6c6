/*
 * Takes every HTTP request of the service and picks its handler by method: OPTIONS gets the
 * preflight answer, POST runs an operation, and the rest is served as a file. An operation's body
 * is read and recorded, then an open route, an upload or a signed-in route produces the data.
 * Results and errors both become an `Answer`, which `send` writes as JSON.
 */
import type { IncomingMessage, ServerResponse } from "node:http";
import { text } from "node:stream/consumers";
import { finished } from "node:stream/promises";
import { receiveUpload } from "@local/service/files/receiveUpload";
import { serveFile } from "@local/service/files/serveFile";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson, type Person } from "@local/service/social/Person";
import { type Answer, httpError, refused, success } from "./Answer";
import { Fields, isRecord } from "./Fields";
import { Refusal, Unauthorized } from "./Refusal";
import { openRoutes, routes } from "./routes";

const UPLOAD_PATH = "/file/v1/upload";
const AVATAR_UPLOAD_PATH = "/file/v1/upload-avatar";

/** Never rejects: every error is sent to the client as an answer. */
export async function answerRequest(state: ServiceState, request: IncomingMessage, response: ServerResponse) {
  // The app's pages come from files: their origin is "file://" or "null", and they send no cookies.
  response.setHeader("Access-Control-Allow-Origin", "*");
  // Lets the page see when an answer began, for its speed to be measured.
  response.setHeader("Timing-Allow-Origin", "*");
  try {
    // `request.url` holds only the path and query, so a base is needed to parse it. The query
    // plays no part in the routing.
    const path = new URL(request.url ?? "/", "http://localhost").pathname;
    if (request.method === "OPTIONS") answerPreflight(request, response);
    else if (request.method === "POST") await answerOperation(state, path, request, response);
    else await serveFile(state.media, path, request, response);
  } catch (error) {
    // Once the headers are out, no second answer can follow. Destroying the response shows the
    // client that it was cut off.
    if (response.headersSent || request.socket.destroyed) response.destroy();
    else send(response, explain(state, error));
  }
}

function answerPreflight(request: IncomingMessage, response: ServerResponse) {
  // Allows whichever headers the browser asks for, and lets it keep this answer for two hours.
  response.writeHead(204, {
    "Access-Control-Allow-Methods": "GET, HEAD, POST",
    "Access-Control-Allow-Headers": request.headers["access-control-request-headers"] ?? "",
    "Access-Control-Max-Age": 7200,
  });
  response.end();
}

async function answerOperation(state: ServiceState, path: string, request: IncomingMessage, response: ServerResponse) {
  const token = String(request.headers["x-access-token"] ?? "");
  // An upload's body must stay unread here, because `receiveUpload` streams it from the same
  // request.
  const body = path === UPLOAD_PATH || path === AVATAR_UPLOAD_PATH ? {} : await readBody(request);
  // Recorded before the operation runs, so refused calls and unknown paths are found here too. A
  // body that is not JSON throws earlier and is not recorded.
  state.requests.push({ path, body, headers: request.headers, userId: state.sessions.find(token)?.userId });

  // Being async, it turns an error thrown by a route into a rejection, which the `catch` below can
  // handle.
  const act = async (): Promise<Answer> => {
    const openRoute = openRoutes.get(path);
    if (openRoute) return success(openRoute({ state, body: new Fields(body), token }));
    // Open routes are done by now. Everything after this needs a session, so an unknown path
    // without a valid token gets 401 and not 404.
    const me = signedInPerson(state, token);
    if (path === UPLOAD_PATH) return success(await receiveUpload(state, request));
    if (path === AVATAR_UPLOAD_PATH) return success({ files: await receiveUpload(state, request) });
    const route = routes.get(path);
    if (!route) return httpError(404, `The local service has no operation ${path}.`);
    return success(
      route({
        state,
        body: new Fields(body),
        me,
        utcOffset: readUtcOffset(request),
        session: state.sessions.find(token),
      }),
    );
  };
  const answer = await state.faults.apply(path, () =>
    act().catch((error: unknown) => {
      // Nobody is left to answer when the client has gone. The error goes on to `answerRequest`,
      // which destroys the response without printing a failure.
      if (request.socket.destroyed) throw error;
      return explain(state, error);
    }),
  );

  // Read the request to its end first: a browser that is still sending takes an early answer for a broken connection.
  if (!request.readableEnded) await finished(request.resume());
  // Without an answer from `faults.apply`, the connection is broken on purpose.
  if (answer) send(response, answer);
  // Chromium silently repeats a request when a reused connection closes without a byte, but not after invalid bytes.
  else request.socket.end("dropped\r\n\r\n");
}

async function readBody(request: IncomingMessage): Promise<Record<string, unknown>> {
  const source = await text(request);
  try {
    // An empty body counts as an empty object, and so does JSON that is no object, such as a list.
    // A route then refuses it when it reads a required field.
    const body: unknown = JSON.parse(source || "{}");
    return isRecord(body) ? body : {};
  } catch {
    throw new Refusal(400, "The request is not JSON.");
  }
}

function readUtcOffset({ headers }: IncomingMessage): number | undefined {
  // A missing header becomes the text "undefined", which parses to NaN and so gives no offset.
  // "5.5" gives 5.5 hours.
  const hours = Number.parseFloat(String(headers["x-client-tz"]));
  return Number.isFinite(hours) ? hours : undefined;
}

/**
 * An unknown session ends in HTTP 401, while one that awaits approval is a refusal inside the
 * envelope.
 */
export function signedInPerson(state: ServiceState, token: string): Person {
  const session = state.sessions.authorize(token);
  if (!session) throw new Unauthorized();
  if (session.awaitsApproval) throw new Refusal(403, "This sign-in has not been approved yet.");
  return findPerson(state, session.userId);
}

/**
 * Only unexpected errors are printed, with their stack; the client gets a general message in their
 * place. A `Refusal` keeps HTTP status 200 and carries its code in the envelope.
 */
export function explain(state: ServiceState, error: unknown): Answer {
  if (error instanceof Refusal) return refused(error.code, error.message, error.data);
  if (error instanceof Unauthorized) return httpError(401, "The token has expired.");
  state.print(`The local service failed: ${error instanceof Error ? error.stack : String(error)}`);
  return httpError(500, "The local service failed.");
}

function send(response: ServerResponse, { status, envelope }: Answer) {
  response.writeHead(status, { "Content-Type": "application/json; charset=utf-8" });
  response.end(JSON.stringify(envelope));
}
