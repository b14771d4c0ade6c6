/*
 * Checks that saving merges the new fields into one board's stored filter, leaves other boards
 * alone, and that a board without a filter reads as empty.
 */
import { expect, test } from "vitest";
import { getCommunityPostFilter, saveCommunityPostFilter } from "./communityFilters";

test("a board's filter keeps its other fields, and other boards keep theirs", () => {
  saveCommunityPostFilter("a", { category: "news" });
  saveCommunityPostFilter("b", { category: "ALL" });
  saveCommunityPostFilter("a", { countries: ["KR"] });
  expect(["a", "b", "c"].map(getCommunityPostFilter)).toEqual([
    { category: "news", countries: ["KR"] },
    { category: "ALL" },
    {},
  ]);
});
