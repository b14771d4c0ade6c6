/** Tests a post's detail and comments with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { act, render, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { press, shows } from "@tests/support/dialogSteps";
import { pretendLayout } from "@tests/support/pretendLayout";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, it, vi } from "vitest";
import { boards } from "@/boards/feature";
import { FolderStatus } from "@/database/records/GroupFolder";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { heldSavesDone } from "@/foundation/closing";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { kit } from "@/kit/feature";
import { copyToClipboard } from "@/kit/feedback/clipboard";
import { ToastHost } from "@/kit/feedback/ToastHost";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchGroupDetail } from "@/messaging";

vi.mock("@/kit/buttons/usePressGuard");
// The test that copies a comment checks the text passed to this mock.
vi.mock("@/kit/feedback/clipboard");
// Keeps code that scrolls to an element from failing in a test DOM without this method.
Element.prototype.scrollIntoView = () => {};

const client = setUpClientSession();
let groupId: string;
/**
 * Set before each test and read by the helpers at the time of the call, so a test that assigns
 * another post redirects them all.
 */
let postId: string;

/**
 * Acts for a member directly at the service, past the app's own client. The answer is there at
 * once, without await, and such calls do not appear among the requests that bodiesOf returns.
 */
const call = <Answer,>(userId: string, path: string, body: Record<string, unknown>) =>
  client.steer.as(userId).post(`/chat/v1/${path}`, body) as Answer;

/** Adds a comment and returns the id of the newest top-level one. */
const comment = (userId: string, content: string, more = {}) =>
  call<{ comments: { id: string }[] }>(userId, "event/create-comment", {
    id: postId,
    content: { content },
    ...more,
  }).comments.at(-1)?.id;

// Mina is the signed-in reader, and Daniel writes the post. The chat must exist before the post,
// and the sign-in must come before the group is fetched for her. Vitest runs the returned function
// after each test, which restores console.warn.
beforeEach(async () => {
  pretendLayout();
  groupId = client.steer.addChat({ memberIds: [mina.id, daniel.id, emma.id] });
  [postId = ""] = client.steer.addPosts(groupId, daniel.id, 1);
  await client.signIn(mina.id);
  await fetchGroupDetail(groupId);
  vi.spyOn(console, "warn").mockImplementation(() => {});
  renderWithModals(null, { ...kit.modals, ...boards.modals });
  return () => vi.restoreAllMocks();
});

/**
 * The default is evaluated at each call. Opening another id while the modal is shown switches it
 * to that post.
 */
const show = (eventId = postId) => act(() => modalManager.open(ModalName.EVENT_DETAIL_MODAL, { eventId }));
/**
 * Lists the bodies in the order of sending, with refused and lost requests included.
 */
const bodiesOf = (path: string) => client.steer.requests(path).map(({ body }) => body);
const field = (name = "Write a comment") => screen.findByRole<HTMLTextAreaElement>("textbox", { name });

/**
 * Every comment has buttons with the same names, so the search is limited to the list item around
 * the text. An item can contain more than one match, and the first is taken.
 */
async function pressAt(text: string | RegExp, name: string) {
  const item = (await screen.findByText(text)).closest("li") as HTMLElement;
  await userEvent.click(within(item).getAllByRole("button", { name })[0] as HTMLElement);
}

it("keeps a reply through a refusal and a lost request, and sends it into its thread", async () => {
  const threadId = comment(daniel.id, "Who has the key?");
  comment(emma.id, `@${daniel.id} Not me.`, { quote_id: threadId, tag_user_ids: [daniel.id] });
  show();
  // The name is shown only after the members have been read.
  await screen.findByText(`@${daniel.name}`);
  // Emma's comment is itself a reply. The answer to it must therefore mention Emma but quote the
  // comment that began the thread.
  await pressAt("Not me.", "Reply");
  expect(screen.getByRole("status").textContent).toBe(`Replying to ${emma.name} •`);
  client.steer.fail("event/create-comment", { code: 400, message: "Not now." });
  await userEvent.keyboard("I do{Enter}");
  await shows("Not now.");
  client.steer.drop("event/create-comment");
  await userEvent.keyboard("{Enter}");
  await shows(/Cannot connect/);
  // The first press sends the comment for the third time. The second one must not send anything
  // more, which the empty rest below proves.
  await userEvent.keyboard("{Enter}{Enter}");
  await waitFor(async () => expect((await field()).value).toBe(""));

  await screen.findByText("Comments 3");
  // Skips the refused and the lost request. The third is the one that the service accepted, and it
  // still carries the reply.
  const [, , sent, ...more] = bodiesOf("event/create-comment");
  expect(sent).toMatchObject({ content: { content: `@${emma.id} I do` }, tag_user_ids: [emma.id], quote_id: threadId });
  expect(sent).not.toMatchObject({ comment_reply_id: threadId });
  expect(more).toEqual([]);
  expect(screen.queryByRole("status")).toBeNull();
});

