/*
 * Checks that the local planner data still matches the service when pushes, fetches, user
 * operations and sign-outs overlap, fail or go missing. The tests change items at a local service
 * and steer it to withhold pushes, hold answers back, replace them or fail. They then compare the
 * stored rows and days with the service's own or with literal values. For races, overtake fixes
 * the order: the request arrives, the other changes are stored, and only then is the answer
 * released.
 */
import { daysFromToday } from "@local/service/planner/planAs";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { dayFromToday, RANGE_PATH, rangeFromToday, setUpPlanner } from "@tests/support/plannerSession";
import { expect, onTestFinished, test, vi } from "vitest";
import { database } from "@/database/database";
import { onTableChange } from "@/database/gate/changes";
import { EventListByDateModel } from "@/database/records/DayEntry";
import { EventType, TaskModel } from "@/database/records/PlannerItem";
import { findPlannerItem } from "@/database/repositories/plannerItems";
import { addDays, endOfDay } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { useIsLoading } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import { readFetchedRanges } from "@/planner/dayIndex/calendarCursor";
import { readDays } from "@/planner/dayIndex/plannerDayIndex";
import { mayChangeStatus } from "@/planner/items/itemRules";
import { getStatuses, updateStatuses } from "@/planner/useCagendarStore";
import { CalendarService } from "@/services/api/CalendarService";
import { clearSession } from "@/services/session/clearSession";
import { forgetFetchedRanges } from "./fetchEventListByDate";
import { fetchEventStatusList } from "./fetchEventStatusList";
import { changeEventStatus, deleteEventTask } from "./itemOperations";
import { loadPlannerEventDetail } from "./loadPlannerEventDetail";
import { handleInsertUpdateActionTargetToDb, requestAndApply } from "./storeChanges";

const planner = setUpPlanner();

/**
 * An undefined entry stands for a request in full, a string for one that asks only for changes
 * since that cursor.
 */
const sentCursors = () => planner.steer.requests(RANGE_PATH).map(({ body }) => body.updated_at);

/** Sends the request, but lets its answer arrive only after the changes of `meanwhile` were stored. */
async function overtake(path: string, request: () => Promise<unknown>, meanwhile: () => unknown) {
  // The hold must exist before the request is sent, and the request must have arrived before the
  // changes begin; otherwise the answer could come too early or already contain them.
  const held = planner.steer.hold(path);
  const pending = request();
  await held.arrived;
  await meanwhile();
  await planner.settle();
  held.release();
  await pending;
}

/** Creates three items for Mina, and returns a function that moves one, removes one and adds one. */
function prepareChanges(fromDay = 0) {
  const moved = planner.elsewhere.create("Moved", daysFromToday(fromDay + 1, fromDay + 2));
  const lost = planner.daniel.create("Lost", { watchers: [mina.id], ...daysFromToday(fromDay + 3) });
  planner.elsewhere.create("Untouched", daysFromToday(fromDay + 2));
  // Returned as a function so that a test decides whether the changes are pushed, withheld or made
  // during a request. Afterwards "Untouched" and "New" are on day 2 and "Moved" is on day 5,
  // counted from fromDay.
  return () => {
    planner.elsewhere.update(moved.id, { event_type: "EVENT", ...daysFromToday(fromDay + 5) });
    planner.daniel.update(lost.id, { watchers: [] });
    planner.daniel.create("New", { watchers: [mina.id], ...daysFromToday(fromDay + 2) });
  };
}

test("pushed changes move the days at once, and leave the overlay alone", async () => {
  const overlayChanges = vi.fn();
  const stop = useIsLoading.subscribe(overlayChanges);
  const change = prepareChanges();
  const overdue = planner.elsewhere.create("Overdue", daysFromToday(-3));
  await planner.expectServiceDays();
  change();
  planner.elsewhere.delete(overdue.id);
  await planner.expectServiceDays();
  stop();

  expect(Object.keys(await planner.storedDays())).toEqual([dayFromToday(2), dayFromToday(5)]);
  expect(overlayChanges).not.toHaveBeenCalled();
});

