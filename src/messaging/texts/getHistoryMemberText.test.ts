/*
 * Covers the ways a history line gets its names: several members, a single one replaced by the
 * bold name, and nobody, with and without an override. Each case signs in to an empty database and
 * stores the same two members first.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { beforeEach, expect, it } from "vitest";
import { createOrUpdateMember } from "@/database/repositories/members";
import { getHistoryMemberText } from "./getHistoryMemberText";

const member = (id: string, name: string) => ({ id: `g_${id}`, group_id: "g", member_id: id, user: { id, name } });
const members = [member("u1", "John"), member("u12", "Johnny")];

beforeEach(() => signInToEmptyDatabase("me"));

// The id "gone" has no stored user. It drops out of the text and leaves no empty entry between the
// commas.
it.each([
  { ids: ["u1", "gone", "u12"], boldName: "Me", text: "@[John](u1), @[Johnny](u12)" },
  { ids: ["u1"], boldName: "Me", text: "<b>Me</b>" },
  { ids: [], override: "Everybody", text: "Everybody" },
  { ids: [], text: "@[Ann](u9)" },
])("a history line about $ids names $text", async ({ ids, override, boldName, text }) => {
  await createOrUpdateMember(members);
  const line = { content: { data: { members: ids } }, creator: { id: "u9", name: "Ann" } };
  expect(await getHistoryMemberText(line, override, boldName)).toBe(text);
});
