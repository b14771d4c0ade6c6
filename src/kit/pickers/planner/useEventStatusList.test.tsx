/*
 * Checks the hook's order and source through a port whose `useStatuses` reads a variable that the
 * test reassigns between two renders.
 */
import { renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { plannerPort, type TaskStatus } from "@/kit/pickers/pickerPorts";
import { useEventStatusList } from "./useEventStatusList";

test("the fallback serves until statuses are stored; both come in order, and redrawing fetches nothing", () => {
  let stored: TaskStatus[] = [];
  const fetchEventStatusList = vi.fn(async () => undefined);
  plannerPort.fill({ ...plannerPort.current, useStatuses: () => stored, fetchEventStatusList });
  // The callback runs at each render and builds a new fallback array, so the single fetch expected
  // below must not hinge on that array's identity.
  const { result, rerender } = renderHook(() => useEventStatusList([{ position: 2 }, { position: 1 }], "mina"));
  const positions = () => result.current.eventStatusList.map(({ position }) => position);
  expect(positions()).toEqual([1, 2]);

  stored = [{ position: 10 }, { position: 9 }];
  rerender();
  expect(positions()).toEqual([9, 10]);
  expect(fetchEventStatusList.mock.calls).toEqual([["mina"]]);
});
