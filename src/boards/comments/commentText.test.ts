/*
 * Checks the way between stored text with ids and editor text with names, in both directions. The
 * drafts are built by passing typed text and a caret through rewrite, so that the mentions move as
 * they do while typing.
 */
import { expect, test } from "vitest";
import { type MentioningText, rewrite } from "@/chat";
import { addressedTo, EMPTY_TEXT, replaceMentionIdsByNames, replaceMentionNamesByIds } from "./commentText";

const MINSU = { memberId: "u1", name: "김민수" };
const NAMESAKE = { memberId: "u2", name: "김민수" };

/** "|" marks the caret. */
const write = (former: MentioningText, typed: string, added?: typeof MINSU) =>
  rewrite(former, { text: typed.replace("|", ""), caret: typed.indexOf("|") }, added);

const both = write(write(addressedTo(MINSU), "@김민수 @김|"), "@김민수 @김민수 |", NAMESAKE);

test.each([
  ["two members of one name", both, "@u1 @u2", ["u1", "u2"]],
  ["the first of them deleted", write(both, "|@김민수 "), "@u2", ["u2"]],
  ["the second of them deleted", write(both, "@김민수 |"), "@u1", ["u1"]],
  ["text typed in front", write(addressedTo(MINSU), "김민수 said|@김민수 "), "김민수 said@u1", ["u1"]],
  ["the name typed by hand", write(addressedTo(MINSU), "@김민수 and @김민수 |"), "@u1 and @김민수", ["u1"]],
  ["letters typed onto the name", write(addressedTo(MINSU), "@김민수님| "), "@김민수님", []],
  [
    "a reply begun after the text",
    addressedTo(NAMESAKE, write(addressedTo(MINSU), "@김민수 hi|")),
    "@u2 @u1 hi",
    ["u2", "u1"],
  ],
  ["another reply chosen before any text", addressedTo(NAMESAKE, addressedTo(MINSU)), "@u2", ["u2"]],
  ["everything replaced", write(both, "x|"), "x", []],
  ["a name with signs", write(EMPTY_TEXT, "@A($&) |", { memberId: "u3", name: "A($&)" }), "@u3", ["u3"]],
])("only inserted names become ids: %s", (_, written, content, ids) => {
  expect(replaceMentionNamesByIds(written)).toEqual({ content: { content }, tag_user_ids: ids });
});

test("a stored text shows names, and is stored again as it was", () => {
  const stored = "@u1\nask @gone or @u2, not @u9 but @u1";
  const names: Record<string, string> = { u1: "Lê Văn An", u2: "Ben", u9: "Untagged" };
  const shown = replaceMentionIdsByNames(stored, ["u1", "u2", "gone"], (id) => names[id]);
  expect(shown.text).toBe("@Lê Văn An\nask @gone or @u2, not @u9 but @Lê Văn An");
  // u2 drops out because it never became a mention, and u1 is listed once despite its two
  // mentions.
  expect(replaceMentionNamesByIds(shown)).toEqual({ content: { content: stored }, tag_user_ids: ["u1", "gone"] });
});
