/** Tests the list and its categories with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, linh, mina } from "@local/service/sample/samplePeople";
import { act, renderHook, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { press } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, it, vi } from "vitest";
import { CategoriesListModal } from "@/boards/categories/CategoriesListModal";
import { CategoryEditModal } from "@/boards/categories/CategoryEditModal";
import { GroupRoleSort, useGroupRoles } from "@/boards/categories/useGroupRoles";
import { getCommunityPostFilter, saveCommunityPostFilter } from "@/boards/communityFilters";
import { CreateEventModal } from "@/boards/editor/CreateEventModal";
import { database } from "@/database/database";
import { CategoryModel } from "@/database/records/BoardCategory";
import { MemberRole } from "@/database/records/MemberRole";
import { createOrUpdateGroupRoles } from "@/database/repositories/boards";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId } from "@/foundation/state/desktopSlice";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchGroupList } from "@/messaging";
import { EventListModal } from "./EventListModal";
import { EventListScreen } from "./EventListScreen";

// Without a factory, Vitest takes the replacement from a `__mocks__` folder if there is one, and
// otherwise mocks the exports automatically.
vi.mock("@/kit/buttons/usePressGuard");
// jsdom has no layout, so the list would find no row in view.
vi.spyOn(HTMLElement.prototype, "offsetWidth", "get").mockReturnValue(380);
// The same height as the `estimatedRowHeight` of the list, so measured and estimated rows agree.
vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(100);

const client = setUpClientSession();
let groupId: string;
let marketId: string;

/**
 * Changes data as Mina without going through the screen, like a change from another device. `body`
 * is spread last, so it could replace the group id.
 */
const asOwner = (path: string, body: object) =>
  client.steer.as(mina.id).post(`/chat/v1/${path}`, { group_id: groupId, ...body });
const lastRequest = (path: string) => client.steer.requests(path).at(-1)?.body;
/**
 * Compares the complete list in its order, so a surplus post fails as well as a missing one. It
 * waits, because posts arrive in several steps.
 */
const shows = (...titles: string[]) =>
  waitFor(() => expect(screen.queryAllByRole("article").map((post) => post.ariaLabel)).toEqual(titles));

// Creates one post outside "Market" and then one in it, an order that the tests rely on: where
// both are shown, the later "Máy in" comes first. The sign-in comes last, so that the client
// starts with all of this in place.
beforeEach(async () => {
  groupId = client.steer.addChat({ memberIds: [mina.id, daniel.id, linh.id] });
  client.steer.addPosts(groupId, linh.id, 1);
  // Shuts out the admins, not Mina, who has to see the category in these tests. The last save
  // below checks that this entry survives.
  const permissions = [{ role_id: `${groupId}_ADMIN`, permission: "NO_PERMISSION" }];
  marketId = (asOwner("event/category/create", { title: "Market", permissions }) as { id: string }).id;
  asOwner("event/create", { title: "Máy in", category_id: marketId });
  await client.signIn(mina.id);
});

async function openBoard() {
  // The screen reads the group from the database and shows just a loading view without it, so the
  // groups are fetched before rendering.
  await fetchGroupList();
  renderWithModals(<EventListScreen groupId={groupId} onClose={() => {}} />, {
    [ModalName.CATEGORIES_LIST_MODAL]: CategoriesListModal,
    [ModalName.CATEGORY_EDIT_MODAL]: CategoryEditModal,
    [ModalName.CREATE_EVENT_MODAL]: CreateEventModal,
    [ModalName.MY_ACTION_SHEET]: MyActionSheet,
  });
}

it("shows the stored category, another while that is hidden, and never overwrites the choice", async () => {
  saveCommunityPostFilter(groupId, { category: marketId });
  await openBoard();
  await shows("Máy in");

  await press("Set category");
  const display = await screen.findByRole("switch", { name: "Display: Market" });
  await userEvent.click(display);
  await shows("Post 1");
  // The fallback must not be written to the stored filter, or "Market" could not return by itself
  // at the end of the test.
  expect(getCommunityPostFilter(groupId).category).toBe(marketId);

  // Refuses the attempt to show the category again. The first request hid it, so this one is the
  // second; the third click goes through.
  client.steer.fail("event/category/update", { code: 400 });
  await userEvent.click(display);
  await waitFor(() => expect(client.steer.requests("event/category/update")).toHaveLength(2));
  // The switch has to fall back to off before the next click, which would otherwise not be a new
  // attempt to turn it on.
  await waitFor(() => expect(display.ariaChecked).toBe("false"));
  await userEvent.click(display);
  await shows("Máy in");
});

it("does not call a board empty that could not be fetched, and fetches it again", async () => {
  // Dropped without limit, so that no automatic repetition can succeed before the faults are
  // cleared.
  for (const path of ["event/list", "event/category/list"]) client.steer.drop(path, { times: Infinity });
  await openBoard();
  await screen.findByText("Cannot connect to the server!");
  expect(screen.queryByText("No posts yet")).toBeNull();

  client.steer.clearFaults();
  // One press is enough for both requests, because `fetchAgain` emits an event for the categories
  // and one for the posts.
  await press("Try again");
  await shows("Post 1");
});

