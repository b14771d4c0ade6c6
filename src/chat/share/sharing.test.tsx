/** Tests the share sheets and the report with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { closed, press } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { sampleMessage } from "@tests/support/sampleRows";
import { beforeEach, expect, test, vi } from "vitest";
import { ReportType } from "@/business";
import { addToPlannerPort } from "@/chat/actions/addToPlannerPort";
import { chat } from "@/chat/feature";
import { ChannelId } from "@/database/records/ChannelId";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { recallMessage } from "@/database/repositories/messageChanges";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { useToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchFolderList, fetchGroupList, submitMessage } from "@/messaging";
import { syncFriendLists } from "@/people";

// Without a factory, Vitest takes the neighbouring `__mocks__` file or an automatic mock, so the
// real press guard does not run here.
vi.mock("@/kit/buttons/usePressGuard");
// With `spy`, the real function still runs, so messages do reach the test service, while a single
// call can be given another result.
vi.mock("@/messaging/sending/submitMessage", { spy: true });

const client = setUpClientSession();
/**
 * Filled anew before each test, because the service gives out the ids.
 */
const ids = { studio: "", hike: "", ideas: "" };

// The chats are added before the lists are fetched, and the lists are awaited before anything is
// rendered, so a sheet can offer all three chats from the start.
beforeEach(async () => {
  const memberIds = [mina.id, daniel.id];
  ids.studio = client.steer.addChat({ name: "Studio", memberIds });
  ids.hike = client.steer.addChat({ name: "Hike", memberIds });
  ids.ideas = client.steer.addChat({ name: "Ideas", type: "MYSELF_FOLDER", memberIds: [mina.id] });
  await client.signIn(mina.id);
  await Promise.all([fetchGroupList(), fetchFolderList(), syncFriendLists()]);
  renderWithModals(null, { ...chat.modals, [ModalName.ALERT]: MyAlertDialog });
});

/**
 * `act` lets React apply the updates, so what was opened is rendered before the next step looks
 * for it.
 */
const open: typeof modalManager.open = (...opening) => act(() => modalManager.open(...opening));
const tick = (name: string) => press(name, "checkbox");
/**
 * Uses the query form, which gives an empty list when nothing is ticked, where the other forms
 * would throw.
 */
const ticked = () => screen.queryAllByRole("checkbox", { checked: true }).map(({ title }) => title);
/**
 * Reads the recorded requests anew at each call, so it can be repeated inside `waitFor`.
 */
const posts = () => client.steer.requests("message/send").map(({ body }) => body);

/**
 * Opens the sheet for message 5 of the group "origin", written by the signed-in user unless
 * `fields` says otherwise. It does not store the message, so a test that needs the row in the
 * database must create it first.
 */
function share(fields: Partial<MessagePatch>, tabId: string = ChannelId.CHANNEL_DEFAULT) {
  const message = MessageModel.toRow(sampleMessage("origin", 5, { creator_id: mina.id, ...fields }));
  open(ModalName.SHARE_MESSAGE_SHEET, { groupId: "origin", message, tabId });
}

const files = [{ url: "plan.pdf" }];
/**
 * One hour ahead (3,600,000 ms), so the time is still to come when the sheet is used.
 */
const later = new Date(Date.now() + 3_600_000);
const contact = { name: "Han", phone: "+821020000009" };
const translated = {
  message: "Hello",
  translation_message: { ko: "안녕", vi: "Chào" },
  translation_member: { ko: [mina.id], vi: [mina.id] },
};

