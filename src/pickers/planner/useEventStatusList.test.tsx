/*
 * Checks which list of statuses the hook serves, its order, and how often it fetches, with a port
 * whose store is a plain variable.
 */
import { renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { plannerPort, type TaskStatus } from "@/pickers/pickerPorts";
import { useEventStatusList } from "./useEventStatusList";

const columnsAt = (...positions: number[]) => positions.map((position) => ({ id: String(position), position }));

test("the fallback serves until statuses are stored; both come in order, and redrawing fetches nothing", () => {
  let stored: TaskStatus[] = [];
  const fetchEventStatusList = vi.fn(async () => undefined);
  // The closure reads `stored` anew on each render, so assigning it and rerendering is enough to
  // imitate a filled store.
  plannerPort.fill({ ...plannerPort.current, useStatuses: () => stored, fetchEventStatusList });
  const { result, rerender } = renderHook(() => useEventStatusList(columnsAt(2, 1), "mina"));
  const positions = () => result.current.eventStatusList.map(({ position }) => position);
  expect(positions()).toEqual([1, 2]);

  stored = columnsAt(10, 9);
  rerender();
  expect(positions()).toEqual([9, 10]);
  // The user is the same in both renders, so the effect runs once.
  expect(fetchEventStatusList.mock.calls).toEqual([["mina"]]);
});
