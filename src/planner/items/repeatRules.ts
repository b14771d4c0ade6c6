/**
 * The app cannot change repeat rules. A save has to send the item's rule back, in the form that the service expects.
 */
import { type PlannerItemPatch, RepeatEndType, RepeatOption, RepeatType } from "@/database/records/PlannerItem";
import { addDays, addMonths } from "@/formats/dates/arithmetic";
import { type DateInput, type DateValue, dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { isNullOrEmpty } from "@/foundation/emptiness";

const RULE_FIELDS = [
  "repeat_interval",
  "repeat_end_type",
  "repeat_count",
  "repeat_until",
  "is_repeat_forever",
  "repeat_weekday",
  "repeat_monthday",
  "repeat_month",
  "repeat_setpos",
  "repeat_option",
] as const;

type RuleField = (typeof RULE_FIELDS)[number];

interface RepeatRequest extends Pick<PlannerItemPatch, RuleField | "repeat_type"> {
  from_date?: OptionalDate;
  to_date?: OptionalDate;
}

const LEFT_OUT: Record<RepeatType, readonly RuleField[]> = {
  EVERY_DAY: ["repeat_weekday", "repeat_monthday", "repeat_month", "repeat_setpos", "repeat_option"],
  EVERY_WEEK: ["repeat_monthday", "repeat_month", "repeat_option"],
  EVERY_MONTH: ["repeat_month"],
  EVERY_YEAR: [],
  CANNOT_REPEAT: RULE_FIELDS.filter((field) => field !== "repeat_count" && field !== "repeat_until"),
};

const DEFAULT_ENDS = new Map<unknown, { unit: "day" | "week" | "month" | "year"; years: number }>([
  [RepeatType.EVERY_DAY, { unit: "day", years: 1 }],
  [RepeatType.EVERY_WEEK, { unit: "week", years: 10 }],
  [RepeatType.EVERY_MONTH, { unit: "month", years: 12 }],
  [RepeatType.EVERY_YEAR, { unit: "year", years: 15 }],
]);

/** The longest gaps: between two days with the number 31, and between two 29ths of February. */
const MOST_DAYS_TO_A_LISTED_DAY = 62;
const MOST_MONTHS_TO_A_LISTED_MONTH = 8 * 12;

/** Returns the item's rule for a request. */
export const repeatRuleOf = (item: PlannerItemPatch): Pick<PlannerItemPatch, RuleField | "repeat_type"> =>
  Object.fromEntries([...RULE_FIELDS, "repeat_type" as const].map((field) => [field, item[field]]));

/** Returns the start if it matches the rule, or else the next day that does. */
function findListedStart(request: RepeatRequest, start: DateValue): DateValue | undefined {
  const { repeat_type, repeat_option, repeat_monthday, repeat_month } = request;
  if (repeat_type === RepeatType.EVERY_MONTH && repeat_option === RepeatOption.REPEAT_MONTH_OPTION_3) {
    const days = Array.from({ length: MOST_DAYS_TO_A_LISTED_DAY }, (_, step) => addDays(start, step));
    return days.find((day) => repeat_monthday?.includes(day.date()));
  }
  if (repeat_type === RepeatType.EVERY_YEAR && repeat_option === RepeatOption.REPEAT_YEAR_OPTION_3) {
    const days = Array.from({ length: MOST_MONTHS_TO_A_LISTED_MONTH }, (_, step) => addMonths(start, step));
    return days.find((day) => day.date() === start.date() && repeat_month?.includes(day.month() + 1));
  }
  return undefined;
}

function moveToListedStart(request: RepeatRequest): void {
  if (!request.from_date) return;
  const start = dateValue(request.from_date);
  const listed = findListedStart(request, start);
  if (!listed || listed.isSame(start)) return;
  request.from_date = listed.toISOString();
  if (request.to_date) request.to_date = addDays(request.to_date, Math.round(listed.diff(start, "day", true))).toJSON();
}

/**
 * Changes the request in place. The start is moved to a day that matches the rule only if it was chosen in this edit: a
 * stored one may match in its creator's time zone but not in ours.
 */
export function normalizeRepeatFields(request: RepeatRequest, isStartPicked = false): void {
  if (isStartPicked) moveToListedStart(request);
  for (const field of LEFT_OUT[request.repeat_type || RepeatType.EVERY_DAY] ?? LEFT_OUT.EVERY_DAY)
    delete request[field];
}

/** Adapts all repeat fields for a save, in place. 0 counts as missing, because rows have 0 for missing numbers. */
export function applyRepeatRules(request: RepeatRequest, isStartPicked = false): void {
  for (const field of RULE_FIELDS) if (request[field] === 0 || isNullOrEmpty(request[field])) delete request[field];
  // The service keeps an earlier last day when a repeat becomes endless.
  if (request.repeat_end_type === RepeatEndType.FOREVER) delete request.repeat_until;
  request.is_repeat_forever = !request.repeat_count && !request.repeat_until;
  if (request.repeat_end_type !== RepeatEndType.REPEAT_UNTIL) delete request.repeat_until;
  request.repeat_interval ??= 1;
  normalizeRepeatFields(request, isStartPicked);
}

/** The end of a repeat without a last day. Returns nothing for an item that does not repeat. */
export function repeatUntilDefault(
  repeatType: PlannerItemPatch["repeat_type"],
  from: DateInput,
  count?: number | null,
): DateValue | undefined {
  const end = DEFAULT_ENDS.get(repeatType);
  return end && (count ? dateValue(from).add(count, end.unit) : dateValue(from).add(end.years, "year"));
}
