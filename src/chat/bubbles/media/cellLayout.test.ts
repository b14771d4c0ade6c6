/*
 * Checks the row lengths and shapes that layOutCells computes, including its limits for extreme
 * ratios.
 */
import { expect, test } from "vitest";
import { layOutCells } from "./cellLayout";

/**
 * With a url, 150 is read as hundredths, so a lone cell gets 1.5.
 */
const wide = { url: "a.png", ratio: 150 };

test.each([
  [1, [1]],
  [2, [2, 2]],
  [5, [3, 3, 3, 2, 2]],
  [7, [3, 3, 3, 3, 3, 3, 1]],
])("%i files stand in rows of three, and only a lone one keeps its shape", (count, rowLengths) => {
  const cells = layOutCells(Array(count).fill(wide));
  expect(cells.map((cell) => cell.rowLength)).toEqual(rowLengths);
  expect(cells.map((cell) => cell.ratio)).toEqual(rowLengths.map((length) => (length === 1 ? 1.5 : 1)));
});

// The screenshot's 1 / 100 = 0.01 is raised to 0.4, and the hairline's 900 is lowered to 4.
test.each([
  ["a picked file, as it will be at the service", { uri: "blob:a", ratio: 1.5 }, 1.5],
  ["a video without a ratio", { url: "a.mp4" }, 1],
  ["a ratio of nothing", { url: "a.png", ratio: 0 }, 1],
  ["an endless screenshot", { url: "a.png", ratio: 1 }, 0.4],
  ["a hairline", { url: "a.png", ratio: 90_000 }, 4],
])("the shape of %s", (_, file, ratio) => expect(layOutCells([file])[0]?.ratio).toBe(ratio));
