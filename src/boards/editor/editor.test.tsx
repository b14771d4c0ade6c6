/** Tests the post editor with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, screen } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { closed, shows } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, it, vi } from "vitest";
import { boards } from "@/boards/feature";
import { fetchEventDetail, fetchEventList } from "@/boards/posts/fetchPosts";
import { MediaType } from "@/formats/MediaType";
import { kit } from "@/kit/feature";
import { ModalName, type ModalProperties } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchGroupList } from "@/messaging";
import { FileService } from "@/services/api/FileService";

// Without a factory, Vitest takes the module from a __mocks__ folder beside it, or else mocks its
// exports automatically. The call is hoisted, so it takes effect before the imports above are
// evaluated.
vi.mock("@/kit/buttons/usePressGuard");

const client = setUpClientSession();
/**
 * Set anew before each test, so a test must read it inside its own body and not while the tests
 * are being collected.
 */
let groupId: string;

/**
 * Returns the id of the new group. Mina, who is signed in, and Daniel are both members, so either
 * of them can act on its posts through the service.
 */
const addGroup = (name: string) => client.steer.addChat({ name, memberIds: [mina.id, daniel.id] });

// The group has to exist before fetchGroupList runs, since the app learns of it only from that
// answer. A group added later, as in the last test, needs another fetch.
beforeEach(async () => {
  groupId = addGroup("Studio");
  await client.signIn(mina.id);
  await fetchGroupList();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  // Vitest runs a function returned from beforeEach after the test. The spies on FileService and
  // URL would otherwise still be in place in the next one.
  return () => vi.restoreAllMocks();
});

/**
 * Waits for the name of the general category, so that no test types before the form is there. A
 * form that opens in another category never shows that name as its own, so such tests open the
 * modal themselves and wait for the other name.
 */
async function show(properties: Partial<ModalProperties[ModalName.CREATE_EVENT_MODAL]> = {}) {
  act(() => modalManager.open(ModalName.CREATE_EVENT_MODAL, { groupId, ...properties }));
  await screen.findByText("General");
}

/**
 * Renders the modals, so it is called once in a test. To open the editor again in the same
 * rendering, with the input that was kept, a test calls show.
 */
function open(properties?: Parameters<typeof show>[0]) {
  renderWithModals(null, { ...kit.modals, ...boards.modals });
  return show(properties);
}

/**
 * Contains refused and lost attempts too, in the order they were made, so its length tells how
 * often the app has tried.
 */
const bodiesOf = (path: string) => client.steer.requests(path).map(({ body }) => body);
/**
 * Asks the service directly instead of the app's database, so it shows what was really posted.
 */
const titlesIn = (group_id: string) => {
  const { events } = client.steer.as(mina.id).post("/chat/v1/event/list", { group_id }) as {
    events: { title: string }[];
  };
  return events.map(({ title }) => title);
};
/**
 * Takes the last button of that name. While the question about deleting is open there are two
 * named "Delete", and the later one belongs to the question.
 */
const press = async (name: string) => {
  const buttons = await screen.findAllByRole("button", { name });
  await userEvent.click(buttons.at(-1) as HTMLElement);
};
const title = () => screen.getByRole<HTMLInputElement>("textbox", { name: /Title/ });

/**
 * Finds the file input by a part of its accept attribute. The files are made without a type, so
 * applyAccept must be off, or user-event would filter them out.
 */
function pick(accepted: string, ...names: string[]) {
  const input = document.querySelector(`input[accept*="${accepted}"]`) as HTMLInputElement;
  const files = names.map((name) => new File([name], name));
  return userEvent.upload(input, files, { applyAccept: false });
}

it("names what is missing, and sends nothing", async () => {
  await open({ selectedCategory: "ALL", content: " \n" });
  await userEvent.type(title(), "  ");
  await press("Save");
  // Blank text counts as missing in both fields. The category is not among the problems, although
  // startForm turns "ALL" into an empty category_id.
  const problems = screen.getAllByRole("alert").map((alert) => alert.textContent);
  expect(problems).toEqual(["Post title is required", "Please enter content."]);
  expect(bodiesOf("event/create")).toEqual([]);
});

