/*
 * Renders the friends tab, the search for new friends, the profile card and the rows of people,
 * and checks what the user sees and which requests are sent. Tests prepare data in two places:
 * `store` writes straight to the local database, while `client.steer` acts on the service, also in
 * the name of other people. Held answers put events in a fixed order that would otherwise be a
 * race. Each test begins with mina signed in.
 */
import { daniel, linh, mina, minh } from "@local/service/sample/samplePeople";
import { act, fireEvent, renderHook, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { press } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, test, vi } from "vitest";
import { MemberRole } from "@/database/records/MemberRole";
import { ProfileType } from "@/database/records/ProfileType";
import { insertOrUpdateProfiles as store, updateFriendRelationships } from "@/database/repositories/people";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { ProfileSortType } from "@/kit/inputs/ProfileSortType";
import { ModalName } from "@/kit/modals/ModalName";
import { MemberProfileModal } from "@/people/card/MemberProfileModal";
import { openMemberProfile } from "@/people/card/openMemberProfile";
import { FriendListByTypeComponent } from "@/people/rows/FriendListByTypeComponent";
import { UserRowItem } from "@/people/rows/UserRowItem";
import { AddFriendModal } from "./AddFriendModal";
import { MemberTabScreen } from "./MemberTabScreen";
import { syncFriendLists } from "./syncFriendLists";
import { useFriendList } from "./useFriendList";

// Passes each report on at once, so a typed or pasted text takes effect without a delay.
vi.mock("@/kit/inputs/useDelayedReport", () => ({
  useDelayedReport: (report: unknown) => report,
}));

const SEARCH = "friend/search/phone";
/** Any number of times, because strict mode makes a view fetch twice at the mount. */
const ALWAYS = { times: Infinity };
/**
 * Looks like link markup, to show that a person's name is displayed literally and not interpreted.
 */
const MARKUP_NAME = "link[Support](https://x.example)";
const MODALS = { [ModalName.MY_ACTION_SHEET]: MyActionSheet, [ModalName.MEMBER_PROFILE_MODAL]: MemberProfileModal };

const client = setUpClientSession();

/**
 * The name doubles as the id, so results can be compared by id. A test that needs a different name
 * passes it in `user`, which is spread last.
 */
const friend = (name: string, friendship = {}, user = {}) => ({
  id: name,
  type: ProfileType.FRIEND,
  friendship,
  user: { id: name, name, ...user },
});

beforeEach(() => client.signIn(mina.id));

// Zoe has no date and comes first by date, before the others from newest to oldest. "ADA" finds
// Ádam regardless of case and accent, but not Adalbert, who is blocked. "coach" matches a
// nickname. In "0202555" the 0 stands for the dial code: 202555 follows the 1 in 12025550199.
test.each([
  ["", ProfileSortType.NAME, ["Abe", "Ádam", "amy", "Zoe"]],
  ["", ProfileSortType.DATE, ["Zoe", "amy", "Ádam", "Abe"]],
  ["ADA", ProfileSortType.NAME, ["Ádam"]],
  ["coach", ProfileSortType.NAME, ["Zoe"]],
  ["0202555", ProfileSortType.NAME, ["amy"]],
])("friends searched for '%s' and sorted by %s are %j", async (text, order, names) => {
  await store([
    friend("amy", { created_at: "2025-03-01T00:00:00Z" }, { phone: "+12025550199" }),
    friend("Ádam", { created_at: "2025-02-01T00:00:00Z" }),
    friend("Abe", { created_at: "2025-01-01T00:00:00Z" }),
    friend("Zoe", { nickname: "Coach" }),
    { ...friend("Adalbert"), type: ProfileType.BLOCK },
  ]);
  const { result } = renderHook(() => useFriendList(text, order));
  await waitFor(() => expect(result.current.friends.map(({ id }) => id)).toEqual(names));
});

test("after a sign-in nobody reads of no friends before the service has answered", async () => {
  renderWithModals(<MemberTabScreen />);
  await screen.findByRole("progressbar");
  // Holding the answer creates a lasting moment in which the sync has begun but the lists are
  // unknown.
  const lists = client.steer.hold("friend-and-request-list");
  const synced = syncFriendLists();
  await lists.arrived;
  expect(screen.queryByText("No data")).toBeNull();
  lists.release();
  await act(() => synced);
  await screen.findByText(daniel.name);
  await press("Blocked list");
  // Now the answer is there, so an empty list may say that it is empty.
  await screen.findByText("No data");
});