// Each row holds a name, the fields of the shared message and the part of the request that every
// chosen chat must get. Translations are expected as further lines below the text, and a `Date` as
// its ISO string.
test.each<[string, Partial<MessagePatch>, object]>([
  [
    "a text with its translations",
    { content: translated },
    { type: "TEXT", content: { message: "Hello\n안녕\nChào" } },
  ],
  ["a waiting text", { schedule_at: later }, { schedule_at: later.toISOString() }],
  [
    "a waiting document",
    { type: MessageType.DOCUMENT, content: { files }, schedule_at: later },
    { type: "DOCUMENT", content: { files }, schedule_at: later.toISOString() },
  ],
  ["a picture", { type: MessageType.MEDIA, content: { files } }, { type: "MEDIA", content: { files } }],
  [
    "a contact",
    { type: MessageType.CONTACT_MESSAGE, content: { contact } },
    { type: "CONTACT_MESSAGE", content: { contact } },
  ],
])("%s goes to every chosen chat", async (_, fields, copy) => {
  share(fields);
  for (const name of ["Studio", "Hike"]) await tick(name);
  await press("To chatroom");
  await closed();
  // Two copies in the list also mean exactly two requests. The check is repeated, as the closed
  // sheet does not prove that both have been recorded.
  await waitFor(() => expect(posts()).toMatchObject([copy, copy]));
  // Both sides are sorted, because the order in which the chats are served does not matter here.
  expect(
    posts()
      .map(({ group_id }) => group_id)
      .sort(),
  ).toEqual([ids.studio, ids.hike].sort());
});

test("after a partial failure a second press reaches only who has nothing", async () => {
  share({ content: { message: "Once" } });
  for (const name of ["Studio", "Hike"]) await tick(name);
  // The first call answers false without running the real function, so no request goes out for
  // that chat.
  vi.mocked(submitMessage).mockResolvedValueOnce(false);
  await press("To chatroom");
  // Only the failed chat keeps its tick. Hike has its message and must not be chosen any more.
  await waitFor(() => expect(ticked()).toEqual(["Studio"]));
  await press("To chatroom");
  await closed();
  // Hike comes from the first press and Studio from the second. Had the second press served Hike
  // again, there would be three entries.
  await waitFor(() => expect(posts().map(({ group_id }) => group_id)).toEqual([ids.hike, ids.studio]));
});

test("a message that is recalled while its sheet is open goes nowhere, and the user is told", async () => {
  // Puts the row into the database, where `recallMessage` can change it while the sheet still
  // holds the copy it was opened with.
  await createOrUpdateMessages([sampleMessage("origin", 5)]);
  share({ content: { message: "Never mind" } });
  await tick("Studio");
  await recallMessage("origin", 5);
  await press("To chatroom");
  await closed();
  expect(useToast.getState()?.text).toBe("Message has been recalled.");
  expect(posts()).toEqual([]);
});

test("a note begins on the friends, and a new tab clears the choice", async () => {
  share({ type: MessageType.EXTEND_MESSAGE }, ChannelId.CHANNEL_INDEX);
  await tick(emma.name);
  await press("Community", "tab");
  // With nothing chosen, the button is absent and not merely disabled.
  expect(screen.queryByRole("button", { name: "To chatroom" })).toBeNull();
  await press("Friends", "tab");
  // Emma must be there without a tick, which shows that the choice was cleared and not just
  // hidden. `findByRole` rejects when nothing matches, so it is the assertion.
  await screen.findByRole("checkbox", { name: emma.name, checked: false });
});

test("a card goes into a memo folder without the editor", async () => {
  share({ type: MessageType.PROFILE_MESSAGE, content: { contact } }, ChannelId.CHANNEL_INDEX);
  await tick("Ideas");
  await press("To chatroom");
  // The list with one element also rules out a second request.
  await waitFor(() => expect(posts()).toMatchObject([{ group_id: ids.ideas, type: "PROFILE_MESSAGE" }]));
});