it("keeps its input through a failed upload, a refusal and a lost request, and uploads each file once", async () => {
  const uploaded: string[] = [];
  let failsFor = "b.png";
  // Takes one file for each call. It throws before it records the name, so the list has only the
  // uploads that succeeded, and a name found twice in it would mean a repeated upload.
  vi.spyOn(FileService, "uploadFiles").mockImplementation(async ([file]) => {
    const name = file?.name ?? "";
    if (name === failsFor) throw new Error("The line is cut");
    uploaded.push(name);
    return [{ id: name, url: name, origin_name: name, file_type: MediaType.photo }];
  });
  const release = vi.spyOn(URL, "revokeObjectURL");
  await open({ content: "See https://paper.example/a" });
  await userEvent.type(title(), "Paper");
  await pick("image", "a.png", "b.png");
  await pick(".pdf", "one.pdf");
  // With one.pdf already there, ten more would make 11, which is over MOST_FILES. The whole batch
  // is refused, not just the last file, and two.pdf still fits afterwards.
  await pick(".pdf", ...Array.from({ length: 10 }, (_, number) => `too many ${number}.pdf`));
  await pick(".pdf", "two.pdf");

  await press("Save");
  await shows(/b\.png/);
  // The upload comes before the post, so a failed file means that no post was even tried.
  expect(bodiesOf("event/create")).toEqual([]);
  failsFor = "";
  client.steer.fail("event/create", { code: 403, message: "You cannot write here." });
  await press("Save");
  await shows("You cannot write here.");
  client.steer.drop("event/create");
  await press("Save");
  await shows(/Cannot connect/);
  await press("Save");
  await closed();

  expect(titlesIn(groupId)).toEqual(["Paper"]);
  expect(uploaded.sort()).toEqual(["a.png", "b.png", "one.pdf", "two.pdf"]);
  // The third request is the one that succeeded: the first got the 403 and the second was dropped.
  // Two pictures picked for one text give three blocks, because the second picture gets its own
  // block and an empty text follows it.
  expect(bodiesOf("event/create")[2]).toMatchObject({
    attachment_files: [{ url: "one.pdf" }, { url: "two.pdf" }],
    content_list: [
      { image: { url: "a.png" }, webContent: { url: "https://paper.example/a" } },
      { image: { url: "b.png" } },
      { content: "", images: [] },
    ],
  });
  // The ten refused documents are released at once, and the two pictures and two documents that
  // were kept are released when the editor is done with them: 10 + 4 = 14.
  expect(release).toHaveBeenCalledTimes(14);
});

it("makes one post of two presses when the answer is lost, and the app cannot look for the post at once", async () => {
  await open({ content: "Hello" });
  await userEvent.type(title(), "Plan");
  // The service creates the post, but its answer is lost. The list is dropped as well, so the app
  // cannot find out during the first press that the post exists.
  client.steer.drop("event/create", { afterActing: true });
  client.steer.drop("event/list");
  await press("Save");
  await shows(/Cannot connect/);
  await press("Save");
  await closed();
  // The array with one expect.anything() demands exactly one create request over both presses, so
  // the second press has to find the post instead of sending it again.
  expect([titlesIn(groupId), bodiesOf("event/create")]).toEqual([["Plan"], [expect.anything()]]);
});

it("brings back what Escape has closed, but not over a message's text, and drops it with the close button", async () => {
  await open();
  await userEvent.type(title(), "Plan{Escape}");
  await closed();
  // Given content starts a form of its own, so the title is empty here. The earlier draft is not
  // overwritten by it and comes back at the next opening without content.
  await show({ content: "From a message" });
  expect(title().value).toBe("");
  await userEvent.keyboard("{Escape}");
  await show();
  expect(title().value).toBe("Plan");
  await press("Close");
  await show();
  expect(title().value).toBe("");
});

