/*
 * Checks the order in which notices are delivered and when subscriptions begin and end, on
 * emitters of their own and, for the React hook, on the shared bus. Listeners write to a list, so
 * one comparison proves both who heard a notice and in what order.
 */
import { render } from "@testing-library/react";
import { memo } from "react";
import { expect, test } from "vitest";
import { AppEvent } from "./AppEvent";
import { EventEmitter } from "./EventEmitter";
import { eventBus } from "./eventBus";
import { useEventListener } from "./useEventListener";

// Round 1 walks the list it started with, so "staying" is still heard after "leaving"
// unsubscribes. The listener added meanwhile is appended to a new list and first hears round 2,
// after "staying".
test("subscriptions that change during a delivery count from the next one", () => {
  const emitter = new EventEmitter<{ tick: number }>();
  const heard: string[] = [];
  const stop = emitter.on("tick", (round) => {
    heard.push(`leaving ${round}`);
    stop();
    emitter.on("tick", (later) => heard.push(`joining ${later}`));
  });
  emitter.on("tick", (round) => heard.push(`staying ${round}`));

  emitter.emit("tick", 1);
  emitter.emit("tick", 2);

  expect(heard).toEqual(["leaving 1", "staying 1", "staying 2", "joining 2"]);
});

// The wildcard subscribes first yet hears last. One call of stop ends both names, so 4 and 5 reach
// nobody.
test("one subscription takes several names, and the wildcard hears every notice last", () => {
  const emitter = new EventEmitter<{ tick: number; tock: number; ring: number }>();
  const heard: string[] = [];
  emitter.on("*", (name, round) => heard.push(`${name} ${round}`));
  const stop = emitter.on("tick tock", (round) => heard.push(`clock ${round}`));

  emitter.emit("tick", 1);
  emitter.emit("tock", 2);
  emitter.emit("ring", 3);
  stop();
  emitter.off("*");
  emitter.emit("tick", 4);
  emitter.emit("tock", 5);

  expect(heard).toEqual(["clock 1", "tick 1", "clock 2", "tock 2", "ring 3"]);
});

test("a component hears with its latest properties, until it is unmounted", () => {
  const heard: string[] = [];
  const Row = memo(function Row({ groupId }: { groupId: string }) {
    useEventListener(AppEvent.FORCE_UPDATE_BADGE, () => heard.push(groupId));
    return null;
  });
  const { rerender, unmount } = render(<Row groupId="former" />);

  rerender(<Row groupId="current" />);
  eventBus.emit(AppEvent.FORCE_UPDATE_BADGE);
  unmount();
  eventBus.emit(AppEvent.FORCE_UPDATE_BADGE);

  expect(heard).toEqual(["current"]);
});
