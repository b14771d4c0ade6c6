/*
 * Runs `createOnce` against a service in memory: `stored` holds the entries, and two switches cut
 * requests off before an entry is stored or lose the answer after it. Each test passes its own
 * `Attempt` from press to press, since the lost request is remembered there. A `look` that fails
 * once keeps the first call from finding its entry, so that the next press has to deal with it.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { ApiError } from "@/services/http/ApiError";
import { type Attempt, type CreatedEntry, type Creation, createOnce, FirstVersionArrivedError } from "./createOnce";

interface Post extends CreatedEntry {
  text: string;
}

const LOST = new ApiError("Cannot connect");
const REFUSED = new ApiError("No", { code: 403 });

let stored: Post[] = [];
let isCut = false;
let losesAnswers = false;
/**
 * Not reset between tests: `createOnce` remembers claimed ids for as long as its module lives, so
 * a reused "p1" would be passed over as another request's answer.
 */
const ids = { next: 1 };

const add = (text: string, created_at = Date.now()) => {
  const post = { id: `p${ids.next++}`, text, created_at };
  stored.push(post);
  return post;
};

const creation: Creation<{ text: string }, Post> = {
  // The order matters: `isCut` throws before the entry is stored, `losesAnswers` only after it.
  async send({ text }) {
    if (isCut) throw LOST;
    if (text === "forbidden") throw REFUSED;
    const post = add(text);
    if (losesAnswers) throw LOST;
    return post;
  },
  knownIds: () => stored.map(({ id }) => id),
  async look() {
    if (isCut) throw LOST;
    return stored;
  },
  isFrom: (post, { text }) => post.text === text,
};
const send = (attempt: Attempt, text: string) => createOnce(attempt, { text }, creation);
const texts = () => stored.map(({ text }) => text);

beforeEach(() => {
  stored = [];
  isCut = false;
  losesAnswers = false;
});

test("a lost answer is found at once, and the same text written on purpose stands beside it", async () => {
  add("Thanks");
  losesAnswers = true;
  // `stored[0]` was known before sending, so only `stored[1]` can be the answer. The next call has
  // a new attempt and posts again.
  expect(await send({}, "Thanks")).toMatchObject({ text: "Thanks", id: stored[1]?.id });
  expect(await send({}, "Thanks")).toMatchObject({ id: stored[2]?.id });
  expect(texts()).toEqual(["Thanks", "Thanks", "Thanks"]);
});

test("the second press takes the first one's entry for its answer, and posts nothing while it cannot look", async () => {
  const attempt: Attempt = {};
  vi.spyOn(creation, "look").mockRejectedValueOnce(LOST);
  losesAnswers = true;
  await expect(send(attempt, "Plan")).rejects.toBe(LOST);

  // The look before posting now rejects, which leaves `attempt.lost` in place for the third press.
  isCut = true;
  await expect(send(attempt, "Plan")).rejects.toBe(LOST);
  isCut = false;
  expect(await send(attempt, "Plan")).toEqual(stored[0]);
  expect(texts()).toEqual(["Plan"]);
});

test("a form that was changed meanwhile hears that its first version has arrived, and can then be sent", async () => {
  const attempt: Attempt = {};
  vi.spyOn(creation, "look").mockRejectedValueOnce(LOST);
  losesAnswers = true;
  await expect(send(attempt, "Plan")).rejects.toBe(LOST);
  losesAnswers = false;
  // This call claims "Plan" and clears `attempt.lost` before it throws, so the same text goes out
  // on the next call.
  await expect(send(attempt, "Better plan")).rejects.toBeInstanceOf(FirstVersionArrivedError);
  await send(attempt, "Better plan");
  expect(texts()).toEqual(["Plan", "Better plan"]);
});

test("a request that never arrived goes out again, and an old or foreign entry is not its answer", async () => {
  const attempt: Attempt = {};
  isCut = true;
  await expect(send(attempt, "Plan")).rejects.toBe(LOST);
  isCut = false;
  // The id is new and the text fits. Only the age rules it out: one hour, where five minutes
  // before `sentAt` are allowed.
  add("Plan", Date.now() - 3_600_000);
  await send(attempt, "Plan");
  expect(texts()).toEqual(["Plan", "Plan"]);
});

// The window runs from `sentAt` less 5 minutes to `failedAt` plus 5. The first entry arises 10
// minutes after `sentAt`, the second 10 minutes before `failedAt`, so both ends are needed.
test.each([
  ["its files were uploaded first", 600_000, 0],
  ["the computer slept before the answer", 0, 600_000],
])("an entry whose answer was lost is also found when %s", async (_case, beforeArrival, afterArrival) => {
  // Only `Date` is faked; real timers and promises go on.
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const attempt: Attempt = {};
  vi.spyOn(creation, "look").mockRejectedValueOnce(LOST);
  vi.spyOn(creation, "send").mockImplementationOnce(async ({ text }) => {
    vi.setSystemTime(Date.now() + beforeArrival);
    add(text);
    vi.setSystemTime(Date.now() + afterArrival);
    throw LOST;
  });
  await expect(send(attempt, "Plan")).rejects.toBe(LOST);
  await send(attempt, "Plan");
  expect(texts()).toEqual(["Plan"]);
});

test("a refusal is no lost answer", async () => {
  const attempt: Attempt = {};
  await expect(send(attempt, "forbidden")).rejects.toBe(REFUSED);
  expect(attempt.lost).toBeUndefined();
});

test("a second press while the answer is awaited gets the same answer", async () => {
  const attempt: Attempt = {};
  // The first call sets `underWay` before it returns its promise, so the other two find it.
  const presses = [send(attempt, "Plan"), send(attempt, "Plan"), send(attempt, "Better plan")];
  expect(await presses[1]).toBe(await presses[0]);
  await expect(presses[2]).rejects.toBeInstanceOf(FirstVersionArrivedError);
  expect(texts()).toEqual(["Plan"]);
});