it("posts what was written for one category to no other one", async () => {
  const asOwner = client.steer.as(mina.id);
  const { id } = asOwner.post("/chat/v1/event/category/create", { group_id: groupId, title: "Managers only" }) as {
    id: string;
  };
  await open();
  await press("Close");
  act(() => modalManager.open(ModalName.CREATE_EVENT_MODAL, { groupId, selectedCategory: id }));
  await screen.findByText("Managers only");
  await userEvent.type(title(), "Salaries{Escape}");
  // This is the id of the general category. The draft belongs to another category, so it must not
  // appear here, but it has to survive until that category is opened again.
  await show({ selectedCategory: `${groupId}_general` });
  expect(title().value).toBe("");
  await userEvent.keyboard("{Escape}");
  // "ALL" names no particular category, so the draft comes back together with its own one. That is
  // why the wait is for "Managers only" in all three rounds.
  for (const selectedCategory of ["ALL", id, "ALL"]) {
    act(() => modalManager.open(ModalName.CREATE_EVENT_MODAL, { groupId, selectedCategory }));
    await screen.findByText("Managers only");
    expect(title().value).toBe("Salaries");
    await userEvent.keyboard("{Escape}");
  }
});

it("saves only what was changed here, over the changes of another device", async () => {
  const [id = ""] = client.steer.addPosts(groupId, mina.id, 1);
  await fetchEventList({ group_id: groupId });
  await open({ eventId: id });
  await userEvent.type(title(), " again");
  const onBoard = (path: string, body: object) =>
    client.steer.as(mina.id).post(`/chat/v1/event/${path}`, { id, ...body });
  // Kept apart from the title because these changes must survive the save. The title was changed
  // on both sides, and there the one typed here wins.
  const changes = { allow_comment: false, content_list: [{ content: "Written elsewhere" }] };
  onBoard("update", { title: "Elsewhere", category_id: `${groupId}_general`, ...changes });
  await press("Save");
  await closed();
  // The second, empty block comes from readForm, which adds a text block below the last one when
  // that has content.
  expect(onBoard("detail", {})).toMatchObject({
    ...changes,
    title: "Post 1 again",
    content_list: [{ content: "Written elsewhere" }, { content: "" }],
  });
});

it("asks before it deletes, stays after a refusal, and closes when the post is gone", async () => {
  const [eventId = ""] = client.steer.addPosts(groupId, mina.id, 1);
  await fetchEventList({ group_id: groupId });
  await open({ eventId });
  await userEvent.type(title(), " again");
  // The like changes the stored post while the editor is open. Fetching it must not replace the
  // title that has been typed, which is checked after the refusal.
  client.steer.as(daniel.id).post("/chat/v1/event/like", { id: eventId });
  await act(() => fetchEventDetail(eventId));

  // The first press only opens the question. The second one hits the button inside it, since press
  // takes the last match.
  async function deleteIt() {
    await press("Delete");
    await screen.findByText("Are you sure you want to delete this post?");
    await press("Delete");
  }
  client.steer.fail("event/delete", { code: 403, message: "Not now." });
  await deleteIt();
  await shows("Not now.");
  expect(title().value).toBe("Post 1 again");
  await deleteIt();
  await closed();
  expect(titlesIn(groupId)).toEqual([]);
});

it("names each of several groups that failed, and tries only those again", async () => {
  const groupIds = [groupId, "", addGroup("Choir"), addGroup("Climbers")];
  await fetchGroupList();
  await open({ groupIds, title: "For all", content: "Hello" });
  // Only groups other than the open one ask for their categories, so the two failures hit Choir
  // and Climbers, while Studio gets its post at the first press. The empty id in the list must be
  // ignored.
  client.steer.fail("event/category/list", { code: 400, message: "Not now." }, { times: 2 });
  await press("Save");
  await shows("Choir: Not now. Climbers: Not now.");
  await press("Save");
  await closed();
  // One title in each group shows that the second press did not post to Studio again.
  expect(groupIds.filter(Boolean).map(titlesIn)).toEqual([["For all"], ["For all"], ["For all"]]);
});
