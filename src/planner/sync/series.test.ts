/*
 * Checks what becomes of the stored rows and days of a repeating item when the user, a push, a
 * detail or a fetch changes one occurrence or the whole series. The tests change a local service,
 * let the resulting pushes settle, and then read the database. A week is described from the day
 * lists together with the item rows, so a test fails when the two disagree. The expected row
 * counts rely on each test starting with an empty table.
 */
import { daysFromToday } from "@local/service/planner/planAs";
import { mina } from "@local/service/sample/samplePeople";
import { dayFromToday, RANGE_PATH, setUpPlanner } from "@tests/support/plannerSession";
import { expect, test } from "vitest";
import { database } from "@/database/database";
import { TaskModel } from "@/database/records/PlannerItem";
import { findPlannerItem } from "@/database/repositories/plannerItems";
import { changeEventStatus, deleteEventTask, reopenTaskEventStatus } from "./itemOperations";
import { loadPlannerEventDetail } from "./loadPlannerEventDetail";

const planner = setUpPlanner();

const FIVE_DAYS = { repeat_type: "EVERY_DAY", repeat_count: 5, check_list: [{ title: "Pencil" }, { title: "Ink" }] };
/**
 * followHead leaves a stored occurrence as it is when its updated_at is greater than the head's.
 * One minute ahead makes a hand-written push newer than the rows just stored.
 */
const later = () => new Date(Date.now() + 60_000).toISOString();
const storedRows = () => database.table(TaskModel).toArray();

/** Creates a series with five daily occurrences, starting today. */
async function createSeries() {
  const head = planner.elsewhere.create("Sketch", FIVE_DAYS);
  await planner.settle();
  const children = head.children ?? [];
  // Place 0 is the head, and place n is children[n - 1], n days from today: idOf(2) gives the id
  // of children[1].
  const idOf = (place: number) => (place === 0 ? head.id : (children[place - 1]?.id ?? ""));
  const doneId = head.statuses.at(-1)?.id ?? "";
  return { head, children, idOf, doneId };
}

/** Describes each day, starting today, by "name STATUS" of its items and their ticked lines. */
async function week(): Promise<string[]> {
  await planner.settle();
  const [days, rows] = [await planner.storedDays(), await storedRows()];
  const describe = (id: string) => {
    const row = rows.find((each) => each.id === id);
    const ticks = row?.check_list.filter(({ status }) => status?.type === "DONE").map(({ title }) => title);
    // An id without a row gives a single space, not the empty text of a free day, so a day list
    // that still names a deleted item is noticed.
    return [row?.name, row?.status.type, ...(ticks ?? [])].join(" ");
  };
  return Array.from({ length: 7 }, (_, day) => days[dayFromToday(day)]?.map(describe).join() ?? "");
}

const [OPEN, DONE] = ["Sketch READY", "Sketch DONE"];

test("an occurrence is ticked, moved and deleted alone, also as the next fetch sees it", async () => {
  const { idOf, doneId } = await createSeries();
  // Compares twice, because a fetch must neither undo what the operation stored nor bring back
  // what it deleted.
  async function expectWeek(...days: string[]) {
    expect(await week()).toEqual(days);
    await planner.fetch();
    expect(await week()).toEqual(days);
  }

  await changeEventStatus(idOf(0), doneId);
  await expectWeek(DONE, OPEN, OPEN, OPEN, OPEN, "", "");
  await changeEventStatus(idOf(2), doneId);
  await expectWeek(DONE, OPEN, DONE, OPEN, OPEN, "", "");
  planner.elsewhere.update(idOf(2), daysFromToday(6));
  await expectWeek(DONE, OPEN, "", OPEN, OPEN, "", DONE);
  await reopenTaskEventStatus(idOf(0));
  await expectWeek(OPEN, OPEN, "", OPEN, OPEN, "", DONE);
  await deleteEventTask({ id: idOf(2), is_offline_status: false });
  await expectWeek(OPEN, OPEN, "", OPEN, OPEN, "", "");
  // Deleting the head takes the remaining occurrences with it. The rows are checked besides the
  // days, since a row could remain that no day names.
  await deleteEventTask({ id: idOf(0), is_offline_status: false });
  await expectWeek("", "", "", "", "", "", "");
  expect(await storedRows()).toEqual([]);
});

test("occurrences take what has changed in their head, and keep what is their own", async () => {
  const { head, children, idOf } = await createSeries();
  planner.elsewhere.setStatus(idOf(1), "DONE", children[0]?.check_list[1]);
  planner.elsewhere.setStatus(idOf(0), "DONE", head.check_list[0]?.id);
  planner.elsewhere.update(idOf(2), { name: "Paint" });
  // The name is not among the changes of the head, so occurrence 2 keeps "Paint". The reversed
  // lines are rebuilt for each occurrence, and a tick is found again by the line's id, not by its
  // position.
  planner.elsewhere.update(idOf(0), { title: "By the river", check_list: head.check_list.toReversed() });

  expect(await week()).toEqual([`${OPEN} Pencil`, `${OPEN} Ink`, "Paint READY", OPEN, OPEN, "", ""]);
  expect(await findPlannerItem(idOf(3))).toMatchObject({
    title: "By the river",
    check_list: planner.elsewhere.detail(idOf(3)).check_list,
    children: [],
    histories: [],
  });
});

test("a moved head destroys the occurrences that it no longer names, also when only its detail tells", async () => {
  const { head } = await createSeries();
  planner.steer.withholdPushes(() => planner.elsewhere.update(head.id, daysFromToday(2)));
  await loadPlannerEventDetail(head.id);

  expect(await week()).toEqual(["", "", OPEN, OPEN, OPEN, OPEN, OPEN]);
  expect(await storedRows()).toHaveLength(5);
});

