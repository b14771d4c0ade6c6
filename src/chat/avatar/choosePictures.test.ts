/*
 * Checks which pictures stand for a group, by its type, the user's role in it and its own avatar,
 * and in which order the grid takes the members. The rows are built in memory and passed straight
 * to `choosePictures`. The sign-in matters all the same, as the choice of the other person depends
 * on who the user is.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { beforeEach, expect, test } from "vitest";
import { GroupModel, type GroupPatch } from "@/database/records/Group";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import { UserModel } from "@/database/records/User";
import { choosePictures } from "./choosePictures";

const { OWNER, ADMIN, MEMBER } = MemberRole;
const { PERSONAL, NORMAL, SUPPORT_FOLDER, MYSELF_FOLDER } = GroupType;

const pictureOf = (name: string) => `https://pictures.example/${name}.png`;
const member = (id: string, role?: MemberRole) => ({
  ...GroupMemberModel.toRow({ id, member_id: id, role }),
  user: UserModel.toRow({ id, original_id: id, avatar: pictureOf(id) }),
});
const pair = [member("me"), member("ann")];
const asOwner = { group_role: { role: OWNER } };

// Makes "me" the user, so that "ann" is the other one of the pair.
beforeEach(() => signInToEmptyDatabase("me"));

test.each<[string, Partial<GroupPatch>, object]>([
  ["a one-to-one chat shows the other", { group_type: PERSONAL }, { kind: "single", address: pictureOf("ann") }],
  [
    "so does a support chat to its staff",
    { group_type: SUPPORT_FOLDER },
    { kind: "single", address: pictureOf("ann") },
  ],
  ["its owner sees the support sign", { group_type: SUPPORT_FOLDER, ...asOwner }, { kind: "support" }],
  [
    "a picture of its own wins",
    { group_type: SUPPORT_FOLDER, ...asOwner, avatar: pictureOf("own") },
    { kind: "single", address: pictureOf("own") },
  ],
  ["a memo folder without one shows the grid", { group_type: MYSELF_FOLDER }, { kind: "grid" }],
])("%s", (_name, group, expected) => {
  // Compares only the properties that are named, so the memo folder's row can leave out the
  // addresses of its grid.
  expect(choosePictures(GroupModel.toRow({ id: "group", ...group }), pair)).toMatchObject(expected);
});

test("the grid shows four members, the greatest role first", () => {
  // The owner d comes first, then the admins c and e in their given order, then b. Without a role,
  // a ranks last and is the fifth, so it is cut.
  const members = [member("a"), member("b", MEMBER), member("c", ADMIN), member("d", OWNER), member("e", ADMIN)];
  expect(choosePictures(GroupModel.toRow({ id: "group", group_type: NORMAL }), members)).toEqual({
    kind: "grid",
    addresses: ["d", "c", "e", "b"].map(pictureOf),
  });
});
