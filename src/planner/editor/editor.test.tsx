/** Tests the editor with a local service. Its main paths are tested in the whole app. */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { closed, shows } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { database } from "@/database/database";
import { GroupType } from "@/database/records/GroupType";
import { EventType, type PlannerItem, TaskModel } from "@/database/records/PlannerItem";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { findPlannerItem } from "@/database/repositories/plannerItems";
import { addDays } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { MediaType } from "@/formats/MediaType";
import { heldWorkDone } from "@/foundation/closing";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { useWindowFreeing } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import { ModalName, type PropertiesOfModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { readDayIndex } from "@/planner/dayIndex/plannerDayIndex";
import { fetchEventListByDate } from "@/planner/sync/fetchEventListByDate";
import { loadPlannerEventDetail } from "@/planner/sync/loadPlannerEventDetail";
import { CalendarPickerModal } from "./CalendarPickerModal";
import { CreateCagendarModal } from "./CreateCagendarModal";
import { EventTaskDetailModal } from "./EventTaskDetailModal";
import { ModeScreen } from "./PlannerForm";
import { TaskEventSettingTimeModal } from "./times/TaskEventSettingTimeModal";

// Mocked, because a service on this computer always counts as reachable.
const network = vi.hoisted(() => ({ isReachable: true }));
// The mock reads `network` at each call, so a test can go offline or online halfway. The object
// comes from `vi.hoisted` because `vi.mock` is moved above the imports and ordinary constants.
vi.mock("@/services/watchReachability", () => ({ checkNetworkReachable: () => network.isReachable }));

/**
 * Makes a fault last through repeated requests. A fault without it suits the tests in which the
 * editor is meant to recover.
 */
const EVERY_TIME = { times: Number.POSITIVE_INFINITY };

const client = setUpClientSession();
const plannerOf = ({ id }: { id: string }) => client.steer.as(id).planner;
/**
 * Holds refused requests too, in the order they were made, so a failed save and its repetition can
 * be compared.
 */
const sent = (operation: string) => client.steer.requests(operation).map(({ body }) => body);
const storedItems = () => database.table(TaskModel).toArray();
const dayFromToday = (days: number) => formatYmd(addDays(Date.now(), days));

/**
 * Takes the last button of that name, since a dialog opened over the form may bring its own.
 * `getAllByRole` throws if there is none.
 */
const press = (name: string) => userEvent.click(screen.getAllByRole("button", { name }).at(-1) as HTMLElement);
const titleField = () => screen.findByRole<HTMLInputElement>("textbox", { name: "Title" });

/**
 * Resolves once the title field is there, so it suits only openings that lead to a form with a
 * title.
 */
async function openEditor(opening: PropertiesOfModal<ModalName.CREATE_CAGENDAR_MODAL> = {}) {
  act(() => modalManager.open(ModalName.CREATE_CAGENDAR_MODAL, opening));
  return titleField();
}

/**
 * Only for saves that should succeed, as it waits until the editor has closed. Tests of a failing
 * save press the button themselves.
 */
async function save() {
  await press("Save");
  await closed();
}

beforeEach(async () => {
  // The flag is shared by the whole file, and some tests end while it is false.
  network.isReachable = true;
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "warn").mockImplementation(() => {});
  await client.signIn(mina.id);
  renderWithModals(null, {
    [ModalName.ALERT]: MyAlertDialog,
    [ModalName.CALENDAR_PICKER_MODAL]: CalendarPickerModal,
    [ModalName.CREATE_CAGENDAR_MODAL]: CreateCagendarModal,
    [ModalName.EVENT_TASK_DETAIL_MODAL]: EventTaskDetailModal,
    [ModalName.TASK_EVENT_SETTING_TIME_MODAL]: TaskEventSettingTimeModal,
  });
  // Vitest runs a function returned from `beforeEach` after the test, which gives the console its
  // own methods back.
  return () => vi.restoreAllMocks();
});

