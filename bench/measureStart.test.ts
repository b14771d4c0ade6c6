import { expect, test } from "vitest";
import { measureStartCode } from "./measureStart";

test("at most 250 KB of code are loaded before the chat list stands", async () => {
  const kilobytes = await measureStartCode();
  // React alone is more than this: a smaller figure would mean that files went uncounted.
  expect(kilobytes).toBeGreaterThan(50);
  expect(kilobytes).toBeLessThanOrEqual(250);
});
