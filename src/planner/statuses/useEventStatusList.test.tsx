/*
 * Runs the hook against the real store, with only the fetch replaced, to check its source, its
 * order and how often it fetches.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fetchEventStatusList } from "@/planner/sync/fetchEventStatusList";
import { updateStatuses } from "@/planner/useCagendarStore";
import { useEventStatusList } from "./useEventStatusList";

vi.mock("@/planner/sync/fetchEventStatusList", () => ({ fetchEventStatusList: vi.fn(async () => undefined) }));

const columnsAt = (...positions: number[]) => positions.map((position) => ({ id: String(position), position }));

test("the fallback serves until statuses are stored; both come in order, and redrawing fetches nothing", () => {
  // The callback builds a new fallback at each redraw, so the single fetch at the end shows that
  // the effect does not depend on the list.
  const { result } = renderHook(() => useEventStatusList(columnsAt(2, 1), "mina"));
  const positions = () => result.current.eventStatusList.map(({ position }) => position);
  expect(positions()).toEqual([1, 2]);

  // As text, 10 would come before 9, so this pair proves a numeric order.
  act(() => updateStatuses(columnsAt(10, 9)));
  expect(positions()).toEqual([9, 10]);
  expect(vi.mocked(fetchEventStatusList).mock.calls).toEqual([["mina"]]);
});