test.each(["by its cursor", "in full"])("a fetch %s makes up for lost pushes", async (kind) => {
  const change = prepareChanges();
  await planner.settle();
  if (kind === "by its cursor") await planner.fetch();
  planner.steer.withholdPushes(change);
  await planner.fetch();

  await planner.expectServiceDays();
  expect(typeof sentCursors().at(-1)).toBe(kind === "in full" ? "undefined" : "string");
});

test("of a long answer, the items around today are stored first", async () => {
  planner.steer.withholdPushes(() => {
    for (let count = 0; count < 1000; count++) planner.elsewhere.create("Later", daysFromToday(50));
    // Created last, so storing in the order of creation would put it behind a thousand others.
    planner.elsewhere.create("Now", { priority: "E" });
  });
  const writes: (string | undefined)[][] = [];
  const stop = onTableChange(TaskModel, (rows) =>
    writes.push(rows === "all" ? [] : Array.from(rows.values(), (row) => row?.name)),
  );
  await planner.fetch();
  stop();
  expect(writes[0]).toContain("Now");
  // Had the answer been stored in one write, the check above would prove nothing about the order.
  expect(writes.length).toBeGreaterThan(1);
});

test.each([0, 3000])("what is pushed while a range %i days away is held holds over its answer", async (fromDay) => {
  const range = rangeFromToday(fromDay - 10, fromDay + 10);
  const change = prepareChanges(fromDay);
  await overtake(RANGE_PATH, () => planner.fetch(range), change);
  await planner.expectServiceDays(range);
});

test("a fetch that begins while an answer is being stored asks for changes only", async () => {
  const range = rangeFromToday(0, 30);
  const ask = CalendarService.getEventListByDate;
  let next: Promise<void> | undefined;
  vi.spyOn(CalendarService, "getEventListByDate").mockImplementationOnce(async (request) => {
    const answer = await ask(request);
    // The timer fires only after the answer has been handed to the first fetch, so the next fetch
    // begins while that one is at work on it.
    setTimeout(() => {
      next = planner.fetch(range);
    });
    return answer;
  });
  await planner.fetch(range);
  await next;
  expect(sentCursors()).toEqual([undefined, expect.any(String)]);
});

test("an answer that a later one has overtaken is asked for again", async () => {
  const change = prepareChanges();
  await planner.settle();
  // The wider fetch is sent later but answered first, and already contains the unheard changes.
  // The held answer is older, so storing it would bring back the old days.
  await overtake(RANGE_PATH, planner.fetch, () => {
    planner.steer.withholdPushes(change);
    return planner.fetch(rangeFromToday(-30, 90));
  });
  await planner.expectServiceDays();
  expect(await readFetchedRanges()).toHaveLength(2);
});

test("a full answer removes what was deleted unheard, but nothing that it names in any way or cannot know", async () => {
  const series = planner.elsewhere.create("Series", { repeat_type: "EVERY_DAY", repeat_count: 3, ...daysFromToday(4) });
  const deleted = planner.elsewhere.create("Deleted", daysFromToday(2));
  const odd = planner.elsewhere.create("Odd", daysFromToday(3));
  const outside = planner.elsewhere.create("Outside", daysFromToday(59, 90));
  await handleInsertUpdateActionTargetToDb({ id: "unsent", is_offline_status: true, ...daysFromToday(1) });
  await planner.settle();
  planner.steer.withholdPushes(() => planner.elsewhere.delete(deleted.id));

  // The answer names its items in odd ways: a null names nothing, a record with a malformed name
  // still counts as naming its item, and the occurrences are named only through the children of
  // their head. The empty list_by_date gives no help.
  const datas = [null, { ...odd, name: { bold: true } }, series];
  planner.steer.answer(RANGE_PATH, { datas, list_by_date: {}, updated_at: new Date().toISOString() });
  await planner.fetch();
  const occurrences = (series.children ?? []).map(({ id }) => id);
  const ids = await database.table(TaskModel).toCollection().primaryKeys();
  expect(ids.sort()).toEqual([series.id, ...occurrences, odd.id, outside.id, "unsent"].sort());
});

