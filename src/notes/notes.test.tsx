/** Tests the dialogs and the detail with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { closed, press, saveAtThirdPress, shows } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { addToPlannerPort } from "@/chat";
import type { Message } from "@/database/records/Message";
import { createOrUpdateGroups, getGroup } from "@/database/repositories/groups";
import { recallMessage } from "@/database/repositories/messageChanges";
import { getMessage } from "@/database/repositories/messageQueries";
import * as messagesRepository from "@/database/repositories/messages";
import { storeUnsentMessage } from "@/database/repositories/messages";
import { kit } from "@/kit/feature";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchGroupDetail, fetchGroupList, fetchGroupMessages, getChatStore, updateLockGroup } from "@/messaging";
import { FileService } from "@/services/api/FileService";
import { MessageExtendDetailScreen } from "./detail/noteDetail";
import { notes } from "./feature";

// Vitest hoists this call above the imports, so the buttons are loaded with the mocked guard.
vi.mock("@/kit/buttons/usePressGuard");

const client = setUpClientSession();
/**
 * Both sets are needed, since a test can open a notes dialog that in turn shows one of the kit's.
 */
const modals = { ...kit.modals, ...notes.modals };
let groupId: string;
let memoIds: [string, string];

// The chats are added before signing in and fetching the list, so that the client knows them when
// a test starts. The icons in the store are emptied, because the store outlives a single test and
// the memo tests expect icons from a fetch. Vitest runs the returned function after each test,
// which restores the spies.
beforeEach(async () => {
  const addMemo = () => client.steer.addChat({ memberIds: [mina.id], type: "MYSELF_FOLDER", name: "Ideas" });
  groupId = client.steer.addChat({ memberIds: [mina.id, daniel.id] });
  memoIds = [addMemo(), addMemo()];
  await client.signIn(mina.id);
  await fetchGroupList();
  getChatStore().setIconMemos([]);
  return () => vi.restoreAllMocks();
});

/**
 * Renders the modal host and then opens the dialog. A test that opens a second dialog calls
 * modalManager directly, since this helper would render another host.
 */
const open: typeof modalManager.open = (...opening) => {
  renderWithModals(null, modals);
  act(() => modalManager.open(...opening));
};
const bodiesOf = (path: string) => client.steer.requests(path).map(({ body }) => body);
const field = (name: RegExp) => screen.findByRole<HTMLInputElement>("textbox", { name });

/**
 * Sends the note through the service, fetches the chat and returns the record from the database,
 * so the tests work with a note as the client stores it. The sender is the signed-in user unless
 * another is given. The throw also narrows the type for the callers.
 */
async function addNote(content: object, { by = mina.id, chatId = groupId } = {}): Promise<Message> {
  const { message_id } = client.steer.as(by).send(chatId, "", { type: "EXTEND_MESSAGE", content });
  await fetchGroupMessages(chatId);
  const [note] = await getMessage(chatId, message_id);
  if (!note) throw new Error("The note was not stored");
  return note;
}

