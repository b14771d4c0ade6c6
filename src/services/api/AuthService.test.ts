/*
 * Checks that each operation of `AuthService` sends exactly one request and that no two of them
 * share a path.
 */
import "fake-indexeddb/auto";
import { setUpClientSession } from "@tests/support/clientSession";
import { expect, it } from "vitest";
import { AuthService } from "./AuthService";

const client = setUpClientSession();

it("posts each operation's request to an address of its own", async () => {
  // Each name travels in the body, so a recorded request can be matched to its operation. Whether
  // a call succeeds is ignored.
  const names = Object.keys(AuthService);
  const operations: ((request: never) => Promise<unknown>)[] = Object.values(AuthService);
  await Promise.allSettled(operations.map((operation, index) => operation({ name: names[index] } as never)));

  const requests = client.steer.requests();
  expect(requests.map(({ body }) => body.name).sort()).toEqual(names.sort());
  expect(new Set(requests.map(({ path }) => path)).size).toBe(names.length);
  for (const { path } of requests) expect(path).toMatch(/^\/auth\/v1(\/[a-z-]+)+$/);
});
