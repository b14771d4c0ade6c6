/*
 * Checks that weights given as names, strings, numbers or not at all become 400, 500 or 700.
 */
import { expect, test } from "vitest";
import { getFontWeightStyle } from "./getFontWeightStyle";

test.each([
  [undefined, 400],
  ["300", 400],
  ["medium", 500],
  [500, 500],
  ["600", 700],
  ["bold", 700],
])("the weight %s is drawn as %i", (weight, fontWeight) => {
  expect(getFontWeightStyle(weight)).toEqual({ fontWeight });
});
