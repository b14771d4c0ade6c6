/*
 * Checks a chat page against the stored database: rows go in through the repositories, and the
 * numbers, bounds and publications that come out are compared with exact lists. Apart from the
 * last test, each goes through `open`, which subscribes, loads the newest messages and
 * unsubscribes when the test ends. The expected ranges follow from 50 messages a page and 400 left
 * after a cut, so they change with those constants.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleMessage, sampleMessages } from "@tests/support/sampleRows";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { MessageModel } from "@/database/records/Message";
import { getMessageKey } from "@/database/records/messageOrder";
import { createOrUpdateMessages as store } from "@/database/repositories/messages";
import { insertOrUpdateUsers } from "@/database/repositories/people";
import { ChatPage } from "./ChatPage";

beforeEach(() => signInToEmptyDatabase("me"));

async function open(onRows = (_page: ChatPage) => {}) {
  const page = new ChatPage("g");
  // Has to precede `newest()`, since a page without a subscriber skips its reads and would stay
  // empty.
  onTestFinished(page.subscribe(() => onRows(page)));
  await page.newest();
  return page;
}

const rowsOf = (page: ChatPage) => page.get() ?? [];
const numbersOf = (page: ChatPage) => rowsOf(page).map((row) => row.message_id);
const range = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, index) => first + index);

test("opens on the newest page with the unsent and scheduled last, and a push keeps every other row", async () => {
  await store([...sampleMessages("g", 1, 60), sampleMessage("g", -1), sampleMessage("g", 0), sampleMessage("x", 61)]);
  const page = await open();
  const before = rowsOf(page);
  expect(numbersOf(page)).toEqual([...range(11, 60), 0, -1]);

  await store([sampleMessage("g", 60), sampleMessage("g", 61)]);
  expect(numbersOf(page)).toEqual([...range(11, 61), 0, -1]);
  // `includes` compares by identity, so even message 60, stored again with equal content, has to
  // remain the same object.
  expect(before.every((row) => rowsOf(page).includes(row))).toBe(true);
});

test("reads back to the first and forth to the newest without a gap, and never holds all", async () => {
  await store([...sampleMessages("g", 1, 600), sampleMessage("g", 0)]);
  const page = await open();

  // Both calls share one read, so the start moves from 551 to 501, not to 451.
  await Promise.all([page.older(), page.older()]);
  expect(numbersOf(page)[0]).toBe(501);
  while (!page.atOldest) await page.older();
  await store([sampleMessage("g", 601)]);
  // Once more than 400 are loaded, the newest are cut, and number 0 with them. From then on 601
  // lies beyond the upper bound.
  expect([numbersOf(page), page.atNewest]).toEqual([range(1, 400), false]);

  while (!page.atNewest) await page.newer();
  // The last step adds 601 to 201–600, one too many, so the lower bound becomes 202.
  expect([numbersOf(page), page.atOldest]).toEqual([[...range(202, 601), 0], false]);
});

test("jumps to a far message and back, past a run of hidden ones", async () => {
  const hidden = range(200, 290).map((number) => sampleMessage("g", number, { is_hide: true }));
  await store([...sampleMessages("g", 1, 300), ...hidden]);
  const page = await open();

  await page.around(80);
  expect(numbersOf(page)).toEqual(range(30, 129));
  await page.newest();
  expect(numbersOf(page)).toEqual([...range(160, 199), ...range(291, 300)]);
});

test.each([
  [undefined, range(201, 600)],
  [5, range(1, 400)],
])("a history that pours in leaves what lies around the reader at %s", async (readerAt, held) => {
  await store(sampleMessages("g", 1, 10));
  const page = await open();
  page.setReaderAt(readerAt);
  // These 140 rows stay under the limit of 450; the next write makes 600 and causes the cut. For a
  // reader at 5, the start of 4 - 200 is raised to 0, which keeps 1 to 400.
  await store(sampleMessages("g", 11, 140));
  await store(sampleMessages("g", 141, 600));
  expect(numbersOf(page)).toEqual(held);
});

test("what is written while a page is read is not lost", async () => {
  await store(sampleMessages("g", 1, 100));
  const page = await open();
  await Promise.all([page.older(), store([sampleMessage("g", 101), { id: "g/3", is_edited: true }])]);
  expect(numbersOf(page)).toEqual(range(1, 101));
  expect(rowsOf(page)[2]?.is_edited).toBe(true);
});

test("a message that is sent stands there once in everything that is published", async () => {
  const unsent = MessageModel.generateTextMessage("g", "me", "hi");
  await store([unsent]);
  const published: string[][] = [];
  const page = await open((each) => published.push(rowsOf(each).map(getMessageKey)));
  await store([sampleMessage("g", 1, { creator_id: "me", created_at: unsent.created_at, content: unsent.content })]);
  // The delivered message takes over the key of the unsent one. One key in each publication rules
  // out a moment with both or neither.
  expect([published, numbersOf(page)]).toEqual([[[unsent.id], [unsent.id]], [1]]);
});

test("no row shows without its stored creator, whose new name arrives", async () => {
  await insertOrUpdateUsers([{ id: "ann", name: "Ann" }]);
  const names: unknown[] = [];
  await open((page) => names.push(...rowsOf(page).map((row) => row.creator?.name)));
  await store([sampleMessage("g", 1)]);
  await insertOrUpdateUsers([{ id: "ann", name: "Anna" }]);
  await expect.poll(() => names).toEqual(["Ann", "Anna"]);
});

test.each([
  ["messages", () => vi.spyOn(IDBIndex.prototype, "getAll")],
  ["creators", () => vi.spyOn(IDBObjectStore.prototype, "get")],
])("a failed read of the %s is repeated, and never shown as an answer", async (_, spyOnRead) => {
  await insertOrUpdateUsers([{ id: "ann", name: "Ann" }]);
  await store([sampleMessage("g", 1)]);
  // Set after the rows are stored, so that the single failure hits the page's own read.
  const read = spyOnRead().mockImplementationOnce(() => {
    throw new DOMException("The disk did not answer", "UnknownError");
  });
  onTestFinished(() => read.mockRestore());

  // Not `open`, whose `newest()` queues a second read that could fill the page in place of the
  // repeated one.
  const page = new ChatPage("g");
  const published: unknown[] = [];
  onTestFinished(page.subscribe(() => published.push(rowsOf(page).map((row) => row.creator?.name))));
  await expect.poll(() => published).not.toEqual([]);
  expect([published, read.mock.results[0]?.type]).toEqual([[["Ann"]], "throw"]);
});
