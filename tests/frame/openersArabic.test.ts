/*
 * Expects findOpenedFaults to report nothing for "eg", the code for Arabic.
 */
import { findOpenedFaults } from "@tests/support/findOpenedFaults";
import { expect, test } from "vitest";

test("what opens has no fault in Arabic", { timeout: 400_000 }, async () => {
  expect(await findOpenedFaults("eg")).toEqual({});
});
