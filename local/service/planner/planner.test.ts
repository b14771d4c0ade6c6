/*
 * Checks the planner at two levels. The first tests feed repeat rules to readRule and furtherDates
 * and compare plain dates; the later ones let sample people act on a service state and look at the
 * records, refusals and chats that result. The state is replaced before each test, and the helpers
 * look it up when they are called, so they must not be called before the setup has run.
 */
import { Fields } from "@local/service/http/Fields";
import { createState } from "@local/service/ServiceState";
import { addSamplePeople, daniel, emma, mina, minh } from "@local/service/sample/samplePeople";
import { actAs } from "@local/service/steering/actAs";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { DAY_MS, toDayText, toTimeText, toZone } from "./days";
import { daysFromToday } from "./planAs";
import { furtherDates, readRule } from "./repeats";

let state = createState(() => {});
const as = ({ id }: { id: string }) => actAs(state, id);
const plannerOf = (person: { id: string }) => as(person).planner;

beforeEach(() => {
  state = createState(() => {});
  addSamplePeople(state);
});

// Some tests change the time zone variable or the clock. Without this, the tests after them would
// compute their days from the wrong moment.
afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

/**
 * Start and end are the same UTC midnight and the zone is 0, so dividing by DAY_MS gives a whole
 * day number. The start day itself is not in the result.
 */
function daysAfter(start: string, rule: Record<string, unknown>): string[] {
  const from = Date.parse(start);
  return furtherDates(readRule(new Fields(rule)), { from, to: from }, 0).map((dates) => toDayText(dates.from / DAY_MS));
}

const MONTH_3 = "REPEAT_MONTH_OPTION_3";

// With a count of 3, two dates follow the start. In the weekly row the start is a Wednesday:
// Monday the 5th is already past, Friday the 9th counts, and the interval of 2 leads on to Monday
// the 19th. The row with monthday 5 lacks option 3, so its list is ignored and the 31st is kept,
// which skips the months without one.
test.each<[string, string, object, string[]]>([
  ["EVERY_DAY", "2026-01-30", { repeat_interval: 2 }, ["2026-02-01", "2026-02-03"]],
  ["EVERY_DAY", "2026-01-30", { repeat_count: null, repeat_until: "2026-01-31" }, ["2026-01-31"]],
  ["EVERY_WEEK", "2026-01-07", { repeat_interval: 2, repeat_weekday: [4, 0] }, ["2026-01-09", "2026-01-19"]],
  ["EVERY_MONTH", "2026-01-31", { repeat_monthday: [5] }, ["2026-03-31", "2026-05-31"]],
  ["EVERY_MONTH", "2026-01-10", { repeat_option: MONTH_3, repeat_monthday: [10, 30] }, ["2026-01-30", "2026-02-10"]],
  ["EVERY_MONTH", "2026-02-01", { repeat_option: MONTH_3, repeat_monthday: [31], repeat_interval: 12 }, []],
  ["EVERY_YEAR", "2028-02-29", {}, ["2032-02-29", "2036-02-29"]],
  [
    "EVERY_YEAR",
    "2026-03-05",
    { repeat_option: "REPEAT_YEAR_OPTION_3", repeat_month: [3, 9] },
    ["2026-09-05", "2027-03-05"],
  ],
])("%s from %s with %j", (repeat_type, start, rule, days) => {
  // The row's own rule is spread last, so a row can replace the count of 3, as the one with a null
  // count and an end date does.
  expect(daysAfter(start, { repeat_type, repeat_count: 3, ...rule })).toEqual(days);
});

test("a series without an end stops after the years of its kind, and none has more than 1,000 items", () => {
  expect(daysAfter("2026-01-01", { repeat_type: "EVERY_MONTH" }).at(-1)).toBe("2038-01-01");
  // The first item counts towards the 1,000, which leaves 999 further dates.
  expect(daysAfter("2026-01-01", { repeat_type: "EVERY_DAY", repeat_count: 5000 })).toHaveLength(999);
});

test("occurrences keep their time of day through this machine's change of the clocks", () => {
  vi.stubEnv("TZ", "America/New_York");
  vi.setSystemTime("2026-03-01");
  // This is 09:00 in New York on the day before its clocks go forward. The next 09:00 there is
  // 13:00 UTC, while an offset of 9 hours has no such change and stays at 14:00 UTC.
  const from = Date.parse("2026-03-07T14:00Z");
  const rule = readRule(new Fields({ repeat_type: "EVERY_DAY", repeat_count: 2 }));
  const startIn = (hours: number) => toTimeText(furtherDates(rule, { from, to: from }, toZone(hours))[0]?.from ?? 0);

  expect(startIn(-5)).toBe("2026-03-08T13:00:00.000Z");
  expect(startIn(9)).toBe("2026-03-08T14:00:00.000Z");
});

