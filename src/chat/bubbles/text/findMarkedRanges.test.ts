/*
 * Checks that findMarkedRanges marks whole mentions only, whatever signs or length a name has.
 */
import { expect, test } from "vitest";
import { UserModel } from "@/database/records/User";
import { findMarkedRanges } from "./findMarkedRanges";

const LONG = "김".repeat(100_000);

test.each([
  ["a name that begins another", "Kim", "@Kimberly, @Kim지 and @Kim!", [21]],
  ["a name with signs", "Kim (Work)", "@Kim (Work) @Kim (Work)", [0, 12]],
  ["a name of any length", LONG, `안녕 @${LONG} `, [3]],
])("%s is marked where it is mentioned", (_case, name, text, starts) => {
  // The added 1 in the expected end is for the "@".
  const ranges = findMarkedRanges(text, [UserModel.toRow({ id: "kim", name })], "");
  expect(ranges).toEqual(
    starts.map((start) => ({ start, end: start + name.length + 1, kind: "mention", userId: "kim" })),
  );
});