// The opening's `title` becomes the item's name, and its `content` becomes the item's title, from
// which `toDraft` extracts the links.
test("a D-day from a long message goes out whole, with its links and without a priority or blank lines", async () => {
  const content = `https://a.example and https://b.example ${"x".repeat(600)}`;
  const picture = { ...client.steer.addPicture(1), file_type: MediaType.photo };
  await openEditor({ eventType: EventType.EVENT, title: "Opening", content, files: [picture], fromDate: "2027-05-02" });
  await userEvent.click(screen.getByRole("button", { name: /05\/02\/2027/ }));
  await userEvent.click(screen.getByRole("gridcell", { name: "4, 05/04/2027" }));
  await press("Select");
  await userEvent.click(screen.getByRole("textbox", { name: "Write detailed To-do" }));
  // Enters three lines: "a", a single space and "b". `toDraft` trims each title and drops the
  // empty one, so two steps are sent.
  await userEvent.keyboard("a{Enter} {Enter}b");
  await save();

  // Months count from 0 in `Date`, so 4 is May. The picked range starts at local midnight on the
  // 2nd and ends in the last millisecond of the 4th.
  const [request] = sent("event/create");
  expect(request).toMatchObject({
    name: "Opening",
    title: content,
    from_date: new Date(2027, 4, 2).toISOString(),
    to_date: new Date(2027, 4, 4, 23, 59, 59, 999).toISOString(),
  });
  expect(request?.links).toEqual(["https://a.example", "https://b.example"]);
  expect(request?.check_list).toEqual([{ title: "a" }, { title: "b" }]);
  expect(request?.images).toEqual([picture]);
  // The keys themselves are compared, because `toMatchObject` would overlook additional ones.
  // `toDraft` sets priority and label to null for a D-day, and `deleteNullKeys` then removes them.
  expect(Object.keys(request ?? {}).filter((key) => /^(priority|label|repeat_interval)$/.test(key))).toEqual([]);
});

// After a save, `preloadPlannerImages` assigns picture addresses to new `Image` objects. The
// replacement class records these assignments, so the test sees what a browser would have
// requested.
test("a message's picture that leads into the reader's own network is not fetched after the save", async () => {
  const fetched = new Set<string>();
  class FetchedImage {
    set src(address: string) {
      fetched.add(address);
    }
  }
  vi.stubGlobal("Image", FetchedImage);
  const urls = ["http://192.168.0.1/reboot.png", "https://media.example/hills.png"];
  await openEditor({ title: "Hills", files: urls.map((url) => ({ id: url, url, file_type: MediaType.photo })) });
  await save();
  // Undone here because `restoreAllMocks` does not bring back a stubbed global.
  vi.unstubAllGlobals();
  // The set merges an address that is assigned twice, for example as thumbnail and as original.
  expect([...fetched].filter(Boolean)).toEqual(["https://media.example/hills.png"]);
});

// The faults are functions so that each is set up within its own test, once the title has been
// typed. The first column only completes the test's name.
test.each([
  ["refused", "Too many items.", () => client.steer.fail("event/create", { code: 400, message: "Too many items." })],
  ["cut-off", "Cannot connect to the server!", () => client.steer.drop("event/create", EVERY_TIME)],
])("a %s save says why and keeps the form, which then saves once", async (_, reason, spoil) => {
  await userEvent.type(await openEditor(), "Frames");
  spoil();
  await userEvent.click(screen.getAllByRole("button", { name: "Save" })[0] as HTMLElement);
  await shows(reason);

  // The cut-off fault would otherwise hit the next save as well.
  client.steer.clearFaults();
  await save();
  // For arrays, `toMatchObject` also compares the length, so this proves that the failed attempt
  // left no second item behind.
  expect(await storedItems()).toMatchObject([{ name: "Frames" }]);
});

// Here Save was pressed before the form was left, so the next opening does not move it to another
// day. A form that was only left with Escape does move, as a later test shows.
test("a D-day that was not saved keeps its day and type, whatever page it is opened again from", async () => {
  await userEvent.type(await openEditor({ eventType: EventType.EVENT, fromDate: "2027-05-02" }), "Opening");
  client.steer.fail("event/create", { code: 400, message: "Not now." });
  await press("Save");
  await shows("Not now.");
  await userEvent.keyboard("{Escape}");
  await closed();

  expect((await openEditor({ eventType: EventType.TASK, fromDate: "2027-06-01" })).value).toBe("Opening");
  await save();
  const [refused, saved] = sent("event/create");
  // The second opening asked for a task on June 1. Equal bodies show that neither its type nor its
  // day got into the form.
  expect(saved).toEqual(refused);
});

