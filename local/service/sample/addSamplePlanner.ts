/** Mina's planner. All dates are relative to today. */
import { plannerOf } from "@local/service/planner/Planner";
import { daysFromToday, planAs } from "@local/service/planner/planAs";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson } from "@local/service/social/Person";
import { addSampleDocument, addSamplePicture } from "./sampleFiles";
import { daniel, emma, mina } from "./samplePeople";

/**
 * Follows whatever planAs returns, so the helpers below need no type of their own for it.
 */
type Plan = ReturnType<typeof planAs>;

/**
 * As `Date.getDay` counts, with Sunday as 0.
 */
const FRIDAY = 5;

/**
 * Meant to be spread into the details of a plan, where it supplies the checklist.
 */
const lines = (...titles: string[]) => ({ check_list: titles.map((title) => ({ title })) });
const dDay = (days: number) => ({ event_type: "EVENT", ...daysFromToday(days) });

/**
 * Saves the statuses before any plan is made, because addPoster later sets "Review" by name. Mina,
 * Daniel and Emma must be in the state already.
 */
export function addSamplePlanner(state: ServiceState) {
  const plan = planAs(state, mina.id);
  const review = { name: "Review", character: "Rv", color: "#AA47BE" };
  // Relies on the planner starting with these three statuses in this order. They are passed back
  // as they are, with the new one placed before the last.
  const [ready, inProgress, done] = plannerOf(state, mina.id).statuses;
  plan.post("event-status/save-statuses", { statuses: [ready, inProgress, review, done] });
  addToday(plan);
  addPoster(state, plan);
  addOtherDays(plan);
  addShared(plan, planAs(state, daniel.id));

  const today = new Date();
  // Puts Emma's birthday in the current month but never on today: up to the 14th it is the 21st,
  // from the 15th on it is the 9th. The nearest cases are seven days ahead and six days past.
  const [month, day] = [today.getMonth() + 1, today.getDate() > 14 ? 9 : 21].map((part) => `${part}`.padStart(2, "0"));
  findPerson(state, emma.id).birthday = `1994-${month}-${day}`;
}

/**
 * Only the overdue invoice is given a date here. Each following plan is created first, because
 * setTimes and setStatus need its id.
 */
function addToday(plan: Plan) {
  plan.create("Send the invoice to the gallery", { priority: "S", ...daysFromToday(-2) });
  plan.setTimes(plan.create("Call the print shop", { priority: "B" }).id, {
    times: [{ start_time: "15:00" }],
    is_alarm: true,
    reminder_alarm_type: "BEFORE_15_MINS",
  });
  plan.setTimes(plan.create("Sort the paper samples", { priority: "D" }).id, { is_delay: true });
  plan.setStatus(plan.create("Water the plants", { priority: "E" }).id, "DONE");
}

function addPoster(state: ServiceState, plan: Plan) {
  const link = "https://studio.example/poster";
  // The checklist is read from the result, since its entries get their ids when the plan is
  // created.
  const { id, check_list } = plan.create("Finish the exhibition poster", {
    title: `The gallery wants A1 and a square version. Their notes: ${link}`,
    links: [link],
    images: [addSamplePicture(state, 1), addSamplePicture(state, 4)],
    attachment_files: [addSampleDocument(state, "Poster brief")],
    ...lines("Choose the photograph", "Set the title", "Order a proof"),
    ...daysFromToday(0, 1),
  });
  // Without a third argument the status is meant for the plan, with one for a single checklist
  // entry. The third entry gets no call of its own.
  plan.setStatus(id, "IN_PROGRESS");
  plan.setStatus(id, "DONE", check_list[0]?.id);
  plan.setStatus(id, "Review", check_list[1]?.id);
}

function addOtherDays(plan: Plan) {
  // A Friday 7 to 13 days ahead. Adding 7 before the remainder keeps it from being negative: on a
  // Wednesday (5 - 3 + 7) % 7 = 2 gives 9 days, on a Saturday 6 gives 13. The fair ends four days
  // later, on a Tuesday, so it runs across a weekend.
  const untilFriday = 7 + ((FRIDAY - new Date().getDay() + 7) % 7);
  plan.create("Book fair in Busan", { priority: "C", ...daysFromToday(untilFriday, untilFriday + 4) });
  plan.create("Exhibition opens", dDay(5));
  plan.create("Parents' anniversary", dDay(-6));

  const errands = [
    "Renew the passport",
    "Dentist",
    "Pick up the frames",
    "Pay the rent",
    "Return the books",
    "Haircut",
  ];
  // The index picks one letter of the string, so it must have as many letters as there are
  // errands. With the socks below, seven plans fall on the same day.
  for (const [index, name] of errands.entries()) plan.create(name, { priority: "SABCDE"[index], ...daysFromToday(3) });
  plan.create("Buy hiking socks", { priority: "E", ...daysFromToday(3) });

  // Starts twelve days ago and repeats five times, so the series is over before today, unlike the
  // weekly meeting below, which has no end.
  plan.create("Morning sketch", {
    priority: "D",
    repeat_type: "EVERY_DAY",
    repeat_end_type: "COUNT",
    repeat_count: 5,
    ...daysFromToday(-12),
  });
  plan.create("Studio meeting", {
    priority: "B",
    repeat_type: "EVERY_WEEK",
    repeat_end_type: "FOREVER",
    is_repeat_forever: true,
    ...daysFromToday(2),
  });
}

/**
 * Covers both directions of sharing: Daniel accepts the plan that Mina made, while his own plan,
 * with Mina as watcher, gets no answer here.
 */
function addShared(plan: Plan, daniels: Plan) {
  const shared = { watchers: [daniel.id], ...lines("Measure the walls", "Borrow a ladder"), ...daysFromToday(4) };
  daniels.answer(plan.create("Hang the pictures", shared).id, "ACCEPT");
  daniels.create("Proofread the catalogue", { priority: "C", watchers: [mina.id], ...daysFromToday(1) });
}
