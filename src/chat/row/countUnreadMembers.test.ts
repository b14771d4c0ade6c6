/*
 * Checks the count of unread members against marks that are unsorted, repeated and missing.
 */
import { sampleMember } from "@tests/support/sampleRows";
import { expect, test } from "vitest";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { countUnreadMembers } from "./countUnreadMembers";

test("unread are those whose mark is below the number, and those without a mark", () => {
  // Sorted, the marks are 0, 2, 9, 9, 10, with 0 for the missing one. Below 9 lie two of them,
  // below 10 four, as both nines then count.
  const members = [10, null, 9, 2, 9].map((latest_seen, index) =>
    GroupMemberModel.toRow(sampleMember("group", `member ${index}`, { latest_seen })),
  );
  expect([1, 2, 3, 9, 10, 11].map((number) => countUnreadMembers(members, number))).toEqual([1, 1, 2, 2, 4, 5]);
});
