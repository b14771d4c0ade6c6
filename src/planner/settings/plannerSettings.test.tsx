/** Tests the settings and their editors with a service that is slow or refuses. */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { type PriorityLevel, TaskModel } from "@/database/records/PlannerItem";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { askForStatus } from "@/planner/day/cardStatus";
import { UpdatePriorityModal } from "@/planner/priorities/UpdatePriorityModal";
import { openStatusListEditor } from "@/planner/statuses/statusOperations";
import { TaskStatusModal } from "@/planner/statuses/TaskStatusModal";
import { UpdateTaskListStatusModal } from "@/planner/statuses/UpdateTaskListStatusModal";
import { fetchEventStatusList } from "@/planner/sync/fetchEventStatusList";
import { getStatuses, resetCagendarStore } from "@/planner/useCagendarStore";
import { CalendarService } from "@/services/api/CalendarService";
import { CagendarSettingModal } from "./CagendarSettingModal";

/**
 * The tests look for this message on the screen, which shows that the service's own words reach
 * the user.
 */
const REFUSAL = { code: 400, message: "Not today." };

const client = setUpClientSession();
/**
 * Acts at the service directly as the given person, past the client's store and editors, and so
 * plays a colleague or a second device. These calls are not in the log of `client.steer.requests`:
 * `addColumns` saves statuses too, yet a test that uses it counts only the editor's own save.
 */
const plannerOf = ({ id }: { id: string }) => client.steer.as(id).planner;
/**
 * Reads the client's store, not the screen or the service.
 */
const statusNames = () => getStatuses().map(({ name }) => name);
/**
 * Waits until no modal at all is showing, so an alert that is still open holds it up as well.
 */
const untilClosed = () => waitFor(() => expect(modalManager.isShowingModal()).toBe(false));

/** Presses the last of several buttons with the same name. */
async function press(name: string, role = "button"): Promise<void> {
  // Waits only until there is at least one match, then takes the last in document order. A further
  // match that appears later is not waited for.
  const found = await screen.findAllByRole(role, { name });
  fireEvent.click(found.at(-1) as HTMLElement);
}

/** Adds the status columns "Draft" and "Proof" between the person's first and last one. */
function addColumns(person: { id: string }): void {
  const { post } = plannerOf(person);
  // The first and last status are sent back as they were read, while the new ones have only a
  // name. What stood between is left out: "Ready", "In progress", "Done" becomes "Ready", "Draft",
  // "Proof", "Done".
  const { statuses } = post<{ statuses: object[] }>("event-status/list", { user_id: person.id });
  post("event-status/save-statuses", {
    statuses: [statuses[0], { name: "Draft" }, { name: "Proof" }, statuses.at(-1)],
  });
}

beforeEach(async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  // The store outlives a single test, so statuses left by the former one would otherwise show up
  // in the next.
  resetCagendarStore();
  await client.signIn(mina.id);
  // Nothing is rendered but the modals, which the tests open by name. A modal that a test opens,
  // directly or through another one, has to be registered here.
  renderWithModals(null, {
    [ModalName.ALERT]: MyAlertDialog,
    [ModalName.CAGENDAR_SETTING_MODAL]: CagendarSettingModal,
    [ModalName.TASK_STATUS_MODAL]: TaskStatusModal,
    [ModalName.UPDATE_PRIORITY_MODAL]: UpdatePriorityModal,
    [ModalName.UPDATE_TASK_LIST_STATUS_MODAL]: UpdateTaskListStatusModal,
  });
  // Vitest runs a function returned from `beforeEach` after the test. It also takes back the
  // changed clock that some tests set up.
  return () => vi.restoreAllMocks();
});

test("settings that could not be read cannot be saved", async () => {
  // The settings are fetched at the mount, and strict mode mounts twice, so both reads have to be
  // refused. If one succeeded, there would be settings to save.
  client.steer.fail("cagendar/setting", REFUSAL, { times: 2 });
  act(() => modalManager.open(ModalName.CAGENDAR_SETTING_MODAL));
  await screen.findByText(REFUSAL.message);
  expect(screen.getByRole("button", { name: "Save" })).toHaveProperty("disabled", true);
});