/**
 * Asks the service itself, so a comment stored twice is noticed even if the screen shows it once.
 */
const texts = () =>
  call<{ comments: { content: { content: string } }[] }>(mina.id, "event/detail", { id: postId }).comments.map(
    ({ content }) => content.content,
  );

it("makes one comment of two presses when the answer is lost, and a second one that is written on purpose", async () => {
  show();
  await screen.findByText("1 views");
  // The service stores the comment, but its answer is lost. The next two reads of the post are
  // lost as well, so the app cannot find out that the comment arrived.
  client.steer.drop("event/create-comment", { afterActing: true });
  client.steer.drop("event/detail", { times: 2 });
  await userEvent.type(await field(), "Thanks{Enter}");
  await shows(/Cannot connect/);
  await screen.findByDisplayValue("Thanks");
  // Clearing the field and typing the same words again must still count as repeating the lost
  // comment, so the service ends up with one.
  await userEvent.clear(await field());
  await userEvent.keyboard("Thanks{Enter}");
  await screen.findByText("Comments 1");
  expect([(await field()).value, texts()]).toEqual(["", ["Thanks"]]);
  // The first comment is now known to have arrived, so the same words are meant as a new one.
  await userEvent.keyboard("Thanks{Enter}");
  await screen.findByText("Comments 2");
  expect(texts()).toEqual(["Thanks", "Thanks"]);
});

it("sends what is written in an emptied field as another comment than the lost one, to the same person", async () => {
  comment(daniel.id, "Who has the key?");
  show();
  await pressAt("Who has the key?", "Reply");
  client.steer.drop("event/create-comment", { afterActing: true });
  client.steer.drop("event/detail", { times: 2 });
  await userEvent.keyboard("I do{Enter}");
  await shows(/Cannot connect/);
  await userEvent.clear(await field());
  await userEvent.keyboard("No, Emma{Enter}");
  // The three are Daniel's comment, the stored one whose answer was lost, and the new one.
  await screen.findByText("Comments 3");
  const [lost, next, ...more] = bodiesOf("event/create-comment");
  // Only the text may differ between the two requests. The quoted thread and the tagged person
  // stay, because emptying the field does not end the reply.
  expect([next, more]).toEqual([{ ...lost, content: { content: "No, Emma" } }, []]);
});

it("does not repeat a comment that has arrived without an answer with what was written below it", async () => {
  show();
  await screen.findByText("1 views");
  const held = client.steer.hold("event/create-comment");
  // The first line is sent by Enter, and the second is typed while that request is still held.
  await userEvent.type(await field(), "First{Enter}Second");
  await held.arrived;
  client.steer.drop("event/detail", { times: 2 });
  // The service has already stored the comment at this point, so only the answer is lost. The app
  // has to give the text back, above what was typed since.
  held.drop();
  await shows(/Cannot connect/);
  expect((await field()).value).toBe("First\nSecond");
  // The field holds both lines, but the first is already stored. Only the second may become a new
  // comment, not the two lines together.
  await userEvent.type(await field(), "{Enter}");
  await screen.findByText("Comments 2");
  expect(texts()).toEqual(["First", "Second"]);
});

it("sends what is entered while another comment is on its way after that one, also when the window closes", async () => {
  show();
  const held = client.steer.hold("event/create-comment");
  // Enter is pressed three times while the first request is held, so two comments have to queue
  // behind it. The last word has no Enter and must stay in the field.
  await userEvent.type(await field(), "First{Enter}Second{Enter}Third{Enter}Fou");
  await held.arrived;
  held.release();
  // Waits until the queued comments are saved too. Comparing right after the release could miss
  // the later requests.
  await act(heldSavesDone);
  const sent = bodiesOf("event/create-comment").map(({ content }) => content);
  expect(sent).toEqual(["First", "Second", "Third"].map((content) => ({ content })));
  expect((await field()).value).toBe("Fou");
});

it("leaves the field to the next comment while one is being sent, and gives a refused one back", async () => {
  show();
  // Stops the request before the service handles it. Daniel can then forbid comments in between,
  // and the refusal comes from the service's own rule instead of a planted failure.
  const held = client.steer.hold("event/create-comment", { beforeActing: true });
  await userEvent.type(await field(), "First{Enter}Second{Enter}Third");
  await held.arrived;
  const post = { id: postId, title: "Post 1", category_id: `${groupId}_general`, allow_comment: false };
  call(daniel.id, "event/update", post);
  held.release();
  await shows("This post takes no comments.");
  // The refused comment, the queued one and the unfinished text return in the order of writing.
  // The queued one was not sent, as the single request shows.
  expect((await field()).value).toBe("First\nSecond\nThird");
  expect(bodiesOf("event/create-comment")).toHaveLength(1);
});