describe("the note editor", () => {
  // The lock is written to the database while the dialog is open. The added "s" must still be
  // there after unlocking, which shows that the input outlives the hidden field.
  it("hides its note while the folder is locked, and keeps what was typed", async () => {
    const [memoId] = memoIds;
    const message = await addNote({ title: "Present" }, { chatId: memoId });
    open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId: memoId, message, isEdit: true });
    await userEvent.type(await screen.findByDisplayValue("Present"), "s");
    await act(() => createOrUpdateGroups([{ id: memoId, is_lock: true }]));
    await screen.findByRole("button", { name: "Unlock" });
    expect(screen.queryByRole("textbox")).toBeNull();
    await act(() => createOrUpdateGroups([{ id: memoId, is_lock: false }]));
    await screen.findByDisplayValue("Presents");
  });

  it("shows the saved note when it was opened again during the save, by a message from before", async () => {
    const message = await addNote({ title: "Old", message: "Text" });
    // Opens by the same record as before, whose title is still "Old". The last expectation
    // therefore fails if the editor trusts the passed message more than the saved note.
    const edit = () => modalManager.open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId, message, isEdit: true });
    open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId, message, isEdit: true });
    await userEvent.clear(await screen.findByDisplayValue("Old"));
    await userEvent.type(await field(/Title/), "New");
    // Holding the request keeps the save unfinished while the dialog is closed and opened again.
    // Without it, the save could end before the notice is looked for.
    const held = client.steer.hold("message/update", { beforeActing: true });
    await press("Confirm");
    await held.arrived;
    act(() => modalManager.close(ModalName.CREATE_EXTEND_MESSAGE_MODAL));
    act(edit);
    await screen.findByText(/still being saved/);
    held.release();
    await waitFor(() => expect(screen.queryByText(/still being saved/)).toBeNull());
    expect((await field(/Title/)).value).toBe("New");
  });

  // The message text is whitespace only, so trimming leaves nothing and the note is refused.
  // Typing a title must remove the complaint before the next save.
  it("refuses an empty note, and takes one with a title alone", async () => {
    const callback = vi.fn();
    open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId, messageText: " \n", callback });
    await press("Confirm");
    await shows("Please fill in all fields.");
    expect(callback).not.toHaveBeenCalled();
    await userEvent.type(await field(/Title/), "Only this");
    expect(screen.queryByText("Please fill in all fields.")).toBeNull();
    await press("Save");
    await closed();
    expect(callback).toHaveBeenCalledOnce();
    await waitFor(() => expect(bodiesOf("message/send")).toMatchObject([{ content: { title: "Only this" } }]));
  });

  it("gives each target one note with its own picked files, also when one is stored at the second try only", async () => {
    const message = await addNote({
      title: "Plan",
      message: "Replaced",
      files: [{ url: "a.png", file_type: "photo" }],
    });
    // The text has more than 6000 characters, as the five of "long " are repeated 1200 times. It
    // must arrive whole, while the preview takes just the address at its start.
    const link = `https://paper.example/a ${"long ".repeat(1200)}text`;
    const callback = vi.fn();
    // The answer is derived from the file's name, so "plan.pdf" becomes "up-plan.pdf" and can be
    // recognized in the sent note.
    vi.spyOn(FileService, "uploadFiles").mockImplementation(async ([file]) => [{ id: "up", url: `up-${file?.name}` }]);
    open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, {
      isEditBeforeSend: true,
      groupId,
      groupIds: memoIds,
      message,
      link,
      callback,
    });
    await field(/Title/);
    // The page has several file inputs, and the last one is taken for the document.
    const picker = [...document.querySelectorAll("input[type=file]")].at(-1) as HTMLElement;
    fireEvent.change(picker, { target: { files: [new File(["plan"], "plan.pdf")] } });
    await screen.findByText("1/5");

    // Taken before the spy is installed, because the replacement below calls the real function for
    // the other folder and must not call itself.
    const store = storeUnsentMessage;
    // Answers false for the first folder and really stores the note for the second, so the first
    // press succeeds in part.
    const failingStore = vi
      .spyOn(messagesRepository, "storeUnsentMessage")
      .mockImplementation(async (note) => note.group_id !== memoIds[0] && store(note));
    await press("Confirm");
    await shows(/could not be saved/);
    // The second folder's note has to be stored despite the failure in the first. The callback
    // must wait until both are done.
    await waitFor(async () => expect(await getMessage(memoIds[1], 2)).toHaveLength(1));
    expect(callback).not.toHaveBeenCalled();
    failingStore.mockRestore();
    await press("Confirm");
    await closed();

    // The picked document comes before the photo, because a new note is submitted with its files
    // ahead of its medias.
    const files = [{ url: "up-plan.pdf" }, { url: "a.png" }];
    const content = { title: "Plan", message: link, webContent: { url: "https://paper.example/a" }, files };
    // The order is reversed because the second folder's note is sent at the first press and the
    // first folder's at the second. A duplicate from the retry would add a third request and fail
    // the comparison.
    const expected = memoIds.toReversed().map((group_id) => ({ group_id, content }));
    await waitFor(() => expect(bodiesOf("message/send")).toMatchObject(expected));
    expect(callback).toHaveBeenCalledOnce();
  });

  it("keeps preview, files of any kind and what was typed through a refused and a cut-off edit", async () => {
    const webContent = { url: "https://paper.example/a", title: "Papers" };
    const song = { url: "song.mp3", file_type: "audio" };
    // Both photos have the same original name and differ by address alone, so removing one must
    // not remove the other.
    const [first, second] = ["1.png", "2.png"].map((url) => ({ url, origin_name: "same.png", file_type: "photo" }));
    const message = await addNote({ message: webContent.url, webContent, files: [song, first, second] });
    open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId, message, isEdit: true });
    await userEvent.type(await field(/Details/), " is best");
    await userEvent.click(screen.getAllByRole("button", { name: /Remove.*same\.png/ })[0] as HTMLElement);

    // The first photo was removed, which leaves "2.png". An edit puts medias before files, so the
    // song moves from the first place to the last. The preview is unchanged, because its link is
    // still in the text.
    expect((await saveAtThirdPress(client, "Confirm", "message/update"))?.content).toEqual({
      title: "",
      message: "https://paper.example/a is best",
      webContent,
      files: [second, song],
    });
  });

  // Clearing the text removes the link, and the stored note must then have no preview address. The
  // title keeps the note from being empty, so the save is accepted.
  it("drops the preview with its link", async () => {
    const message = await addNote({
      title: "Paper",
      message: "https://a.example",
      webContent: { url: "https://a.example" },
    });
    open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId, message, isEdit: true });
    await userEvent.clear(await field(/Details/));
    await press("Confirm");
    await closed();
    const [edited] = await getMessage(groupId, message.message_id);
    expect([edited?.content.message, edited?.content.webContent?.url]).toEqual(["", undefined]);
  });
});

