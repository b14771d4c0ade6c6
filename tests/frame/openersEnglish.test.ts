/*
 * Expects findOpenedFaults to report nothing for "en", the code for English.
 */
import { findOpenedFaults } from "@tests/support/findOpenedFaults";
import { expect, test } from "vitest";

test("what opens has no fault in English", { timeout: 400_000 }, async () => {
  expect(await findOpenedFaults("en")).toEqual({});
});
