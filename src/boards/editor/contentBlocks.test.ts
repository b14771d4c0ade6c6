/*
 * Checks how pictures enter and leave a list of blocks, using a one-line notation for the list. A
 * string goes through read, the operation under test and write, and comes back as a string, so the
 * random ids of the blocks play no part in the comparison.
 */
import { expect, test } from "vitest";
import { appendMedia, createBlock, type EditedBlock, removeMedia } from "./contentBlocks";

/** "|" separates blocks, and "+" a text from its picture. */
const read = (body: string) =>
  body.split("|").map((block) => {
    // "+a" gives an empty text with a picture, while "Hi" leaves the name undefined and so gives a
    // block without media.
    const [text, name] = block.split("+");
    return createBlock({ text, media: name ? { name } : undefined });
  });
const write = (blocks: readonly EditedBlock[]) =>
  blocks.map(({ text, media }) => (media ? `${text}+${media.name}` : text)).join("|");

test.each([
  ["Hi", ["a", "b", "c"], "Hi+a|+b|+c|"],
  ["Hi+a|More", ["b"], "Hi+a|More+b|"],
  ["Hi+a", ["b"], "Hi+a|+b|"],
  ["Hi", [], "Hi"],
])("%s with %j picked is %s", (body, names, result) => {
  const files = names.map((name) => ({ name }));
  expect(write(appendMedia(read(body), files))).toBe(result);
});

test.each([
  ["Hi+a|", 0, "Hi"],
  ["Hi+a|More", 0, "Hi|More"],
  ["+a|", 0, ""],
  ["+a|+b|", 0, "+b|"],
  ["Hi+a|+b|", 1, "Hi+a|"],
])("%s without picture %i is %j", (body, index, result) => {
  expect(write(removeMedia(read(body), index))).toBe(result);
});