test("a lost save keeps the settings open; the next one announces the holidays, though the weather changed too", async () => {
  const announced = vi.fn();
  // `on` returns the function that unsubscribes, which is run here when the test ends, whether it
  // passed or not.
  onTestFinished(eventBus.on(AppEvent.UPDATE_HOLIDAY_SETTING, announced));
  act(() => modalManager.open(ModalName.CAGENDAR_SETTING_MODAL));
  await screen.findByRole("checkbox", { name: "Vietnam" });
  await press("Show current location weather", "switch");
  await press("Vietnam", "checkbox");

  // A save first reads the present settings from this same endpoint, so the loss already hits that
  // read and no change gets to the service.
  client.steer.drop("cagendar/setting");
  await press("Save");
  await screen.findByRole("alert");
  // The event is emitted only after the whole exchange has succeeded.
  expect(announced).not.toHaveBeenCalled();

  fireEvent.click(screen.getAllByRole("button", { name: "Save" })[0] as HTMLElement);
  await untilClosed();
  expect(announced).toHaveBeenCalledOnce();
  // The last request is the save itself, after the read that precedes it. Both changes must be in
  // it, although the first attempt failed.
  const sent = client.steer.requests("cagendar/setting").at(-1)?.body;
  expect(sent).toMatchObject({
    is_show_current_location_weather: true,
    holidays_of_countries: { "holidays-vn": true },
  });
  // The list of available countries comes with the answers and is stripped before the settings are
  // sent back.
  expect(sent).not.toHaveProperty("holiday_country_codes");
});

test("the priority editor shows a late list, and keeps its colours after a refusal", async () => {
  act(() => modalManager.open(ModalName.UPDATE_PRIORITY_MODAL));
  // Checked right after opening, before the list has arrived: there is nothing to save yet. The
  // next press then waits for the colour button to appear.
  expect(screen.getByRole("button", { name: "Save" })).toHaveProperty("disabled", true);
  await press("Color of Rank C");
  await press("#12808C");
  client.steer.fail("save-priorities", REFUSAL);
  await press("Save");
  await screen.findByText(REFUSAL.message);
  // `getByRole` throws if nothing matches, so this line is the check: the picked colour is still
  // marked as pressed after the refusal.
  screen.getByRole("button", { name: "#12808C", pressed: true });
});

test("edits of the status list outlast a late list and a deletion, and a nameless status is not sent", async () => {
  addColumns(mina);
  await fetchEventStatusList(mina.id);
  act(() => openStatusListEditor());
  fireEvent.change(screen.getByDisplayValue("Draft"), { target: { value: "Sketch" } });
  // The list arrives again while "Sketch" is typed but not saved. The store is replaced, and the
  // input must not fall back to "Draft".
  await act(() => fetchEventStatusList(mina.id));

  await press("Delete Proof");
  // Confirms the deletion, which is not carried out before that.
  await press("OK");
  await press("Add New Status (2)");
  expect(screen.queryByDisplayValue("Proof")).toBeNull();
  // With "Proof" gone, the new field stands before the last status: "Ready" is 0, "Sketch" 1, the
  // new one 2 and "Done" 3.
  const added = screen.getAllByRole("textbox", { name: "Status" })[2] as HTMLElement;
  await press("Save");
  fireEvent.change(added, { target: { value: "Print" } });

  // Sets the clock one second ahead, so that the second press on "Save" does not count as a quick
  // repeat of the first.
  vi.spyOn(performance, "now").mockReturnValue(performance.now() + 1000);
  await press("Save");
  await untilClosed();
  expect(statusNames()).toEqual(["Ready", "Sketch", "Print", "Done"]);
  // A single request for two presses shows that the first one, with the nameless status, sent
  // nothing.
  expect(client.steer.requests("save-statuses")).toHaveLength(1);
  expect(JSON.stringify(client.steer.requests("save-statuses")[0]?.body)).not.toContain("fake_status_id");
});

test("a new status whose answer was lost stands once, also after a second press", async () => {
  await fetchEventStatusList(mina.id);
  act(() => openStatusListEditor());
  await press("Add New Status (2)");
  fireEvent.change(screen.getAllByRole("textbox", { name: "Status" })[2] as HTMLElement, {
    target: { value: "Print" },
  });
  // Strict mode mounts the editor twice.
  await waitFor(() => expect(client.steer.requests("event-status/list")).toHaveLength(3));
  // The service stores "Print" but its answer is lost, so the client sees a failure although the
  // save took effect. Sending "Print" as new once more would create it twice.
  client.steer.drop("save-statuses", { afterActing: true });
  const listBeforeSave = client.steer.hold("event-status/list");
  client.steer.drop("event-status/list");
  await press("Save");
  // The read has to reach the service before it is let go; otherwise the order of the requests
  // would be left to chance.
  await listBeforeSave.arrived;
  listBeforeSave.release();
  await screen.findByRole("alert");

  vi.spyOn(performance, "now").mockReturnValue(performance.now() + 1000);
  await press("Save");
  await untilClosed();
  expect(statusNames()).toEqual(["Ready", "In progress", "Print", "Done"]);
});