test("a head without a list of children leaves its series alone, and a child without an id is stored once", async () => {
  const { head, children } = await createSeries();
  // A push without children says nothing about the series, so only the head's name changes.
  await planner.push("UPDATED", { id: head.id, name: "Draw", updated_at: later() });
  expect(await week()).toEqual(["Draw READY", OPEN, OPEN, OPEN, OPEN, "", ""]);

  // With no id in the reference, referencesOf derives one from the head's id and the start. The
  // second push must arrive at the same id, or the day would list two items. Only one child is
  // named, so the other three occurrences go.
  const nameless = { ...head, updated_at: undefined, children: [{ from: children[0]?.from, to: children[0]?.to }] };
  await planner.push("UPDATED", nameless);
  const days = await planner.storedDays();
  await planner.push("UPDATED", nameless);
  expect(await planner.storedDays()).toEqual(days);
  expect(await week()).toEqual([OPEN, OPEN, "", "", "", "", ""]);
});

test("a change of this and all later ones replaces them, for an occurrence that becomes a head and for a head", async () => {
  const { head, idOf } = await createSeries();
  const future = { ...head, action_target: "EVENT_AND_FUTURE", updated_at: later() };
  const { from_date: from, to_date: to } = daysFromToday(6);

  const children = [{ id: "new", from, to }];
  // Occurrence 2 becomes the head of its own series on days 5 and 6. Days 2 to 4 of the old series
  // go, while days 0 and 1 come before the change and stay.
  await planner.push("UPDATED", { ...future, id: idOf(2), name: "Paint", children, ...daysFromToday(5) });
  expect(await week()).toEqual([OPEN, OPEN, "", "", "", "Paint READY", "Paint READY"]);

  // The old head moves to day 3 without children. Its occurrence on day 1 goes, but the two
  // "Paint" rows have another head and remain, which makes three rows.
  await planner.push("UPDATED", { ...future, children: [], ...daysFromToday(3) });
  expect(await week()).toEqual(["", "", "", OPEN, "", "Paint READY", "Paint READY"]);
  expect(await storedRows()).toHaveLength(3);
});

test.each(["UPDATED", "DELETED"])("a head that is %s alone hands its series to the related one", async (action) => {
  const { head, idOf } = await createSeries();
  const alone = { action_target: "ONLY_THIS_EVENT", related: { id: idOf(1) }, deleted_event_id: head.id };
  await planner.push(action, { ...alone, id: head.id, updated_at: later(), ...daysFromToday(0) });

  const rows = await Promise.all([0, 1, 2, 4].map((place) => findPlannerItem(idOf(place))));
  expect(rows.slice(1).map((row) => row?.parent_id)).toEqual(["", idOf(1), idOf(1)]);
  // The push carries no name, so the detached head is expected with an empty one; after a deletion
  // there is no row at all.
  expect(rows[0]?.name).toBe(action === "UPDATED" ? "" : undefined);
});

// Of five rows, deleting from place 2 onwards leaves places 0 and 1, and from place 0 onwards
// nothing. Without a target, an occurrence of a series is not deleted.
test.each([
  ["EVENT_AND_CHILDREN", 2, 0],
  ["EVENT_AND_FUTURE", 0, 0],
  ["EVENT_AND_FUTURE", 2, 2],
  ["ONLY_THIS_EVENT", 2, 4],
  [undefined, 2, 5],
])("the deletion %s of occurrence %i leaves %i", async (action_target, place, left) => {
  const { idOf } = await createSeries();
  await planner.push("DELETED", { deleted_event_id: idOf(place), action_target });

  expect(await storedRows()).toHaveLength(left);
  expect(Object.keys(await planner.storedDays())).toHaveLength(left);
});

test("a deletion needs neither the head's row nor, for a single item, a target or an answer", async () => {
  const { head } = await createSeries();
  await database.table(TaskModel).delete(head.id);
  planner.elsewhere.delete(head.id);

  const { id } = planner.elsewhere.create("Dentist");
  await planner.settle();
  // Spreading a null answer adds nothing, so the notice holds only deleted_event_id. For a single
  // item this must be enough, unlike for an occurrence of a series.
  planner.steer.answer("event/delete", null);
  await deleteEventTask({ id, is_offline_status: false });
  expect(await storedRows()).toEqual([]);
});

test("what happens to a series while its first fetch is held holds over the answer", async () => {
  const create = (name: string) => planner.daniel.create(name, { ...FIVE_DAYS, watchers: [mina.id] });
  const heads: ReturnType<typeof create>[] = [];
  planner.steer.withholdPushes(() => {
    heads.push(create("Sketch"), create("Moved"), create("Deleted"));
    planner.daniel.setStatus(heads[0]?.children?.[0]?.id ?? "", "DONE");
  });
  const [renamed = "", moved = "", deleted = ""] = heads.map(({ id }) => id);
  const held = planner.steer.hold(RANGE_PATH);
  const fetch = planner.fetch();
  await held.arrived;

  planner.daniel.update(renamed, { name: "Draw" });
  planner.daniel.update(moved, daysFromToday(20));
  planner.daniel.delete(deleted);
  await planner.settle();
  held.release();
  await fetch;

  expect(await week()).toEqual(["Draw READY", "Draw DONE", "Draw READY", "Draw READY", "Draw READY", "", ""]);
  // Five rows of "Draw" and five of "Moved", which begin on day 20 and so lie outside the week.
  expect(await storedRows()).toHaveLength(10);
  await planner.expectServiceDays();
});