test("an item that was put off into a range whose answer comes later is not taken for a deleted one", async () => {
  const { id } = planner.elsewhere.create("Opening", daysFromToday(30));
  await planner.fetch(rangeFromToday(-60, 59));
  planner.steer.withholdPushes(() => planner.elsewhere.update(id, daysFromToday(150)));

  const later = rangeFromToday(100, 200);
  // Two holds on one path are taken in order: the first fetch gets the first, the later fetch the
  // second.
  const [held, heldLonger] = [planner.steer.hold(RANGE_PATH), planner.steer.hold(RANGE_PATH)];
  const fetch = planner.fetch(rangeFromToday(-59, 60));
  await held.arrived;
  const laterFetch = planner.fetch(later);
  await heldLonger.arrived;
  // The first answer no longer has the item on day 30 and does not tell where it went. The second
  // names it on day 150, and it must end up stored there.
  held.release();
  await fetch;
  heldLonger.release();
  await laterFetch;
  expect(await planner.storedDays(later)).toEqual({ [dayFromToday(150)]: [id] });
});

test("fetches side by side all come to an end", async () => {
  planner.steer.withholdPushes(() => prepareChanges()());
  await Promise.all([0, 1, 2, 3].map((shift) => planner.fetch(rangeFromToday(shift - 60, shift + 60))));
  await planner.expectServiceDays();
  // If each round of answers lets at least one fetch finish, four fetches need at most 4 + 3 + 2 +
  // 1 = 10 requests.
  expect(sentCursors().length).toBeLessThanOrEqual(4 + 3 + 2 + 1);
});

test("after a change of the holidays all days are fetched anew, also by a fetch that was under way", async () => {
  const year = rangeFromToday(0, 366);
  const countHolidays = async () =>
    (await readDays(year.from_date, year.to_date)).filter((row) => row.list_by_date.holidays).length;
  await planner.fetch(year);
  expect(await countHolidays()).toBeGreaterThan(0);

  await overtake(
    RANGE_PATH,
    () => planner.fetch(year),
    async () => {
      // Both steps happen while the answer with holidays is held: the setting changes what the
      // service sends, and forgetting the ranges must also void the fetch that is under way.
      await CalendarService.cagendarSetting({ is_show_holidays: false });
      await forgetFetchedRanges();
    },
  );
  expect(await countHolidays()).toBe(0);
});

test("a fetch that is cut off between its portions leaves no cursor, and the next one mends the days", async () => {
  const ids: string[] = [];
  planner.steer.withholdPushes(() => {
    for (let count = 0; count < 260; count++) ids.push(planner.elsewhere.create("Many", daysFromToday(count % 40)).id);
  });
  const writeAfterUser = database.writeAfterUser;
  // The first portion is written as usual and the second fails, which leaves the answer stored in
  // part.
  vi.spyOn(database, "writeAfterUser")
    .mockImplementationOnce(writeAfterUser)
    .mockRejectedValueOnce(new Error("Power cut"));
  await expect(planner.fetch()).rejects.toThrow("Power cut");
  expect(Object.values(await planner.storedDays()).flat()).toHaveLength(await database.table(TaskModel).count());

  planner.steer.withholdPushes(() => planner.elsewhere.delete(ids[0] ?? ""));
  await planner.fetch();
  // Had the cut-off fetch left a cursor, the second would have asked for changes only and missed
  // the items that were never written.
  expect(sentCursors()).toEqual([undefined, undefined]);
  await planner.expectServiceDays();
});

test("a change whose days cannot be written leaves its row as it was", async () => {
  const { id } = planner.elsewhere.create("Dentist");
  await planner.settle();
  // The row and its days belong to one write, so an error thrown for a day must take the change of
  // the item back too.
  vi.spyOn(EventListByDateModel, "toRow").mockImplementation(() => {
    throw new Error("The disk is full");
  });

  await expect(handleInsertUpdateActionTargetToDb({ id, name: "Moved", ...daysFromToday(4) })).rejects.toThrow();
  expect(await findPlannerItem(id)).toMatchObject({ name: "Dentist" });
});