test("editors keep their input through an accidental close, and save only what was changed in them", async () => {
  const { post } = plannerOf(mina);
  addColumns(mina);
  await fetchEventStatusList(mina.id);
  act(() => openStatusListEditor());
  fireEvent.change(screen.getByDisplayValue("Draft"), { target: { value: "Sketch" } });
  // Closes the editor from outside, without "Save", while "Sketch" is still unsaved.
  act(() => modalManager.close(ModalName.UPDATE_TASK_LIST_STATUS_MODAL));
  const [ready, draft, proof, done] = post<{ statuses: object[] }>("event-status/list", { user_id: mina.id }).statuses;
  // Plays a second device: it renames "Proof" and adds "Sale", but sends "Draft" as it is, since
  // "Sketch" has not been saved yet.
  post("event-status/save-statuses", { statuses: [ready, draft, { ...proof, name: "Print" }, { name: "Sale" }, done] });
  act(() => openStatusListEditor());
  screen.getByDisplayValue("Sketch");
  await press("Save");
  await untilClosed();
  // Only "Draft" was edited here, so "Sketch" comes from the editor, and "Print" and "Sale" come
  // from the service.
  expect(statusNames()).toEqual(["Ready", "Sketch", "Print", "Sale", "Done"]);

  act(() => modalManager.open(ModalName.UPDATE_PRIORITY_MODAL));
  await press("Color of Rank C");
  await press("#12808C");
  act(() => modalManager.close(ModalName.UPDATE_PRIORITY_MODAL));
  // Asks the service anew at each call, so the later comparison sees what was really stored.
  const levels = () => post<{ event_priorities: PriorityLevel[] }>("event-priority/list", {}).event_priorities;
  // The other device changes level S while the new colour of level C is only in the closed editor.
  // Saving must keep both.
  const recolored = levels().map((level) => (level.level === "S" ? { ...level, color: "#C2397E" } : level));
  post("event-priority/save-priorities", { priorities: recolored });
  act(() => modalManager.open(ModalName.UPDATE_PRIORITY_MODAL));
  await press("Save");
  await untilClosed();
  const colorOf = (name: string) => levels().find(({ level }) => level === name)?.color;
  expect([colorOf("S"), colorOf("C")]).toEqual(["#C2397E", "#12808C"]);

  act(() => modalManager.open(ModalName.CAGENDAR_SETTING_MODAL));
  await press("Vietnam", "checkbox");
  // The weather is switched on elsewhere after the settings were opened. The save must not send
  // back the old value that the editor still holds.
  client.steer.as(mina.id).post("/social/v1/account/cagendar/setting", { is_show_current_location_weather: true });
  await press("Save");
  await untilClosed();
  expect(client.steer.requests("cagendar/setting").at(-1)?.body).toMatchObject({
    is_show_current_location_weather: true,
    holidays_of_countries: { "holidays-vn": true },
  });
});

test("a colleague's to-do offers their columns, and moves between two that have no type", async () => {
  await fetchEventStatusList(mina.id);
  const own = statusNames();
  addColumns(daniel);
  const { id } = plannerOf(daniel).create("Catalogue", { watchers: [mina.id] });
  plannerOf(mina).answer(id, "ACCEPT");
  plannerOf(daniel).setStatus(id, "Draft");
  const item = TaskModel.toRow(await CalendarService.getEventDetail({ event_id: id }));

  act(() => askForStatus(item));
  // The columns belong to the colleague, so their colours cannot be changed from here.
  expect(screen.getByRole("button", { name: "Color of Proof" })).toHaveProperty("disabled", true);
  await press("Proof", "radio");
  await press("Apply");
  await waitFor(() => expect(plannerOf(daniel).detail(id).status?.name).toBe("Proof"));
  // The one request is the fetch at the start; the colleague's columns came with the item.
  expect(client.steer.requests("event-status/list")).toHaveLength(1);
  // Moving the colleague's to-do must not put their columns into the user's own list.
  expect(statusNames()).toEqual(own);
});

test("a picked colour of a status shows at once, and goes back if it could not be saved", async () => {
  await fetchEventStatusList(mina.id);
  const { id } = plannerOf(mina).create("Poster");
  act(() => askForStatus(TaskModel.toRow(plannerOf(mina).detail(id))));
  await press("Color of In progress");
  // While the answer is held back, the check below can only pass if the colour is shown before the
  // service has agreed.
  const held = client.steer.hold("event-status/update");
  await press("#60C5BD");
  screen.getByRole("button", { name: "#60C5BD", pressed: true });
  held.release();
  await waitFor(() => expect(getStatuses()[1]?.color).toBe("#60C5BD"));

  client.steer.fail("event-status/update", REFUSAL);
  await press("#AA47BE");
  screen.getByRole("button", { name: "#AA47BE", pressed: true });
  // The fallback is the colour saved last, not the one the status had at the start of the test.
  await screen.findByRole("button", { name: "#60C5BD", pressed: true });
});