describe("the memo editor", () => {
  // Reads the store at the time of the call, so it finds an icon only after the icons were
  // fetched.
  const iconOf = (name: string) => getChatStore().memoIcons?.find((each) => each.name === name)?.icon;

  // The first input is a space and Enter, which is refused as blank. "Trips" is typed after that
  // space, and the request carries " Trips", since the name is trimmed for the check but not for
  // the saving.
  it("needs a name, begins with the first icon, and loses nothing to a failure", async () => {
    open(ModalName.CREATE_MEMO_MODAL);
    await screen.findByRole("button", { name: "Ideas", pressed: true });
    await userEvent.type(await field(/Category/), " {Enter}");
    await shows("Please enter a valid memo name.");
    await userEvent.type(await field(/Category/), "Trips");
    await press("Travel");
    expect(await saveAtThirdPress(client, "Create", "group/create")).toEqual({
      group_type: "MYSELF_FOLDER",
      name: " Trips",
      members: [mina.id],
      avatar: iconOf("Travel"),
    });
  });

  it("says that an icon is missing when none could be fetched, and fetches again", async () => {
    // Every fetch fails until the faults are cleared, so no icon can arrive between the first
    // error and the retry.
    client.steer.drop("group/memo-avatars", { times: Infinity });
    open(ModalName.CREATE_MEMO_MODAL);
    await shows(/Cannot connect/);
    await userEvent.type(await field(/Category/), "Trips{Enter}");
    await screen.findByText("Please select an icon.");
    client.steer.clearFaults();
    await press("Try again");
    await screen.findByRole("button", { name: "Ideas", pressed: true });
  });

  // The folder "Ideas" gets a new message and is fetched again while its editor is open. The typed
  // " for later" and the chosen icon must survive that and end up in the stored group.
  it("is not set back by a change of its folder", async () => {
    const [memoId] = memoIds;
    open(ModalName.CREATE_MEMO_MODAL, { groupId: memoId });
    await userEvent.type(await field(/Category/), " for later");
    await press("Work");
    client.steer.as(mina.id).send(memoId, "Meanwhile");
    await act(() => fetchGroupDetail(memoId));
    await saveAtThirdPress(client, "Edit", "group/update");
    expect(await getGroup(memoId)).toMatchObject({ name: "Ideas for later", avatar: iconOf("Work") });
  });
});

