/*
 * Checks the way of a mention through a text, from the members offered after "@" to the inserted
 * name, its deletion as a whole and the ids that are finally reported. Texts are written with
 * their caret in them, and placeMentions supplies the positions that the field would otherwise
 * remember.
 */
import { expect, test } from "vitest";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { UserModel } from "@/database/records/User";
import { findCandidates, getMentionedIds, insertMention, placeMentions, widenDeletion } from "./mentions";

/**
 * The name serves as id too, so expected ids read as names. Several names begin with another one,
 * which is where a wrong match would show.
 */
const members = ["John", "Johnny", "Kim", "Kim Minsu", "김지훈", "Nguyễn Đức", "Kim (Work)"].map((name) => ({
  ...GroupMemberModel.toRow({ id: name, member_id: name }),
  user: UserModel.toRow({ id: name, name }),
}));
const mention = (name: string) => ({ memberId: name, name });
/** "|" marks the caret. */
const field = (written: string) => ({ text: written.replace("|", ""), caret: written.indexOf("|") });

test.each<[string, string[], string[]]>([
  ["Hi @jo|", [], ["John", "Johnny"]],
  ["안녕@지|", [], ["김지훈"]],
  ["@nguyen du|", [], ["Nguyễn Đức"]],
  ["@kim (|, and @jo", [], ["Kim (Work)"]],
  ["@Kim and @Kim Mi|", ["Kim"], ["Kim Minsu"]],
  ["@Kim Minsu and @ki|", ["Kim Minsu"], ["Kim", "Kim (Work)"]],
  ["@John |", ["John"], []],
  ["@John @jo|", ["John"], ["Johnny"]],
  ["deleted, and again @jo|", ["John"], ["John", "Johnny"]],
  ["meet @ |", [], []],
  ["@jo\n|", [], []],
  ["|@jo", [], []],
])("%j with %j chosen offers %j", (written, chosen, offered) => {
  const { text, caret } = field(written);
  expect(
    findCandidates({ text, caret }, placeMentions(text, chosen.map(mention)).slice(0, 1), members).map(({ id }) => id),
  ).toEqual(offered);
});

test.each([
  ["Hi @jo|", "John", "Hi @John |"],
  ["@지|", "김지훈", "@김지훈 |"],
  ["@nguyễn đ|ơi @jo", "Nguyễn Đức", "@Nguyễn Đức |ơi @jo"],
])("choosing in %j inserts %s", (written, name, result) => {
  expect(insertMention(field(written), mention(name))).toEqual(field(result));
});

// In the second case one letter, at 3 to 4, is deleted. It lies in the mention that covers 0 to 6
// with its space, so all six characters go and the caret moves to 0.
test.each([
  ["Hi @John ", "Hi @John|", "Hi |"],
  ["@John and @John ", "@Jo|n and @John ", "|and @John "],
  ["Hi @John there", "Hi|ohn there", "Hi|there"],
  ["Hi @John there", "|", "|"],
  ["Hi @John there", "Hi @John |here", "Hi @John |here"],
  ["Hi @John there", "Hi|@John there", "Hi|@John there"],
  ["Hi @John there", "x|", "x|"],
])("%j changed to %j becomes %j", (former, changed, result) => {
  const mentions = placeMentions(former, [mention("John")]);
  expect(widenDeletion({ text: former, mentions }, field(changed))).toEqual(field(result));
});

test.each([
  ["@John @John hi", ["John"]],
  ["@Johnny hi", []],
  ["hi @John\n@Kim (Work)", ["John", "Kim (Work)"]],
])("%j mentions %j", (text, ids) => {
  // John is given twice, as for two mentions of one member, yet his id may be reported only once.
  const mentions = placeMentions(text, ["John", "Kim (Work)", "John"].map(mention));
  expect(getMentionedIds({ text, mentions })).toEqual(ids);
});
