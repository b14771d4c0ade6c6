/*
 * Checks that `MessageModel.toRow` makes a message's content fit its declared shape: sound values
 * pass unchanged, convertible ones are converted, and the others are dropped.
 */
import { expect, test } from "vitest";
import { MessageModel } from "./Message";

/**
 * Must come out unchanged: the numeric `id` is allowed as a scalar, and `unknown` is kept although
 * the shape does not list it.
 */
const sound = {
  message: "See",
  webContent: null,
  files: [{ id: 7, url: "a.png", size: 12, unknown: { kept: true } }],
  data: { suggestions: ["Yes"] },
};

test.each([
  ["a sound one", sound, sound],
  ["a text in its place", "hello", {}],
  ["files that are no list", { files: "a.png", message: null }, {}],
  ["files that are no records", { files: [null, 5, [], { url: "a.png" }] }, { files: [{ url: "a.png" }] }],
  ["fields of a file", { files: [{ url: [], origin_name: {}, size: "many", ratio: null }] }, { files: [{}] }],
  ["numbers and texts for each other", { message: 5, quoteId: "12" }, { message: "5", quoteId: 12 }],
  ["suggestions", { data: { message: {}, suggestions: [{}, "Yes"] } }, { data: { suggestions: ["Yes"] } }],
])("a stored content has the types that it claims: %s", (_, content, stored) => {
  expect(MessageModel.toRow({ id: "message", content }).content).toEqual(stored);
});
