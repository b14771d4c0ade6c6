/*
 * Tests that a service started with a delay sends everything late by that time, without adding
 * delays up or changing the order. One test times parallel requests over HTTP, the other records
 * what a socket hears until it is cut. Each test gets a new service without sample chats.
 */
import { io } from "socket.io-client";
import { afterEach, beforeEach, expect, it, onTestFinished } from "vitest";
import { mina } from "./sample/samplePeople";
import { type LocalService, startService } from "./startService";

/**
 * In milliseconds. Long enough to stand out from the normal running time, on which the upper bound
 * of three delays depends.
 */
const DELAY = 200;

let service: LocalService;
beforeEach(async () => {
  service = await startService({ sampleChats: false, delay: DELAY });
});
afterEach(() => service.close());

async function measure(act: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await act();
  // Timers may fire up to a millisecond early.
  return performance.now() - start + 1;
}

it("delays each of many parallel answers once, also those in several pieces", async () => {
  const paths = [...Array(20).fill("/social/v1/app-version/check"), `/media/${service.steer.addPicture().url}`];
  const duration = await measure(() =>
    Promise.all(
      paths.map(async (path) => {
        const took = await measure(() => fetch(service.url + path).then((response) => response.arrayBuffer()));
        expect(took).toBeGreaterThanOrEqual(DELAY);
      }),
    ),
  );
  // 21 answers delayed one after another would take about 4200 ms, whereas the bound is 600 ms. A
  // delay for each piece of the picture would add up in the same way.
  expect(duration).toBeLessThan(3 * DELAY);
});

it("delivers pushes and acknowledgements late and in order, and a cut after them", async () => {
  // Without reconnection, the cut stays the last thing that is heard.
  const socket = io(service.url, { transports: ["websocket"], forceNew: true, reconnection: false });
  onTestFinished(() => void socket.disconnect());
  const heard: unknown[] = [];
  // `onAny` does not report the disconnection, so that has a listener of its own. Both write to
  // one list, which makes their order comparable.
  socket.onAny((_name, number) => heard.push(number)).on("disconnect", (reason) => heard.push(reason));
  const { token } = service.steer.signIn(mina.id);
  await socket.emitWithAck("Register", { token });

  // Deliberately not awaited. The pushes below run in the same turn, before the service can read
  // this request, so its acknowledgement must arrive after all 50 numbers.
  const acknowledged = socket.emitWithAck("Register", { token }).then(() => heard.push("acknowledged"));
  const numbers = Array.from({ length: 50 }, (_, index) => index);
  const took = await measure(async () => {
    for (const number of numbers) service.steer.push(mina.id, "Number", number);
    await expect.poll(() => heard.length).toBeGreaterThanOrEqual(numbers.length);
  });
  expect(took).toBeGreaterThanOrEqual(DELAY);
  // Fixes the place of the acknowledgement before "last" is pushed.
  await acknowledged;
  service.steer.push(mina.id, "Number", "last");
  service.steer.cutSocket();
  await expect.poll(() => heard).toEqual([...numbers, "acknowledged", "last", "transport close"]);
});