// With `afterActing` the service creates the item, but its answer is lost. The save then has to
// find the item in the range list by its content rather than send it again.
test("a save whose answer was lost creates one item, also by a second press, and two of a kind stand side by side", async () => {
  client.steer.drop("event/create", { afterActing: true });
  await userEvent.type(await openEditor(), "Frames");
  await save();

  client.steer.drop("event/create", { afterActing: true });
  // The list is lost as well, so this save cannot tell whether its item exists, and it ends with
  // an alert.
  client.steer.drop("event/list-by-date-v2");
  await userEvent.type(await openEditor(), "Frames");
  await userEvent.click(screen.getAllByRole("button", { name: "Save" })[0] as HTMLElement);
  await screen.findByRole("alert");
  // Without a network, the item that may exist already gets no second one on this device.
  network.isReachable = false;
  await save();
  // One request for each item: the second press on Save did not send a third.
  expect(sent("event/create")).toHaveLength(2);
  // The first item has the same content as the second, yet is not mistaken for it.
  expect(await storedItems()).toMatchObject([{ name: "Frames" }, { name: "Frames" }]);
});

// `heldWorkDone` stands for the wait at closing. It is called while the request is still held, so
// if it did not wait for the save, the table would be read too early and be empty.
test("a window that is closed right after the press on Save waits for the item", async () => {
  await userEvent.type(await openEditor(), "Frames");
  const held = client.steer.hold("event/create", { beforeActing: true });
  await press("Save");
  // Makes sure that the save is under way before the window's closing is simulated.
  await held.arrived;
  const storedAtClose = heldWorkDone().then(storedItems);
  held.release();
  expect(await storedAtClose).toMatchObject([{ name: "Frames" }]);
  await closed();
});

// Escape keeps what was typed for a later opening, while Close discards it.
test("what was typed outlives Escape, with the text of its message, and moves to the day of the next opening", async () => {
  await userEvent.type(await openEditor({ content: "Meet at six", fromDate: "2027-05-02" }), "Plan");
  await userEvent.keyboard("{Escape}");
  await closed();

  expect((await openEditor({ fromDate: "2027-05-09" })).value).toBe("Plan");
  screen.getByDisplayValue("Meet at six");
  // The day appears twice, as start and as end: both have moved from May 2 to May 9.
  screen.getByRole("button", { name: /05\/09\/2027.*05\/09\/2027/ });

  await userEvent.keyboard("{Escape}");
  await closed();
  // An opening with another message's text starts a form of its own. Closing that one leaves the
  // earlier "Plan" untouched, which the next opening without a text brings back.
  expect((await openEditor({ content: "Bring the keys" })).value).toBe("");
  screen.getByDisplayValue("Bring the keys");
  await press("Close");
  await closed();
  expect((await openEditor()).value).toBe("Plan");
  await press("Close");
  await closed();
  expect((await openEditor()).value).toBe("");
});

// Text from a locked folder must not stay visible, nor turn up in an editor that was opened
// elsewhere.
test("what comes from a memo folder closes with its lock, and comes back only from there", async () => {
  const memoFolderId = "diary";
  const folder = { id: memoFolderId, group_type: GroupType.MYSELF_FOLDER };
  await createOrUpdateGroups([{ ...folder, is_lock: false }]);
  const fromNote = { memoFolderId, title: "Secret" };
  await userEvent.type(await openEditor(fromNote), " plan");
  // Locking the folder alone has to close the editor; no key is pressed.
  await act(() => createOrUpdateGroups([{ ...folder, is_lock: true }]));
  await closed();

  expect((await openEditor()).value).toBe("");
  await userEvent.keyboard("{Escape}");
  await act(() => createOrUpdateGroups([{ ...folder, is_lock: false }]));
  // The typed text was kept in the meantime, and returns once the folder is unlocked and the
  // editor is opened from it.
  expect((await openEditor(fromNote)).value).toBe("Secret plan");
});

