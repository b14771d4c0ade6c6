/*
 * Runs the loader against an empty test database, with only the calendar service and the toasts
 * replaced. The calls build on each other: the first stores the item, so the second can answer it
 * although the service fails, while the id "other" has nothing stored and yields the error.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { expect, it, vi } from "vitest";
import { showErrorToast } from "@/kit/feedback/toasts";
import { CalendarService } from "@/services/api/CalendarService";
import { loadPlannerEventDetail } from "./loadPlannerEventDetail";

vi.mock("@/kit/feedback/toasts");

it("answers the stored item when the service cannot be reached, and the error only without one", async () => {
  await signInToEmptyDatabase("me");
  const item = { id: "dentist", name: "Dentist" };
  const error = new Error("No network");
  // One success, then a rejection for each later call, so the order of the expectations below
  // matters.
  vi.spyOn(CalendarService, "getEventDetail").mockResolvedValueOnce(item).mockRejectedValue(error);

  expect(await loadPlannerEventDetail("dentist")).toEqual({ event: item });
  expect(await loadPlannerEventDetail("dentist")).toEqual({ event: expect.objectContaining(item) });
  expect(await loadPlannerEventDetail("other")).toEqual({ error });
  expect(vi.mocked(showErrorToast).mock.calls).toEqual([["No network"], ["No network"]]);
});