describe("the detail", () => {
  // Renders the detail as a plain screen instead of opening it as a dialog, and returns the close
  // callback for the test to watch.
  function show({ group_id, message_id }: Message) {
    const onClose = vi.fn();
    renderWithModals(
      <MessageExtendDetailScreen groupId={group_id ?? ""} messageExtendId={message_id} onClose={onClose} />,
      modals,
    );
    return onClose;
  }

  // Markup in the title and text must appear literally. The file name "My%20plan.pdf" is shown
  // decoded as "My plan.pdf", while the planner receives the files exactly as they were sent.
  it("shows another's note as typed, and offers the planner but neither edit nor delete", async () => {
    const content = {
      title: "<b>Plan</b>",
      message: "<b>Soon</b>",
      files: [{ url: "a.pdf", origin_name: "My%20plan.pdf" }],
    };
    const toPlanner = vi.fn();
    // Fills the port with a mock, so that the test sees what the detail hands over without a real
    // planner.
    addToPlannerPort.fill(toPlanner);
    show(await addNote(content, { by: daniel.id }));
    for (const text of [content.title, content.message, "My plan.pdf"]) await screen.findByText(text);
    expect(screen.queryByRole("button", { name: "Edit" })).toBeNull();
    await press("Optional");
    // Waits for an entry of the opened menu first. Otherwise the missing "Delete" could just mean
    // that the menu is not there yet.
    await screen.findByRole("button", { name: "Forward" });
    expect(screen.queryByRole("button", { name: "Delete" })).toBeNull();
    await press("Add to Planner");
    expect(toPlanner.mock.calls).toEqual([
      [{ groupId, title: content.title, content: content.message, files: content.files }],
    ]);
  });

  it("closes only when the note is deleted", async () => {
    const note = await addNote({ title: "Plan" });
    const onClose = show(note);
    async function deleteIt() {
      await press("Optional");
      await press("Delete");
      await screen.findByText("Are you sure you want to delete it?");
      await press("Delete");
    }
    // Applies to the first deletion, which must leave the screen open and show the failure. The
    // second one goes through.
    client.steer.drop("message/delete");
    await deleteIt();
    await screen.findByText(/Cannot connect/);
    expect(onClose).not.toHaveBeenCalled();
    // Removes the dialogs left from the failed attempt, so that the second starts from the bare
    // screen again.
    act(() => modalManager.closeAll());
    await deleteIt();
    await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
    expect(await getMessage(groupId, note.message_id)).toEqual([]);
  });

  // Each row gives a name for the test, the change to apply and the notice expected afterwards. A
  // recalled note leaves a message, whereas a locked folder leaves an empty status.
  it.each<[string, (group_id: string) => Promise<unknown>, string]>([
    ["it is recalled", (id) => recallMessage(id, 2), "Message has been recalled."],
    ["its folder is locked", (group_id) => updateLockGroup({ group_id, is_lock: true }), ""],
  ])("as a dialog shows nothing of a note once %s", async (_, change, notice) => {
    const [chatId] = memoIds;
    await addNote({ title: "Secret" }, { chatId });
    open(ModalName.EXTEND_MESSAGE_DETAIL_MODAL, { groupId: chatId, messageExtendId: 2 });
    await screen.findByText("Secret");
    // Throws when the button is missing. This proves that it was there before the change, without
    // which its later absence would mean nothing.
    screen.getByRole("button", { name: "Edit" });
    await act(() => change(chatId));
    await waitFor(() => expect(screen.queryByRole("button", { name: "Edit" })).toBeNull());
    expect(screen.queryByText("Secret")).toBeNull();
    // The search is limited to the dialog, so a status elsewhere on the page cannot satisfy it.
    expect(within(screen.getByRole("dialog")).getByRole("status").textContent).toBe(notice);
  });
});