// `elsewhere` acts for the same user on another device. Fields that only one side has changed must
// survive from that side, and the check list must hold the new lines of both.
test("a save sends what the user has changed, and keeps what another device has changed meanwhile", async () => {
  const elsewhere = plannerOf(mina);
  const { id, check_list } = elsewhere.create("Poster", { check_list: [{ title: "Proof" }], watchers: [daniel.id] });
  await userEvent.type(await openEditor({ eventId: id }), "s");
  await userEvent.keyboard("{Escape}");
  await closed();
  // The unsaved "s" comes back even if the item is opened for viewing.
  expect((await openEditor({ eventId: id, modeScreen: ModeScreen.MODE_VIEW })).value).toBe("Posters");
  // The field at index 1 is the one after the existing step "Proof".
  await userEvent.type(screen.getAllByRole("textbox", { name: "Write detailed To-do" })[1] as HTMLElement, "Mine");

  const theirs = { priority: "S", from_date: "2027-05-02T00:00:00.000Z", to_date: "2027-05-03T00:00:00.000Z" };
  elsewhere.update(id, { ...theirs, check_list: [...check_list, { title: "Theirs" }], watchers: [] });
  // Brings the other device's changes into the local database while the form is open, so that the
  // save has to combine them.
  await act(() => loadPlannerEventDetail(id));
  await save();
  const saved = elsewhere.detail(id);
  expect(saved).toMatchObject({ name: "Posters", ...theirs, watchers_data: { total: 0 } });
  expect(saved.check_list.map(({ title }) => title)).toEqual(["Proof", "Mine", "Theirs"]);
});

// The series repeats on the 10th, but its first occurrence runs from the 9th to the 11th. As the
// start day is not edited, `toDraft` passes false to `applyRepeatRules`, and the rule must go out
// unchanged.
test("a new title leaves an endless series as it is, though its start is no listed day in this time zone", async () => {
  const dates = { from_date: new Date(2027, 2, 9, 10).toISOString(), to_date: new Date(2027, 2, 11, 9).toISOString() };
  const rule = { repeat_type: "EVERY_MONTH", repeat_option: "REPEAT_MONTH_OPTION_3", repeat_monthday: [10] };
  const { id } = plannerOf(mina).create("Rent", { ...dates, ...rule, repeat_end_type: "FOREVER" });
  await userEvent.type(await openEditor({ eventId: id }), "al");
  await save();

  const [request] = sent("event/update");
  expect(request).toMatchObject({ event_id: id, name: "Rental", ...dates, ...rule, is_repeat_forever: true });
  // An endless series must carry neither kind of end, and `toMatchObject` above would not notice
  // one.
  expect(request).not.toHaveProperty("repeat_count");
  expect(request).not.toHaveProperty("repeat_until");
});

// Until the first keystroke the form takes over changes from the service. Afterwards a typed field
// belongs to the user, while the status of a step still follows the service.
test("an own item shows its history and follows changes until it is edited, and then keeps what was typed", async () => {
  const elsewhere = plannerOf(mina);
  const { id, check_list } = elsewhere.create("Poster", { check_list: [{ title: "Proof" }] });
  const field = await openEditor({ eventId: id, modeScreen: ModeScreen.MODE_VIEW });
  expect(screen.getByRole("list", { name: "History" }).textContent).toContain("Mina Park created To-Do");

  elsewhere.update(id, { name: "Flyer" });
  await act(() => loadPlannerEventDetail(id));
  await waitFor(() => expect(field.value).toBe("Flyer"));

  await userEvent.type(field, "s");
  elsewhere.update(id, { name: "Leaflet" });
  elsewhere.setStatus(id, "DONE", check_list[0]?.id);
  await act(() => loadPlannerEventDetail(id));
  await save();
  // "Flyers" is the followed name plus the typed letter, not "Leaflet". The step is sent as done
  // because `toDraft` copies its present status from the stored item.
  expect(sent("event/update")).toMatchObject([{ name: "Flyers", check_list: [{ status: { type: "DONE" } }] }]);
});

test("the calendar for the dates shows what is planned on a day", async () => {
  // Four items are one more than the day's cell shows by name, hence the "+1". They exist only at
  // the service until the fetch below.
  for (const name of ["Flyers", "Poster", "Stamps", "Proof"]) plannerOf(mina).create(name);
  await fetchEventListByDate({ from_date: dayFromToday(0), to_date: dayFromToday(0) });
  act(() => modalManager.open(ModalName.CALENDAR_PICKER_MODAL, {}));
  await screen.findByRole("gridcell", { name: / \+1, / });
});

test("Tab reaches the steps of an own check list, and a click into the title begins the edit", async () => {
  const { id } = plannerOf(mina).create("Poster", { check_list: [{ title: "Proof" }] });
  const field = await openEditor({ eventId: id, modeScreen: ModeScreen.MODE_VIEW });
  act(() => field.focus());
  await userEvent.keyboard("{Tab}{Tab}{Tab}");
  expect(screen.getByRole("group", { name: "Proof" }).contains(document.activeElement)).toBe(true);

  // The item was opened for viewing, and the form's name tells that it is now being edited.
  await userEvent.click(field);
  screen.getByRole("form", { name: "Edit To-Do" });
});