it("keeps a refused edit open, and what was typed below waits for its end", async () => {
  // A mention is stored with the person's id. The edit field shows the name instead, and saving
  // has to turn it back into the id, as the last check demands.
  comment(mina.id, `@${daniel.id} thanks`, { tag_user_ids: [daniel.id] });
  show();
  await userEvent.type(await field(), "Later");
  await pressAt("thanks", "Options");
  await press("Edit");
  const edited = await field("Edit comment");
  expect(edited.value).toBe(`@${daniel.name} thanks`);
  expect(screen.queryByRole("textbox", { name: "Write a comment" })).toBeNull();
  client.steer.fail("event/update-comment", { code: 400, message: "Not now." });
  await userEvent.keyboard(" a lot{Enter}");
  await shows("Not now.");
  // Another's comment replaces the post, but not the field in which this one is written.
  comment(emma.id, "Welcome");
  eventBus.emit(AppEvent.REFRESH_EVENTS);
  await screen.findByText("Welcome");
  // Compares the element itself, not just its text, so the test fails if the refresh mounts a new
  // field.
  expect(await field("Edit comment")).toBe(edited);
  await press("Update");
  // This text was typed before the edit began. Its field was hidden meanwhile and returns with the
  // text once the edit is saved.
  expect((await field()).value).toBe("Later");
  // The request at index 0 is the refused one, so index 1 is the repeated edit.
  expect(bodiesOf("event/update-comment")[1]).toMatchObject({
    content: { content: `@${daniel.id} thanks a lot` },
    tag_user_ids: [daniel.id],
  });
});

it("sends the next comment of a field that was closed and opened again while the last one was on its way", async () => {
  show();
  const held = client.steer.hold("event/create-comment");
  await userEvent.type(await field(), "Nice{Enter}");
  await held.arrived;
  act(() => modalManager.close(ModalName.EVENT_DETAIL_MODAL));
  show();
  await userEvent.type(await field(), "And large{Enter}");
  // The reopened field belongs to a new screen, yet its comment must wait for the one sent before
  // the closing. A second request at this point would break the order.
  expect(bodiesOf("event/create-comment")).toHaveLength(1);
  held.release();
  await screen.findByText("Comments 2");
  expect(bodiesOf("event/create-comment")[1]).toMatchObject({ content: { content: "And large" } });
});

it("tells somebody who has read on that a comment was not sent, and gives it back where it was written", async () => {
  // Toasts have a host of their own, so a test that looks for one renders it beside the modals.
  render(<ToastHost />);
  show();
  const held = client.steer.hold("event/create-comment", { beforeActing: true });
  await userEvent.type(await field(), "First{Enter}Second{Enter}");
  await held.arrived;
  act(() => modalManager.close(ModalName.EVENT_DETAIL_MODAL));
  // The held first comment goes through after its release. The drop hits the next request, which
  // is the queued second comment.
  client.steer.drop("event/create-comment");
  held.release();
  await screen.findByText(/^Not saved: Comment/);

  show();
  // Only the lost comment comes back. The first one has arrived, so sending the second again makes
  // two in all.
  expect((await field()).value).toBe("Second");
  await userEvent.type(await field(), "{Enter}");
  await screen.findByText("Comments 2");
});

it("tells somebody who edits a comment that another one was not sent, since the field for it is hidden", async () => {
  render(<ToastHost />);
  comment(mina.id, "Old");
  show();
  const held = client.steer.hold("event/create-comment", { beforeActing: true });
  await userEvent.type(await field(), "First{Enter}");
  await held.arrived;
  await pressAt("Old", "Options");
  await press("Edit");
  await field("Edit comment");
  // The request is lost before the service acts on it. The field that would get the text back is
  // hidden by the edit, so a toast has to tell about it.
  held.drop();
  await screen.findByText(/^Not saved: Comment/);
});

it("keeps text and reply with their post", async () => {
  const [nextId = ""] = client.steer.addPosts(groupId, emma.id, 1);
  comment(daniel.id, "First!");
  show();
  await pressAt("First!", "Reply");
  await userEvent.keyboard("For the first post");
  // Switches posts with an unsent reply in the field. The second post must start with an empty
  // field and no reply.
  show(nextId);
  await screen.findByText("Comments 0");
  await userEvent.type(await field(), "For the second{Enter}");
  await screen.findByText("Comments 1");
  // The single request has no quote_id and no tagged person, so nothing of the first post's reply
  // was carried over.
  expect(bodiesOf("event/create-comment")).toEqual([
    { id: nextId, content: { content: "For the second" }, tag_user_ids: [] },
  ]);
  show();
  // Both the draft and the person replied to come back. They may appear after the field does,
  // hence the waiting.
  await waitFor(async () => expect((await field()).value).toBe("For the first post"));
  await waitFor(() => expect(screen.getByRole("status").textContent).toContain(daniel.name));
});

