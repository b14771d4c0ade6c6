/*
 * Checks the names that each kind of group accepts: a normal group only needs some text, an open
 * chat also restricts the characters.
 */
import { expect, it } from "vitest";
import { GroupType } from "@/database/records/GroupType";
import { findNameProblem } from "./findNameProblem";

const { NORMAL, OPEN_CHAT } = GroupType;

// The decomposed Vietnamese name and the Hindi one pass because marks may follow a letter; the
// lone accent fails for want of one.
it.each([
  [NORMAL, "my_group!", undefined],
  [NORMAL, "  ", "title_chat_option_group_name_not_empty"],
  [OPEN_CHAT, " 서울 sketchers 2 ", undefined],
  [OPEN_CHAT, "Hà Nội 서울".normalize("NFD"), undefined],
  [OPEN_CHAT, "हिन्दी", undefined],
  [OPEN_CHAT, "  ", "invalid_create_open_chat_required"],
  [OPEN_CHAT, "my_group", "invalid_open_chat_name_validate"],
  [OPEN_CHAT, "\u0301", "invalid_open_chat_name_validate"],
])("a %s group named %j", (groupType, name, problem) => {
  expect(findNameProblem(name, groupType)).toBe(problem);
});