// The buttons are pressed in order; deleting needs a confirmation first.
test.each([
  ["event/change-status", ["In progress"]],
  ["event/delete", ["Delete", "Confirm"]],
])("%s says so when the connection is lost", async (path, buttons) => {
  await openEditor({ eventId: plannerOf(mina).create("Poster").id });
  client.steer.drop(path, EVERY_TIME);
  for (const name of buttons) await press(name);
  await screen.findByText("Cannot connect to the server!");
  // Neither failure may leave a trace: the item is still stored, with its old status.
  expect(await storedItems()).toMatchObject([{ status: { type: "READY" } }]);
});

test("an offline item keeps its title through a fetch, and ends as one item at the service", async () => {
  network.isReachable = false;
  await userEvent.type(await openEditor({ fromDate: dayFromToday(-2) }), "Stamps");
  await save();
  expect(useToast.getState()?.text).toContain("on this device only");

  network.isReachable = true;
  // The range includes the item's day, and the service knows nothing of it there. The fetch must
  // not take that as a deletion.
  await fetchEventListByDate({ from_date: dayFromToday(-30), to_date: dayFromToday(30) });
  const [offline] = await storedItems();
  // The item was due two days ago and is still open, so the day index lists it under today, with 2
  // overdue days.
  const todaysIds = async () => (await readDayIndex([dayFromToday(0)])).get(dayFromToday(0))?.tasks;
  expect(offline).toMatchObject({ name: "Stamps", overdue_days: 2, is_offline_status: true });
  expect(await todaysIds()).toEqual([offline?.id]);

  await openEditor({ eventId: offline?.id });
  const held = client.steer.hold("event/create");
  await press("Save");
  await held.arrived;
  act(() => modalManager.close(ModalName.CREATE_CAGENDAR_MODAL));
  // Opened again during its save, the editor does not end by calling the item deleted.
  await openEditor({ eventId: offline?.id });
  await screen.findByText(/still being saved/);
  held.release();
  await closed();
  const { datas } = plannerOf(mina).list(dayFromToday(-30), dayFromToday(30));
  expect(datas).toMatchObject([{ name: "Stamps" }]);
  // The offline record was replaced, not joined, by the one with the service's id, and the day
  // index below has followed.
  expect(await storedItems()).toMatchObject([{ id: datas[0]?.id, is_offline_status: false }]);
  expect(await todaysIds()).toEqual([datas[0]?.id]);
  expect(sent("event/detail")).toEqual([]);
});

test("an offline save with a newly picked file fails", async () => {
  network.isReachable = false;
  await openEditor();
  // A file input has no role to query by, hence the selector.
  const input = document.querySelector("input[type=file]") as HTMLElement;
  fireEvent.change(input, { target: { files: [new File(["x"], "a.png")] } });
  await press("Save");
  expect((await screen.findByRole("alert")).textContent).toContain("without a connection");
  // The item is not stored without its file either.
  expect(await storedItems()).toEqual([]);
});

// The service's answer is replaced by one with markup in names, a very distant end and a text
// where the check list should be an array. The form has to show it literally and stay disabled.
test("a strange invitation shows as it was typed and cannot be saved, and declining removes it", async () => {
  const { id } = plannerOf(daniel).create("<b>Bold</b>", { title: "link[here](file:///a)", watchers: [mina.id] });
  const item = plannerOf(mina).detail(id);
  const histories = [{ id: "1", actor: { id: daniel.id, name: "<b>Dan" }, data: { type: "CREATE_EVENT" } }];
  const strange = { ...item, to_date: "9999-12-31T00:00:00Z", check_list: "text", histories };
  client.steer.answer("event/detail", strange, EVERY_TIME);
  const field = await openEditor({ eventId: id });
  expect([field.value, field.disabled]).toEqual(["<b>Bold</b>", true]);
  screen.getByText("link[here](file:///a)");
  screen.getByText("<b>Dan");
  expect(screen.queryAllByRole("button", { name: /Save|Delete|Attach|Select File/ })).toEqual([]);

  await press("Decline");
  await closed();
  expect(sent("event-watcher/action")).toEqual([{ event_id: id, action: "REFUSE" }]);
  expect(await storedItems()).toEqual([]);
});