it("offers a new post before the categories are known, and brings back what was begun then", async () => {
  client.steer.drop("event/category/list", { times: Infinity });
  await openBoard();
  // With no categories to choose from, the posts of the whole board are listed.
  await shows("Máy in", "Post 1");
  client.steer.clearFaults();
  const title = () => screen.findByRole<HTMLInputElement>("textbox", { name: /^Title/ });
  await press("Create post");
  await userEvent.type(await title(), "Half a thought{Escape}");
  // The list has shrunk from two posts to one, which shows that the categories have arrived in the
  // meantime. The draft has to survive that change.
  await shows("Post 1");
  await press("Create post");
  expect((await title()).value).toBe("Half a thought");
});

it("says that a category which could not be replaced is not the whole board", async () => {
  // The choice "All", pressed below, depends on this setting of the group.
  asOwner("group/update", { settings: { is_show_all_category: true } });
  saveCommunityPostFilter(groupId, { category: marketId });
  await openBoard();
  await shows("Máy in");
  // Only the request for all posts is lost. The stored post of "Market" stays on the screen, so
  // the short notice has to appear above it instead of the full error view.
  client.steer.drop("event/list");
  await press("All");
  await screen.findByText("These posts are not up to date.");
  await press("Try again");
  await shows("Máy in", "Post 1");
  expect(screen.queryByText("These posts are not up to date.")).toBeNull();
});

it("shows the focused group's board as a modal", async () => {
  await fetchGroupList();
  // Before rendering, because the modal reads the focused group once, on its first render.
  appStore.dispatch(changeFocusedGroupId(groupId));
  renderWithModals(<EventListModal />);
  await shows("Post 1");
});

it("searches titles without their accents, and asks for the languages of the chosen countries", async () => {
  asOwner("group/update", { settings: { is_show_all_category: true } });
  saveCommunityPostFilter(groupId, { countries: ["KR", "VN"] });
  await openBoard();
  await shows("Máy in", "Post 1");
  // The countries are sent as languages, and not in the order of the choice: KR and VN become "vi"
  // and "ko".
  expect(lastRequest("event/list")).toEqual({ group_id: groupId, countries: ["vi", "ko"] });
  // Differs from "Máy in" in case and accent, and must still find it.
  await userEvent.type(screen.getByRole("searchbox"), "MAY");
  await shows("Máy in");
});

it("keeps the chosen rights through a write of the roles and a refusal, and those of roles that are not stored", async () => {
  await openBoard();
  // Once the button is there the categories have been stored, so the read on the next line finds
  // "Market".
  await screen.findByRole("button", { name: "Market" });
  const category = await database.table(CategoryModel).get(marketId);
  act(() => modalManager.open(ModalName.CATEGORY_EDIT_MODAL, { groupId, category }));
  await press(/^Permission for Member/);
  await userEvent.click(screen.getByRole("radio", { name: "Read only" }));
  await press("Apply");
  // Writes a role while the editor is open. The roles are read anew, and the permission just
  // chosen must not be reset by that.
  await act(() => createOrUpdateGroupRoles([{ id: `${groupId}_MEMBER`, position: 9 }]));

  client.steer.fail("event/category/update", { code: 400, message: "Not now." });
  await press("Save");
  await within(screen.getByRole("dialog")).findByText("Not now.");
  // The title was not touched in the editor, so the second attempt has to send the new one and not
  // put "Market" back.
  asOwner("event/category/update", { id: marketId, title: "Renamed elsewhere" });
  await press("Save");
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  // Arrays must agree in length and order here, so this also proves that the entry for the admins
  // is neither lost nor doubled, although their role is not stored.
  expect(lastRequest("event/category/update")).toMatchObject({
    title: "Renamed elsewhere",
    permissions: [
      { role_id: `${groupId}_MEMBER`, permission: "READ_ONLY" },
      { role_id: `${groupId}_ADMIN`, permission: "NO_PERMISSION" },
    ],
  });
});

// Without a sort the position counts. Names run backwards by plain characters, which puts "2nd"
// before "10th"; dates run from the newest. By roles it goes owner, admin, member, and the two
// members keep the order of their positions.
it.each([
  [undefined, "10th 2nd 가게 art"],
  [GroupRoleSort.BY_NAME, "가게 art 2nd 10th"],
  [GroupRoleSort.BY_CREATED_AT, "art 가게 2nd 10th"],
  [GroupRoleSort.BY_ROLES, "가게 2nd 10th art"],
])("sorts roles %s: %s", async (sort, expected) => {
  // The keys keep the order in which they are written, which supplies the positions 0 to 3. A name
  // made of digits alone, such as "10", would move to the front.
  const roles = { "10th": MemberRole.MEMBER, "2nd": MemberRole.ADMIN, 가게: MemberRole.OWNER, art: MemberRole.MEMBER };
  await createOrUpdateGroupRoles(
    Object.entries(roles).map(([name, role], position) => {
      // The position serves as the month too, so the roles date from January to April 2025, and
      // sorting by date gives the exact reverse of the default.
      return { id: name, group_id: "sorted", name, role, position, created_at: new Date(2025, position) };
    }),
  );
  // A group id of its own keeps the roles of the board's group out of the result.
  const { result } = renderHook(() => useGroupRoles("sorted", sort));
  await waitFor(() => expect(result.current.map(({ name }) => name).join(" ")).toBe(expected));
});