test("refuses what the caller may not do, and changes nothing then", () => {
  const item = plannerOf(mina).create("Poster", { watchers: [daniel.id] });
  const [ready, inProgress, done] = item.statuses;
  const event_id = item.id;
  const added = { name: "More" };
  // Each row holds the person, the operation, its body and the expected code. Emma has no part in
  // the item and gets 404, whereas Daniel watches it and gets 403 for what belongs to its creator.
  // The last row sends six statuses, one more than the limit.
  const refusals: [{ id: string }, string, Record<string, unknown>, number][] = [
    [emma, "event/detail", { event_id }, 404],
    [daniel, "event/update", { event_id, name: "His" }, 403],
    [daniel, "event/delete", { event_id }, 403],
    [daniel, "event-time/update", { event_id }, 403],
    [daniel, "event/change-status", { event_id, status_id: done?.id }, 403],
    [daniel, "event/reopen", { event_id }, 403],
    [daniel, "event-status/update", { status_id: inProgress?.id, name: "His" }, 400],
    [mina, "event/update", { event_id, name: "Other", watchers: [minh.id] }, 400],
    [mina, "event/update", { event_id, action_target: "ONLY_THIS_EVENT" }, 400],
    [mina, "event-watcher/action", { event_id, action: "ACCEPT" }, 400],
    [mina, "event/change-status", { event_id, status_id: "unknown" }, 400],
    [mina, "event-status/update", { status_id: ready?.id, name: "Start" }, 400],
    [mina, "event-status/delete", { status_id: done?.id }, 400],
    [mina, "event-status/save-statuses", { statuses: [ready, { name: " " }, done] }, 400],
    [mina, "event-status/save-statuses", { statuses: [ready, inProgress, added, added, added, done] }, 400],
  ];
  for (const [person, operation, body, code] of refusals) {
    // The operation is passed as the message, so a failure in this loop shows which row caused it.
    expect(() => plannerOf(person).post(operation, body), operation).toThrow(expect.objectContaining({ code }));
  }
  // The empty update serves to fetch the present record. It may carry a new updated_at, so the
  // earlier value is put back before the other fields are compared with those from the creation.
  expect(item).toMatchObject({ ...plannerOf(mina).update(event_id, {}), updated_at: item.updated_at });
});

test("a cursor brings what has changed, grown overdue or been lost, and no more", () => {
  const [hers, his] = [plannerOf(mina), plannerOf(daniel)];
  // The range is fixed before the clock moves, so both calls to list ask for the same days, nine
  // on either side of today.
  const range = [
    toDayText(Math.floor(Date.now() / DAY_MS) - 9),
    toDayText(Math.floor(Date.now() / DAY_MS) + 9),
  ] as const;
  const due = hers.create("Due today");
  hers.setStatus(hers.create("Finished").id, "DONE");
  const leaving = hers.create("Leaving", daysFromToday(5));
  const refused = his.create("Refused", { watchers: [mina.id] });
  // This is the cursor. What happens below comes after it, while the finished item stays unchanged
  // and must be absent from the next answer.
  const { updated_at } = hers.list(...range);

  // Day 50 lies outside the range, yet the item must still be reported once, because the caller
  // holds a copy with the old date.
  hers.update(leaving.id, daysFromToday(50));
  hers.answer(refused.id, "REFUSE");
  // Nobody touches the item due today. It is reported because two days have made it overdue.
  vi.setSystemTime(daysFromToday(2).from_date);
  const answer = hers.list(...range, updated_at);

  expect(answer.datas.map(({ id, overdue_days }) => [id, overdue_days])).toEqual([
    [due.id, 2],
    [leaving.id, 0],
  ]);
  expect(Object.values(answer.list_by_date).map(({ tasks }) => tasks.length)).toEqual([2, 1, 1]);
  expect(answer.deleted_event_ids).toEqual([refused.id]);
});

test("items and lines in a deleted status become ready", () => {
  const hers = plannerOf(mina);
  const { id, check_list, statuses } = hers.create("Poster", { check_list: [{ title: "Proof" }] });
  hers.setStatus(id, "IN_PROGRESS");
  // With a line's id as the third argument the status goes to that check-list line, so both the
  // item and its line hold the status that is then deleted.
  hers.setStatus(id, "IN_PROGRESS", check_list[0]?.id);
  hers.post("event-status/delete", { status_id: statuses[1]?.id });

  expect(hers.detail(id)).toMatchObject({ status: { type: "READY" }, check_list: [{ status: { type: "READY" } }] });
});

test("an item's chat is for those who have accepted, and is listed once entered or written in", () => {
  const { id, group_chat_id: group_id } = plannerOf(mina).create("Poster", { watchers: [daniel.id] });
  const enter = (person: { id: string }) => as(person).post("/chat/v1/group/detail-calendar", { group_id });
  const expectListed = (person: { id: string }, count: number) =>
    expect(as(person).post("/chat/v1/group/list")).toHaveProperty("groups.length", count);

  // Daniel has been invited but has not answered yet, so he cannot enter.
  expect(() => enter(daniel)).toThrow("not a member");
  plannerOf(daniel).answer(id, "ACCEPT");
  expectListed(mina, 0);
  expect(enter(mina)).toMatchObject({ total_members: 2, data: { calendar_event: { name: "Poster" } } });
  expectListed(mina, 1);
  // Mina's entering lists the chat for her alone; Daniel sees it only after a message has been
  // sent.
  expectListed(daniel, 0);
  as(mina).send(group_id, "Shall we?");
  expectListed(daniel, 1);
  // Taking Daniel off the watchers also takes the chat off his list.
  plannerOf(mina).update(id, { watchers: [] });
  expectListed(daniel, 0);
});