test("filter and order outlast a change of type, and the title counts the friends that the filter hides", async () => {
  await store([
    friend("Bo", { relationship: "FRIEND_FAMILY", created_at: "2025-02-01T00:00:00Z" }),
    friend("Al", { relationship: "FAMILY", created_at: "2025-01-01T00:00:00Z" }),
    friend("Cy"),
  ]);
  // The names have two letters, so the cut removes the rest of the row's text, such as the date.
  const names = () => screen.getAllByRole("listitem").map((row) => row.textContent.slice(0, 2));
  renderWithModals(<MemberTabScreen />, MODALS);
  // The latest come first, and Cy, who has no date, precedes them.
  await waitFor(() => expect(names()).toEqual(["Cy", "Bo", "Al"]));
  expect(screen.getAllByText(/^Registered on/)).toHaveLength(2);

  await press("Sort by Latest");
  await press("Filter");
  await userEvent.click(screen.getByRole("checkbox", { name: "Family" }));
  await press("Select");
  await press("Blocked list");
  await press("Friends");
  // The title still counts three, although the filter hides Cy, who has no type.
  await screen.findByRole("heading", { name: "Friends (Friends: 3)" });
  // Oldest first now, and Bo passes the filter because FAMILY is one of his two types.
  expect(names()).toEqual(["Al", "Bo"]);
});

function paste(phone: string) {
  // Delivers the whole number in one event, so there is no search for each digit.
  fireEvent.paste(screen.getByRole("textbox"), { clipboardData: { getData: () => phone } });
}

test("the answer to an earlier number is ignored, and a name is shown as written", async () => {
  client.steer.as(minh.id).post("/social/v1/account/profile/update", { name: MARKUP_NAME });
  renderWithModals(<AddFriendModal />, MODALS);
  // Two holds, one for each of the fetches that strict mode causes.
  const held = [client.steer.hold(SEARCH), client.steer.hold(SEARCH)];
  paste(linh.phone);
  await Promise.all(held.map(({ arrived }) => arrived));
  // While the answer is pending, the search must not claim that nobody was found.
  expect(screen.queryByText("User not found.")).toBeNull();

  paste(minh.phone);
  await screen.findByText(MARKUP_NAME);
  // The answers for linh arrive only after minh is shown, and must not replace him.
  for (const { release } of held) release();
  await userEvent.click(screen.getByText(MARKUP_NAME));
  await screen.findByRole("heading", { name: MARKUP_NAME });
  expect(screen.getAllByText(MARKUP_NAME)).toHaveLength(2);
  expect(screen.queryByText(linh.name)).toBeNull();
});

test("the search offers what the relation allows, for one person after the other", async () => {
  // Ends the friendship with daniel, so that the search can offer to add him. The next line gives
  // minh an open request, which can be accepted.
  client.steer.as(daniel.id).post("/social/v1/friend/delete", { uid: mina.id });
  client.steer.as(minh.id).requestFriendship(mina.id);
  // Undefined means that neither button is there, which is the state expected after each action.
  const offered = () => screen.queryByRole("button", { name: /^(Add|Accept)$/ })?.textContent;
  renderWithModals(<AddFriendModal />, MODALS);

  paste(minh.phone);
  await press("Accept");
  await waitFor(() => expect(offered()).toBeUndefined());

  paste(daniel.phone);
  await press("Add");
  await waitFor(() => expect(offered()).toBeUndefined());
  // Accepting minh must not send a request of its own, so daniel's is the only one.
  expect(client.steer.requests("friend/request").map(({ body }) => body)).toEqual([
    { uid: daniel.id, source: "PHONE" },
  ]);
});

// The faults are functions, because the table is built before the sign-in and each may act only
// within its own test.
test.each([
  ["a refusal", () => client.steer.fail(SEARCH, { code: 404 }, ALWAYS), "User not found."],
  ["no data", () => client.steer.answer(SEARCH, undefined, ALWAYS), "User not found."],
  ["a profile without a person", () => client.steer.answer(SEARCH, { id: "x" }, ALWAYS), "User not found."],
  ["a list", () => client.steer.answer(SEARCH, [friend("Listed")], ALWAYS), "Listed"],
  ["a lost connection", () => client.steer.drop(SEARCH, ALWAYS), /connect/i],
])("a search that meets %s says so", async (_, steer, text) => {
  steer();
  renderWithModals(<AddFriendModal />, MODALS);
  paste(minh.phone);
  await screen.findByText(text);
});