test("a bare link is sent, copied or planned, and no other app gets it", async () => {
  const link = "https://quillet.example/post/1";
  // Puts a clipboard stub into `navigator`, which both the sheet and `readText` below use.
  const user = userEvent.setup();
  const plan = vi.fn();
  // Fills the port with a spy, so the test sees what the planner would receive.
  addToPlannerPort.fill(plan);
  open(ModalName.SHARE_MESSAGE_SHEET, { link });
  await user.click(await screen.findByRole("button", { name: "Copy link" }));
  expect(await navigator.clipboard.readText()).toBe(link);
  await press("Other Apps");
  // The alert lies above the sheet, which stays open. It is closed next, so that the sheet can be
  // used again.
  expect(modalManager.getStack().map(({ name }) => name)).toEqual([ModalName.SHARE_MESSAGE_SHEET, ModalName.ALERT]);
  act(() => modalManager.close(ModalName.ALERT));
  await press("Planner");
  await closed();
  expect(plan).toHaveBeenCalledWith({ content: link });

  // Choosing the planner has closed the sheet, so sending needs a new one.
  open(ModalName.SHARE_MESSAGE_SHEET, { link });
  await tick(daniel.name);
  await press("To chatroom");
  // The link travels twice: as the text of the message and as the address of its web content.
  await waitFor(() => expect(posts()).toMatchObject([{ content: { message: link, webContent: { url: link } } }]));
});

test("the room's code stays open unless its link was copied", async () => {
  // Without a drawing context no code can be painted, which does not matter for copying the link.
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue(null);
  // Must come before the spy below, which needs the clipboard stub that this call installs.
  userEvent.setup();
  // Only the first copy is refused. The next one reaches the stub.
  vi.spyOn(navigator.clipboard, "writeText").mockRejectedValueOnce(new Error("Refused"));
  open(ModalName.SHARE_CHANNEL_SHEET, { link: "https://quillet.example/room" });
  // The first press fails and must leave the sheet open, or the second would find no button.
  await press("Copy link");
  await press("Copy link");
  await closed();
  expect(await navigator.clipboard.readText()).toBe("https://quillet.example/room");
});

test("the room's code counts as saved only once its file is written", async () => {
  // Stands in for a whole canvas context: whatever property is read gives a function that returns
  // a width of 0, so both drawing and measuring calls work.
  const context = new Proxy({}, { get: () => () => ({ width: 0 }) }) as CanvasRenderingContext2D;
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue(context);
  vi.spyOn(HTMLCanvasElement.prototype, "toDataURL").mockReturnValue("data:image/png;base64,AAAA");
  let finishWriting = () => {};
  // Lets the test decide when the file counts as written. The executor runs at once, so
  // `finishWriting` is already the real resolver after this statement.
  const written = new Promise<void>((resolve) => {
    finishWriting = resolve;
  });
  // The first save fails, and later ones stay pending until `finishWriting` is called.
  const savePicture = vi.fn().mockRejectedValueOnce(new Error("The disk is full")).mockReturnValue(written);
  vi.stubGlobal("desktopBridge", { ...window.desktopBridge, savePicture });
  const toast = () => useToast.getState()?.text;

  open(ModalName.SHARE_CHANNEL_SHEET, { link: "https://quillet.example/room" });
  await press("Save QR");
  await press("Save QR");
  // The second save is still pending, so the message of the first failure is still shown and the
  // sheet is open.
  expect([toast(), modalManager.isShowingModal()]).toEqual(["The QR code could not be saved.", true]);
  finishWriting();
  await closed();
  expect(toast()).toBe("QR code has been downloaded.");
});

test("a report keeps its text through a refusal, and one without an answer may have arrived", async () => {
  open(ModalName.REPORT, { reportType: ReportType.EVENT_CHAT_REPORT, reportId: "post" });
  expect(await screen.findByRole("button", { name: "Report" })).toHaveProperty("disabled", true);
  await press("Other", "radio");
  // Typed without a click on a field, so choosing "Other" must have put the focus into the text
  // field.
  await userEvent.keyboard("Sells fakes");
  client.steer.fail("report/create", { code: 400, message: "Not now." });
  await press("Report");
  await screen.findByText("Not now.");
  // The service acts on the report but its answer is lost, so the form can't know whether it
  // arrived and must say so.
  client.steer.drop("report/create", { afterActing: true });
  await press("Report");
  await screen.findByText(/may have arrived already/);
  await press("Report");
  await closed();
  const report = { report_id: "post", report_type: "EVENT", reason: "other", content: "Sells fakes" };
  // The text was typed once, before both failures, so its presence in the last request shows that
  // the form kept it.
  expect(client.steer.requests("report/create").at(-1)?.body).toEqual(report);
});
