/*
 * Checks the member buttons and the member panel against a client session with sample people.
 * Before each test Mina signs in and reads a fresh group that she shares with Daniel and Emma. The
 * first two tests draw altered copies of that group and of Daniel's member row, to reach each type
 * and role without setting it up on the service. The last one uses the stored group, since it
 * needs real messages. The `fake-indexeddb/auto` import stands first because it installs the
 * global database that later modules may use.
 */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { pretendLayout } from "@tests/support/pretendLayout";
import { renderWithModals } from "@tests/support/renderWithModals";
import type { ReactNode } from "react";
import { beforeEach, expect, it, vi } from "vitest";
import { getGroupMemberRowId } from "@/database/records/chatIds";
import type { Group } from "@/database/records/Group";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getGroup } from "@/database/repositories/groups";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { ModalName } from "@/kit/modals/ModalName";
import { fetchGroupList, fetchGroupMessages } from "@/messaging";
import { MemberActionButtons } from "./MemberActionButtons";
import { MemberPanel } from "./MemberPanel";

// Vitest hoists this call above the imports, so the buttons already get the replaced module when
// they load.
vi.mock("@/kit/buttons/usePressGuard");

const client = setUpClientSession();
const { NORMAL, PERSONAL, OPEN_CHAT } = GroupType;
const { OWNER, ADMIN, MEMBER } = MemberRole;
const { FRIEND, BLOCK } = ProfileType;
/**
 * Set anew before each test. The helpers below read it when called, so they work inside a test but
 * not in an `it.each` table, which is built before any `beforeEach` runs.
 */
let stored: Group;

beforeEach(async () => {
  // A DOM without layout reports a height of 0, with which a list that draws only the visible rows
  // could stay empty.
  vi.spyOn(Element.prototype, "clientHeight", "get").mockReturnValue(600);
  pretendLayout();
  // The order matters: the chat must exist before the list is fetched, and the fetch must finish
  // before `getGroup` can find the group in the database.
  const groupId = client.steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id, emma.id] });
  await client.signIn(mina.id);
  await fetchGroupList();
  stored = (await getGroup(groupId)) as Group;
});

/**
 * The id of the stored group is kept, so a request made from the altered copy still names a group
 * that the service knows.
 */
const groupOf = (group_type: GroupType, role: MemberRole) => ({ ...stored, group_type, group_role: { role } }) as Group;
/**
 * The name contains a tag, which the alert must show as plain text. `changes` is spread last and
 * replaces whole fields, so a changed `user` has just the properties given in the table.
 */
const memberOf = (changes: object = {}) =>
  ({
    id: getGroupMemberRowId(stored.id, daniel.id),
    member_id: daniel.id,
    role: MEMBER,
    is_active: true,
    user: { id: daniel.id, name: "<b>Dan" },
    ...changes,
  }) as GroupMember;

/**
 * The alert is registered so that the question from `askToConfirm` is really drawn.
 */
const draw = (page: ReactNode) => renderWithModals(page, { [ModalName.ALERT]: MyAlertDialog });

// The columns are the group type, the user's role, the relation, the changes to the member and the
// expected titles. `toEqual` also checks their order and that there are no others, so an empty
// array means no buttons at all.
it.each([
  [NORMAL, OWNER, FRIEND, {}, ["Remove from group", "Change Permissions", "1:1 Chat", "Call"]],
  [NORMAL, ADMIN, undefined, {}, ["1:1 Chat"]],
  [NORMAL, OWNER, BLOCK, {}, ["Profile"]],
  [NORMAL, OWNER, undefined, { user: { id: daniel.id, acc_type: "anonymous" } }, []],
  [OPEN_CHAT, OWNER, undefined, {}, ["Spam"]],
  [OPEN_CHAT, OWNER, undefined, { is_isolated: true }, ["Unmark as Spam"]],
  [OPEN_CHAT, ADMIN, undefined, {}, []],
  [PERSONAL, OWNER, undefined, {}, ["Add Friend"]],
])("offers in a %s group, to its %s, for the relation %s and %j: %j", (type, role, relation, changes, titles) => {
  const profile = { type: relation } as Profile;
  draw(<MemberActionButtons group={groupOf(type, role)} member={memberOf(changes)} profile={profile} />);
  expect(screen.queryAllByRole("button").map((button) => button.textContent)).toEqual(titles);
});

it.each([
  [NORMAL, MEMBER, "Change Permissions", "<b>Dan's permission to Admin", "Apply", "member/promote"],
  [NORMAL, ADMIN, "Change Permissions", "<b>Dan's role", "Apply", "member/demote"],
  [OPEN_CHAT, MEMBER, "Spam", "Isolate Member", "Yes, I understand", "member/isolate"],
])("asks before it changes a %s group's %s", async (type, role, button, question, answer, path) => {
  // Daniel starts as a plain member on the service, so he is promoted there before the demotion.
  // That request has a different path from the one counted below.
  if (role === ADMIN)
    client.steer.as(mina.id).post("/chat/v1/member/promote", { group_id: stored.id, members: [daniel.id] });
  draw(<MemberActionButtons group={groupOf(type, OWNER)} member={memberOf({ role })} profile={null} />);
  await userEvent.click(screen.getByRole("button", { name: button }));
  const alert = await screen.findByRole("alertdialog");
  expect(alert.textContent).toContain(question);
  // Without this check, the test would also pass if the first press had already sent the request.
  expect(client.steer.requests(path)).toEqual([]);
  await userEvent.click(within(alert).getByRole("button", { name: answer }));
  await waitFor(() => expect(client.steer.requests(path)).toHaveLength(1));
});

it("shows only that member's messages and links", async () => {
  // Emma's link is the counterexample: without it, a panel that ignored the sender would pass too.
  for (const [{ id }, url] of [
    [daniel, "https://his.example"],
    [emma, "https://hers.example"],
  ] as const)
    client.steer.as(id).send(stored.id, url, { content: { message: url, webContent: { url } } });
  await fetchGroupMessages(stored.id);
  draw(<MemberPanel group={stored} member={memberOf()} onClose={() => {}} />);
  // Waiting for his link first proves that the content has loaded. Before that, the absence of
  // hers would mean nothing.
  await screen.findAllByText(/his\.example/);
  expect(screen.queryByText(/hers\.example/)).toBeNull();

  // The links tab reads from the stored media rather than the message list, so the sender is
  // checked there again.
  await userEvent.click(screen.getByRole("tab", { name: "Media" }));
  await userEvent.click(screen.getByRole("tab", { name: "Link" }));
  await screen.findAllByText(/his\.example/);
  expect(screen.queryByText(/hers\.example/)).toBeNull();
});