test.each(["event/detail", "event/change-status"])("a late answer of %s undoes nothing", async (path) => {
  const { id, statuses } = planner.elsewhere.create("Dentist");
  const request = () =>
    path === "event/detail" ? loadPlannerEventDetail(id) : changeEventStatus(id, statuses[1]?.id ?? "");

  await overtake(path, request, () => planner.elsewhere.update(id, { name: "Doctor", ...daysFromToday(3) }));
  expect(await findPlannerItem(id)).toMatchObject({ name: "Doctor" });
  await planner.expectServiceDays();

  // After a deletion no row is left whose age could be compared, yet the late answer must not
  // create the item again.
  await overtake(path, request, () => planner.elsewhere.delete(id));
  expect(await findPlannerItem(id)).toBeUndefined();
  await planner.expectServiceDays();
});

test("an invitation that is taken back and given again in one breath ends as given", async () => {
  const { id } = planner.daniel.create("Hike", { watchers: [mina.id] });
  const mayChange = async () => mayChangeStatus((await findPlannerItem(id)) ?? expect.unreachable());
  await overtake(RANGE_PATH, planner.fetch, () => {
    // Nothing is awaited between the two updates, so their pushes follow each other directly.
    // Applied in the wrong order, they would leave the item removed.
    planner.daniel.update(id, { watchers: [] });
    planner.daniel.update(id, { watchers: [mina.id] });
  });
  await planner.expectServiceDays();
  expect(await mayChange()).toBe(false);

  planner.elsewhere.answer(id, "ACCEPT");
  await planner.settle();
  expect(await mayChange()).toBe(true);
});

test("an offline item stays through fetches, is never asked for, and makes way for the saved one", async () => {
  const offline = { id: "offline", name: "On the train", event_type: EventType.TASK, is_offline_status: true };
  await handleInsertUpdateActionTargetToDb({ ...offline, ...daysFromToday(0, 1) });
  await planner.fetch();
  const { id } = planner.elsewhere.create("Beside it");
  await planner.fetch();
  expect(await planner.storedDays()).toEqual({ [dayFromToday(0)]: [id, "offline"], [dayFromToday(1)]: ["offline"] });
  expect(await loadPlannerEventDetail("offline")).toMatchObject({ event: offline });
  expect(planner.steer.requests("event/detail")).toEqual([]);

  // The offline row is deleted and the saved item stored in the same write. The service has no
  // item "offline", so a leftover would show in the comparison of days.
  await requestAndApply(() => CalendarService.createEventTask({ name: "Saved", ...daysFromToday(1) }), "offline");
  await planner.expectServiceDays();
});

test("a whole day on the other side of a clock change stays one day, though the service also names its neighbours", async () => {
  vi.stubEnv("TZ", "America/New_York");
  onTestFinished(() => void vi.unstubAllEnvs());
  const today = new Date();
  const isBeyondChange = (date: Date) => date.getTimezoneOffset() !== today.getTimezoneOffset();
  // Months count from 0, so these are 20 January and 20 July of next year; the one whose offset
  // differs from today's is taken.
  const date = [0, 6].map((month) => new Date(today.getFullYear() + 1, month, 20)).find(isBeyondChange) ?? today;
  const [before = "", day = "", after = ""] = [-1, 0, 1].map((days) => formatYmd(addDays(date, days)));
  const dates = { from_date: date.toISOString(), to_date: endOfDay(date).toISOString() };
  planner.steer.answer(RANGE_PATH, {
    datas: [{ id: "party", event_type: "TASK", ...dates }],
    list_by_date: { [before]: { tasks: ["party"] }, [day]: { tasks: ["party"] }, [after]: { tasks: ["party"] } },
    updated_at: today.toISOString(),
  });
  const range = { from_date: before, to_date: after };
  await planner.fetch(range);
  // The item runs from local midnight to the end of the same day, so its own dates outweigh the
  // neighbours in list_by_date.
  expect(await planner.storedDays(range)).toEqual({ [day]: ["party"] });
});