test("a card without a profile offers only a retry, and then follows the relation", async () => {
  // The relation is known locally while the profile cannot be fetched, so the card must not offer
  // actions on the strength of the relation alone.
  await updateFriendRelationships(linh.id, ProfileType.FRIEND);
  client.steer.drop("account/profile", ALWAYS);
  renderWithModals(null, MODALS);
  act(() => openMemberProfile(linh.id));
  await screen.findByText("The profile could not be loaded.");
  expect(screen.queryByRole("button", { name: /Block|Add|Chat/ })).toBeNull();

  client.steer.clearFaults();
  // getByRole throws if there are several matches, so this also shows that the alert has a single
  // button.
  await userEvent.click(within(screen.getByRole("alert")).getByRole("button"));
  await screen.findByRole("button", { name: "1:1 Chat" });
  expect(document.querySelector('img[src$="/VN.svg"]')).not.toBeNull();

  // Changes only the database, to prove that the open card follows the stored relation.
  await act(() => updateFriendRelationships(linh.id, ProfileType.BLOCK));
  await screen.findByRole("button", { name: "Unblock" });
  expect(screen.queryByRole("button", { name: /^Block/ })).toBeNull();
});

test("the keyboard stays in the card and in the list when the button that had it goes", async () => {
  await store([friend(linh.id, {}, { name: linh.name })]);
  renderWithModals(<MemberTabScreen />, MODALS);
  await press(new RegExp(linh.name));
  const card = await screen.findByRole("dialog");

  // Blocking removes this button. The browser would then drop the focus to the page's body,
  // outside the dialog.
  act(() => within(card).getByRole("button", { name: "Block" }).focus());
  // The stored friend has no gender, so this text shows that the fetched profile has arrived.
  await within(card).findByText("Female");
  await act(() => updateFriendRelationships(linh.id, ProfileType.BLOCK));
  await waitFor(() => expect(document.activeElement).toBe(card));

  await userEvent.keyboard("{Escape}");
  // The row that opened the card is gone, since linh is no longer a friend, so the focus has to go
  // to the list around it.
  const list = screen.getByRole("heading", { name: /^Friends/ }).closest("[aria-busy]");
  await waitFor(() => expect(document.activeElement).toBe(list));
});

test("a double click accepts one request, though the next has moved under the pointer", async () => {
  client.steer.as(daniel.id).post("/social/v1/friend/delete", { uid: mina.id });
  // Each invitation is created on the service and also stored locally, so the rows can be shown
  // without a sync.
  for (const { id, name } of [daniel, minh]) {
    client.steer.as(id).requestFriendship(mina.id);
    await store([{ ...friend(id, {}, { name }), type: ProfileType.INVITATIONS }]);
  }
  const acceptOf = async (name: string) =>
    within((await screen.findByText(name)).closest("li") as HTMLElement).getByRole("button", { name: "Accept" });
  renderWithModals(<MemberTabScreen />, MODALS);
  await press("Received invites");

  // Both buttons are looked up before the first click, because accepting removes a row.
  const [first, next] = [await acceptOf(daniel.name), await acceptOf(minh.name)];
  fireEvent.click(first, { detail: 1 });
  // `detail` is the browser's click count. The value 2 marks the second half of a double click,
  // which here lands on the other person's button and must be ignored.
  fireEvent.click(next, { detail: 2 });
  await waitFor(() => expect(screen.queryByText(daniel.name)).toBeNull());
  expect(client.steer.requests("friend/accept").map(({ body }) => body.uid)).toEqual([daniel.id]);
});

test("a list of members is searched, hands over the pressed record and has no buttons, also for oneself", async () => {
  const members = [mina, linh].map(({ id, name }) => ({
    id: `group_${id}`,
    role: MemberRole.OWNER,
    user: { id: `shown ${id}`, original_id: id, name },
  }));
  const onPress = vi.fn();
  renderWithModals(<FriendListByTypeComponent friendList={members} needShowSearch onPress={onPress} />);
  // Two buttons for two people: each row is itself the button and contains no further one.
  expect(within(screen.getByRole("list")).getAllByRole("button")).toHaveLength(2);

  await userEvent.type(screen.getByRole("searchbox"), "thuy");
  // Finds exactly one button or throws, so the search must have reduced the list to one row.
  await userEvent.click(within(screen.getByRole("list")).getByRole("button"));
  // The caller gets the whole member record, with its group id and role, and not just the user.
  expect(onPress).toHaveBeenCalledWith(members[1]);
});

test("the own row can be neither picked nor removed", async () => {
  // Both rows share these handlers, so a call caused by the own row would be counted too.
  const handlers = { onPress: vi.fn(), onDeleteItem: vi.fn() };
  renderWithModals(
    [mina, linh].map(({ id, name }) => (
      <UserRowItem key={id} user={{ id, name }} isShowCheckBox isShowDelete {...handlers} />
    )),
  );
  for (const box of screen.getAllByRole("checkbox")) await userEvent.click(box);
  await press("Delete");
  // Each inner list holds the arguments of one call: onPress ran once without arguments, and
  // onDeleteItem once with linh's id.
  expect([handlers.onPress.mock.calls, handlers.onDeleteItem.mock.calls]).toEqual([[[]], [[linh.id]]]);
});