test("an item that cannot be loaded says why, and offers no Save", async () => {
  // Opened directly, because `openEditor` would wait for a title field.
  act(() => modalManager.open(ModalName.CREATE_CAGENDAR_MODAL, { eventId: "gone" }));
  await screen.findByText("This item does not exist.");
  expect(screen.queryByRole("button", { name: "Save" })).toBeNull();
});

test("the editor stays and says so when the item's chat cannot be had", async () => {
  await openEditor({ eventId: plannerOf(mina).create("Poster").id });
  client.steer.fail("group/detail-calendar", { code: 404 });
  await press("Enter Chat Room");
  // `enterChatRoom` throws when the chat cannot be fetched, before it emits anything or opens the
  // group.
  await waitFor(() => expect(useToast.getState()?.text).toContain("could not be opened"));
  expect(modalManager.isShowingModal()).toBe(true);
});

test("who goes on during a slow answer is not taken into the item's chat", async () => {
  await openEditor({ eventId: plannerOf(mina).create("Poster").id });
  const held = client.steer.hold("group/detail-calendar");
  // Only `setTimeout` is faked, so other asynchronous work goes on. `shouldAdvanceTime` lets the
  // faked clock run along, as waits in the libraries may depend on it.
  vi.useFakeTimers({ toFake: ["setTimeout"], shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  await press("Enter Chat Room");
  await held.arrived;
  act(() => vi.advanceTimersByTime(10_000));
  // Leaves the overlay as a user would after the long wait. `hasLeft` is then true, and
  // `enterChatRoom` returns without opening the chat.
  act(() => useWindowFreeing.getState().free?.([]));
  held.release();
  // Without this wait the check could pass before the late answer was handled.
  await act(heldWorkDone);
  expect(modalManager.isShowingModal()).toBe(true);
});

test("the detail modal lets only the creator delete", async () => {
  const show = async (eventId: string, name: string) => {
    act(() => modalManager.open(ModalName.EVENT_TASK_DETAIL_MODAL, { eventId }));
    await screen.findByText(name);
  };
  await show(plannerOf(daniel).create("His", { watchers: [mina.id] }).id, "His");
  expect(screen.queryByRole("button", { name: "Delete" })).toBeNull();

  await show(plannerOf(mina).create("Hers").id, "Hers");
  await press("Delete");
  await press("Confirm");
  await closed();
  // Polled, because `confirmDeletion` closes the modal without waiting for the service.
  await expect.poll(storedItems).toMatchObject([{ name: "His" }]);
});

test("an occurrence's times are set for its series, keep an earlier time, and outlast a failed save", async () => {
  const head = plannerOf(mina).create("Sketch", {
    repeat_type: "EVERY_DAY",
    repeat_end_type: "COUNT",
    repeat_count: 2,
  });
  plannerOf(mina).setTimes(head.id, { times: [{ start_time: "00:30" }], is_alarm: true });
  // A second item at 23:00 makes that hour show "+1" further down.
  plannerOf(mina).setTimes(plannerOf(mina).create("Sleep").id, { times: [{ start_time: "23:00" }] });
  await fetchEventListByDate({ from_date: dayFromToday(0), to_date: dayFromToday(1) });
  // The modal gets the occurrence, whereas the request must name the head of its series.
  const task = (await findPlannerItem(head.children?.[0]?.id ?? "")) as PlannerItem;
  act(() => modalManager.open(ModalName.TASK_EVENT_SETTING_TIME_MODAL, { task }));
  const lastHour = screen.getByRole("checkbox", { name: /^23:00/ });
  await within(lastHour).findByText("+1");
  await userEvent.click(lastHour);
  await press("On Time");
  await userEvent.click(screen.getByRole("option", { name: "1 Hour Before" }));

  client.steer.fail("event-time/update", { code: 400, message: "Not now." });
  await press("Save");
  await screen.findByText("Not now.");
  // Postpone sends the same choices again, with `is_delay` set, so the failed save has not reset
  // them.
  await press("Postpone");
  await closed();
  expect(sent("event-time/update").at(-1)).toEqual({
    event_id: head.id,
    times: [{ start_time: "00:30" }, { start_time: "23:00" }],
    is_alarm: true,
    is_delay: true,
    reminder_alarm_type: "BEFORE_1_HOUR",
  });
});