test("records and days of the wrong form cost no other its place", async () => {
  const sound = { id: "sound", event_type: "TASK", ...daysFromToday(0) };
  // Built on the sound record, so it keeps a usable start and type while other fields have a wrong
  // form or an extreme value, and it names itself as its child.
  const hostile = {
    ...sound,
    id: "hostile",
    name: { bold: true },
    to_date: "9999-12-31T00:00:00.000Z",
    overdue_days: 1e300,
    check_list: "none",
    children: [null, "child", { id: "hostile" }],
    statuses: [7, { name: [] }],
    creator: [],
    watchers_data: { watchers: "all" },
    time_data: { times: [{ start_time: {} }, null] },
  };
  for (const data of [null, "text", { id: 7 }, hostile]) await planner.push("CREATED", data);
  await planner.push("DELETED", { deleted_event_id: {}, action_target: "EVENT_AND_CHILDREN" });
  // A wrong value becomes the empty value of its column. In the list of statuses, the 7 is
  // dropped, while the object with a wrong name stays as an empty one.
  expect(await findPlannerItem("hostile")).toMatchObject({ name: "", check_list: [], statuses: [{}], creator: {} });
  // The item ends in the year 9999, but its spread over the days is bounded: fewer than 368 of the
  // 5001 days read may have an entry.
  expect(Object.keys(await planner.storedDays(rangeFromToday(0, 5000))).length).toBeLessThan(368);

  planner.steer.answer(RANGE_PATH, {
    datas: [null, { id: {} }, hostile, sound],
    list_by_date: {
      [dayFromToday(0)]: { tasks: ["sound", "sound", {}], holidays: "all" },
      [dayFromToday(1)]: 5,
      x: {},
    },
    deleted_event_ids: [null, {}],
    updated_at: {},
  });
  await planner.fetch();
  // The doubled id is listed once, and the day whose value is 5 gets no row, so one row comes back
  // for the two days read.
  expect(await readDays(dayFromToday(0), dayFromToday(1))).toMatchObject([{ list_by_date: { tasks: ["sound"] } }]);
  // An object is no usable cursor, so the range is not noted as fetched.
  expect(await readFetchedRanges()).toEqual([]);
});

test("a failure is shown and changes nothing, and a detail falls back to the stored item", async () => {
  const { id } = planner.elsewhere.create("Dentist");
  await planner.settle();
  for (const path of [RANGE_PATH, "event/delete", "event/detail"]) {
    planner.steer.fail(path, { code: 400, message: "Not now." }, { times: 2 });
  }

  await expect(planner.fetch()).rejects.toThrow("Not now.");
  expect(await deleteEventTask({ id, is_offline_status: false })).toBe(false);
  expect(useToast.getState()?.text).toBe("Not now.");
  expect(await loadPlannerEventDetail(id)).toEqual({ event: expect.objectContaining({ name: "Dentist" }) });
  // toEqual passes over undefined properties, so the missing event need not be written out. The
  // error is returned only when no stored item can take its place.
  expect(await loadPlannerEventDetail("other")).toEqual({ error: expect.any(Error) });
  await planner.expectServiceDays();
});

test("the store takes the user's own columns only, and no list that a save has overtaken", async () => {
  planner.daniel.create("His", { watchers: [mina.id] });
  await planner.fetch();
  await fetchEventStatusList(daniel.id);
  expect(getStatuses()).toEqual([]);

  const { statuses } = planner.elsewhere.create("Hers");
  await planner.fetch();
  expect(getStatuses()).toEqual(statuses);

  // One status shorter than the service's list, so a late answer that overwrote it would show.
  // Only the store is changed, which is why the fetch at the end brings the full list back.
  const saved = getStatuses().slice(1);
  await overtake(
    "event-status/list",
    () => fetchEventStatusList(mina.id),
    () => updateStatuses(saved),
  );
  expect(getStatuses()).toEqual(saved);
  await fetchEventStatusList(mina.id);
  expect(getStatuses()).toEqual(statuses);
});

test("nothing that is under way at a sign-out reaches the next user", async () => {
  planner.elsewhere.create("Private");
  await planner.fetch();
  const held = planner.steer.hold(RANGE_PATH);
  // Using allSettled lets these requests fail as well as finish, because only what they leave
  // behind counts.
  const pending = Promise.allSettled([planner.fetch(), fetchEventStatusList(mina.id)]);
  await held.arrived;

  await clearSession();
  // The other user must be signed in before the release, so that a late write would land in his
  // data and be seen by the counts below.
  await planner.signIn(daniel.id);
  held.release();
  await pending;
  expect(await database.table(TaskModel).count()).toBe(0);
  expect(await database.table(EventListByDateModel).count()).toBe(0);
  expect(getStatuses()).toEqual([]);
});
