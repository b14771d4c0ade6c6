/*
 * Pins how names are grouped and ordered, using one mixed list of digits, accents and scripts.
 */
import { expect, it } from "vitest";
import { toLetterSections } from "./toLetterSections";

it("puts digits first, and leaves the other sections and the people in their order", () => {
  // "Zoe" and "zack" must share Z despite their case.
  const names = ["Zoe", "e\u0301mile", "7 Days", "김지훈", "Élodie", "2nd", "zack", "🙂 Sam"];
  const sections = toLetterSections(names.map((name) => ({ id: name, name })));
  expect(sections.map(({ title, data }) => [title, data.length])).toEqual([
    ["2", 1],
    ["7", 1],
    ["Z", 2],
    ["É", 2],
    ["김", 1],
    ["🙂", 1],
  ]);
});
