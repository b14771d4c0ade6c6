/*
 * Builds the calendar of one person for a range of days. The visible items are sorted and spread
 * over the days that they cover, then each day gets an entry with item ids, holidays and friends'
 * birthdays, while the full records are returned once, beside the days. With a cursor, only
 * changed items and their days are answered, but such a day still lists all its visible items.
 */
import type { Call } from "@local/service/http/Route";
import { findPerson } from "@local/service/social/Person";
import { DAY_MS, dayOf, toDayText, toTimeText } from "./days";
import { HOLIDAY_SETS, holidaysOn } from "./holidays";
import { type Item, itemsSeenBy, overdueDaysOf } from "./Item";
import { COLORS_BY_LEVEL, plannerOf } from "./Planner";
import { toItem } from "./records";

const LEVELS = Object.keys(COLORS_BY_LEVEL);

/**
 * Includes both ends: 3 and 5 give 3, 4, 5. If `last` lies before `first` the result is empty,
 * which is how `daysOf` leaves out items outside the range.
 */
const numbersBetween = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);

const isFinished = (item: Item) => Number(item.finishedAt !== undefined);

/**
 * Unfinished items come first, then the higher level. A priority that is not a level, such as an
 * empty one, has index -1 and comes before S.
 */
const inDayOrder = (one: Item, other: Item) =>
  isFinished(one) - isFinished(other) || LEVELS.indexOf(one.details.priority) - LEVELS.indexOf(other.details.priority);

/** Returns the function that makes a day's entry for the caller. */
function entryMakerOf({ state, me }: Call) {
  const { is_show_holidays, holidays_of_countries } = plannerOf(state, me.id).setting;
  // A set is shown only if holidays are switched on as a whole and for that country.
  const shownSets = HOLIDAY_SETS.filter(({ holiday_code }) => is_show_holidays && holidays_of_countries[holiday_code]);
  const countries = shownSets.map(({ country_code }) => country_code);
  const friends = [...me.friendships.keys()].map((id) => findPerson(state, id));

  return (day: string, items: Item[] = []) => ({
    tasks: items.filter(({ details }) => details.event_type === "TASK").map(({ id }) => id),
    events: items.filter(({ details }) => details.event_type !== "TASK").map(({ id }) => id),
    holidays: holidaysOn(day, countries),
    birthdays: friends
      .filter(({ birthday }) => birthday?.slice(5, 10) === day.slice(5))
      .map(({ id, name, avatar }) => ({ id, name, avatar })),
  });
}

/** With a cursor, returns only the items changed since then, whatever their dates, and the days that they are on. */
export function listByDate(call: Call) {
  const { state, body, me } = call;
  const { zone, losses } = plannerOf(state, me.id);
  const dayNamed = (name: string) => Math.floor(body.time(name) / DAY_MS);
  const [first, last, since] = [dayNamed("from_date"), dayNamed("to_date"), body.time("updated_at")];
  // An overdue task stays on the calendar up to today or the day it was finished. Due on day 100
  // and still open on day 103, it covers days 100 to 103, cut to the requested range.
  const daysOf = (item: Item) =>
    numbersBetween(
      Math.max(first, dayOf(Math.min(item.from, item.to), zone)),
      Math.min(last, dayOf(Math.max(item.from, item.to), zone) + overdueDaysOf(item, zone)),
    );

  // Sorting must come before the spreading, because each day's list keeps the order in which items
  // are added.
  const items = itemsSeenBy(state, me.id).sort(inDayOrder);
  const itemsByDay = new Map<number, Item[]>();
  for (const item of items) for (const day of daysOf(item)) itemsByDay.set(day, [...(itemsByDay.get(day) ?? []), item]);

  // A task grows overdue without any change to `updatedAt`. If it was due on day 100, the cursor
  // is from day 101 and today is day 103, then 3 exceeds 1 and the task is sent again.
  const hasChanged = (item: Item) =>
    item.updatedAt > since || overdueDaysOf(item, zone) > overdueDaysOf(item, zone, since);
  const answered = items.filter((item) => (since ? hasChanged(item) : daysOf(item).length > 0));
  const makeEntry = entryMakerOf(call);
  // Days on which nothing is left to show are dropped from the answer.
  const entries = (since ? [...new Set(answered.flatMap(daysOf))] : numbersBetween(first, last))
    .map((day) => [toDayText(day), makeEntry(toDayText(day), itemsByDay.get(day))] as const)
    .filter(([, entry]) => Object.values(entry).some((list) => list.length > 0));

  // The new stamp serves as the cursor of the next request. Deletions are reported only to a
  // caller with a cursor, from the losses recorded after it.
  return {
    list_by_date: Object.fromEntries(entries),
    datas: answered.map((item) => toItem(state, item, me.id)),
    deleted_event_ids: since ? [...losses].filter(([, time]) => time > since).map(([id]) => id) : [],
    updated_at: toTimeText(state.stamp()),
  };
}
