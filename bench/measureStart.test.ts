import { expect, test } from "vitest";
import { measureStart } from "./measureStart";

test("at most 250 KB of code are loaded before the first screen", async () => {
  const { "start.code.kb": kilobytes } = await measureStart();
  // React alone is more than this: a smaller figure would mean that files went uncounted.
  expect(kilobytes).toBeGreaterThan(50);
  expect(kilobytes).toBeLessThanOrEqual(250);
});