it("shows an anonymous member by their profile only", async () => {
  const info = { allow_anonymous_account: true, max_member: 10 };
  const group_id = client.steer.addChat({ type: "OPEN_CHAT", memberIds: [mina.id], info });
  // The name contains markup characters, so the checks below also prove that it is shown as plain
  // text.
  const profile = client.steer.as(daniel.id).post("/social/v1/profile-anonymous/create", { name: "Night <b>owl</b>" });
  // Daniel joins with the anonymous profile, while Emma joins under her own id.
  call(daniel.id, "member/join-open-chat", { group_id, profile_id: (profile as { id: string }).id });
  call(emma.id, "member/join-open-chat", { group_id, profile_id: emma.id });
  [postId = ""] = client.steer.addPosts(group_id, daniel.id, 1);
  const quote_id = comment(emma.id, `Hello @${daniel.id}`, { tag_user_ids: [daniel.id] });
  comment(daniel.id, "Hoo", { quote_id });
  for (const { id } of [daniel, emma]) call(id, "event/like", { id: postId });
  await fetchGroupDetail(group_id);

  show();
  await screen.findByText("@Night <b>owl</b>");
  await pressAt("Hoo", "Reply");
  expect(screen.getByRole("status").textContent).toBe("Replying to Night <b>owl</b> •");
  expect((await field()).value).toBe("@Night <b>owl</b> ");
  expect(screen.getByRole("img", { name: "Night <b>owl</b>" })).toBeTruthy();
  // Searching the HTML covers labels and titles as well as visible text, so the real name cannot
  // hide in an attribute.
  expect(document.body.innerHTML).not.toContain(daniel.name);

  await pressAt("Hello", "Options");
  await press("Copy");
  expect(copyToClipboard).toHaveBeenCalledWith("Hello @Night <b>owl</b>");
});

it("takes no like and no comment once the group's folder is deleted", async () => {
  // Writes the status directly to the local database, as if it had been synchronised earlier.
  await createOrUpdateGroups([{ id: groupId, data: { group_folder: { status: FolderStatus.DELETED } } }]);
  show();
  // The group is read asynchronously, so the button may not be disabled at first. The missing
  // field is checked only afterwards, because before the post is drawn that check would pass for
  // no reason.
  await waitFor(() => expect(screen.getByRole("button", { name: "Like" })).toHaveProperty("disabled", true));
  expect(screen.queryByRole("textbox")).toBeNull();
});

it("marks the post seen, and closes when it turns out to be deleted", async () => {
  show();
  // The count reaches 1 only after the screen has reported the post as seen, half a second after
  // opening.
  await screen.findByText("1 views");
  call(daniel.id, "event/delete", { id: postId });
  // The deletion was made past the app, and this refresh makes it read the post again and find
  // out.
  act(() => eventBus.emit(AppEvent.REFRESH_EVENTS));
  await screen.findByText("This post has been deleted.");
  await waitFor(() => expect(screen.queryByRole("article")).toBeNull());
});

it("does not let a read that was held undo a comment, and deletes one after asking", async () => {
  // Holds the answer to the report that the post was seen. It is older than the comment written
  // next, so when released it must not replace the post and drop that comment.
  const held = client.steer.hold("event/seen");
  show();
  await held.arrived;
  await userEvent.type(await field(), "Quick{Enter}");
  await screen.findByText("Comments 1");
  held.release();
  await pressAt("Quick", "Options");
  await press("Delete");
  await screen.findByText("Are you sure you want to delete this comment?");
  // The first press only opens the question, so the comment must still be there. The second Delete
  // below confirms it.
  expect(screen.getAllByText("Quick")).toHaveLength(1);
  await press("Delete");
  await screen.findByText("Comments 0");
});

// Each row gives the group type, the request that joining must send, and the one that it must not
// send.
it.each([
  ["NORMAL", "member/join", "group/detail-public"],
  ["OPEN_CHAT", "group/detail-public", "member/join"],
])("a post of a %s group offers to join it by %s", async (group_type, path, otherPath) => {
  const post = { id: postId, group_id: groupId, title: "Come in", can_join_group: true, group: { group_type } };
  // Both requests bring a post back, so both get the prepared answer. It is repeated without
  // limit, since the post may be read more than once.
  for (const read of ["event/detail", "event/seen"]) client.steer.answer(read, post, { times: Infinity });
  client.steer.answer(path, { id: groupId });
  show();
  await press("Join group");
  await waitFor(() => expect([bodiesOf(path), bodiesOf(otherPath)]).toEqual([[{ group_id: groupId }], []]));
});
