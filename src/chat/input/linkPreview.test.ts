/*
 * Checks when an edited text keeps the former title and picture: only while its first link stays
 * the same.
 */
import { expect, test } from "vitest";
import { getEditedLinkPreview } from "./linkPreview";

/**
 * Unlike the link in the former message, this address ends in a slash, so the two texts' links
 * have to be compared with each other, not with the card's address.
 */
const card = { url: "https://noodles.example/menu/", title: "Menu", image: "bowl.png" };

test.each([
  ["Lunch? https://noodles.example/menu or https://rice.example", card],
  ["https://rice.example or https://noodles.example/menu", { url: "https://rice.example" }],
  ["Ask mina@example.com", undefined],
])("the preview after an edit to %j", (text, preview) => {
  expect(getEditedLinkPreview(text, { message: "See https://noodles.example/menu", webContent: card })).toEqual(
    preview,
  );
});
