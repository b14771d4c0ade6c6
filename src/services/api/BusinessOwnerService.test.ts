/*
 * Checks that a member import goes out as a form, and that the file's type is derived from its
 * name only if it has none.
 */
import { expect, test, vi } from "vitest";
import { sendRequest } from "@/services/http/sendRequest";
import { BusinessOwnerService } from "./BusinessOwnerService";

// Mocked, because the local service accepts forms only on its upload paths.
vi.mock("@/services/http/sendRequest");

// The name ends in ".pdf" in both rows, so the second one proves that a given type wins over the
// ending.
test.each([
  ["", "application/pdf"],
  ["text/csv", "text/csv"],
])("a member list of the type %j is imported as %s", async (type, sentType) => {
  await BusinessOwnerService.importMember({ business_id: "b", file: new File(["rows"], "staff.pdf", { type }) });
  const [{ url, body } = {}] = vi.mocked(sendRequest).mock.lastCall ?? [];
  expect(url).toMatch(/\/business\/v1\/owner\/member\/import$/);
  expect([...(body as FormData)]).toEqual([
    ["business_id", "b"],
    ["file", expect.objectContaining({ name: "staff.pdf", type: sentType, size: 4 })],
  ]);
});
