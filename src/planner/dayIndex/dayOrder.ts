/*
 * Orders the items of one day for display. Each item gets a rank, the ranks become groups from top
 * to bottom, and each group is sorted by its own rule before the ids are joined into one list. The
 * same items can therefore be ordered differently today than on other days.
 */
import { EventPriority, type PlannerItem } from "@/database/records/PlannerItem";
import { isBeforeDay } from "@/formats/dates/comparisons";
import { isNullOrEmpty } from "@/foundation/emptiness";
import { translator } from "@/locales/translator";
import { isDone } from "@/planner/items/itemRules";
import { isSameDayAsToday } from "@/planner/items/plannerDates";

/** The groups of a day's list, from top to bottom. Timed and postponed items are separate groups only today. */
enum Rank {
  /**
   * The values double as indexes into the groups, and the number of groups is derived from
   * `FINISHED`, so that one must stay last.
   */
  OVERDUE,
  DUE,
  TIMED,
  POSTPONED,
  FINISHED,
}

const PRIORITIES: readonly string[] = Object.values(EventPriority);
const titleOrder = new Intl.Collator(["ko", "en"], { sensitivity: "base", numeric: true });

const titleOf = ({ title }: PlannerItem) => (isNullOrEmpty(title) ? translator.t("title_cagendar_task") : title);
const startsWithDigit = (title: string) => Number(/^\d/.test(title));

/** Items without a priority come first. */
const byPriority = (one: PlannerItem, other: PlannerItem) =>
  PRIORITIES.indexOf(one.priority) - PRIORITIES.indexOf(other.priority);

/**
 * A leading digit counts as 1 and anything else as 0, so "Zebra" comes before "9 pears" whatever
 * the collator says. The numeric collator then puts "Task 2" before "Task 10".
 */
function byTitle(one: PlannerItem, other: PlannerItem): number {
  const [title, otherTitle] = [titleOf(one), titleOf(other)];
  return startsWithDigit(title) - startsWithDigit(otherTitle) || titleOrder.compare(title, otherTitle);
}

const startTimeOf = ({ time_data }: PlannerItem) => time_data.times?.find((time) => time.start_time)?.start_time;

/**
 * "09:30" gives 9 * 60 + 30 = 570. A missing or unreadable time gives 0, because NaN would break
 * the comparison.
 */
function startMinuteOf(item: PlannerItem): number {
  const [hours = 0, minutes = 0] = startTimeOf(item)?.split(":").map(Number) ?? [];
  return hours * 60 + minutes || 0;
}

/**
 * The first match wins: a finished item stays at the bottom even if it is postponed or overdue,
 * and today a timed item is not listed as overdue.
 */
function rankOf(item: PlannerItem, day: string, isToday: boolean): Rank {
  if (isDone(item)) return Rank.FINISHED;
  if (isToday && item.time_data.is_delay === true) return Rank.POSTPONED;
  if (isToday && startTimeOf(item)) return Rank.TIMED;
  return isBeforeDay(item.to_date, day) ? Rank.OVERDUE : Rank.DUE;
}

/** Sorts in place. The sort is stable. */
export const sortByPriorityThenTitle = (items: PlannerItem[]): PlannerItem[] =>
  items.sort((one, other) => byPriority(one, other) || byTitle(one, other));

const sortByStartThenPriority = (items: PlannerItem[]) =>
  items.sort((one, other) => startMinuteOf(one) - startMinuteOf(other) || byPriority(one, other));

export function sortDayTaskIds(items: readonly PlannerItem[], day: string): string[] {
  const isToday = isSameDayAsToday(day);
  const groups: PlannerItem[][] = Array.from({ length: Rank.FINISHED + 1 }, () => []);
  for (const item of items) groups[rankOf(item, day, isToday)]?.push(item);
  return groups
    .flatMap((group, rank) => (rank === Rank.TIMED ? sortByStartThenPriority(group) : sortByPriorityThenTitle(group)))
    .map((item) => item.id);
}
