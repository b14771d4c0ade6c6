/*
 * Checks which answers count as stale when reads, changes and sessions overlap, and that a request
 * is repeated after a change to its own row only.
 */
import { expect, test } from "vitest";
import { getSessionNumber, setSessionNumber } from "@/database/session/sessionNumber";
import { AnswerOrder } from "./AnswerOrder";

const beginNextSession = () => setSessionNumber(getSessionNumber() + 1);

test.each<[string, (order: AnswerOrder) => void, boolean, string[]]>([
  ["nothing", () => {}, true, []],
  ["a change of a row", (order) => order.noteChange("row"), true, ["row"]],
  ["a change of the list", (order) => order.noteChange("list"), false, ["list"]],
  ["a later read of the list", (order) => order.beginRead("list"), false, ["list"]],
  ["a later read that brings a row", (order) => order.beginRead().noteRow("row"), true, ["row"]],
  ["the end of the session", beginNextSession, false, []],
])("a read of a list and %s", (_, happen, isLatest, changed) => {
  // The clock gives the earlier read 1, the change of "former" 2 and the read under test 3. The
  // row "late" is noted with 1, so neither id counts as changed since. What `happen` does gets 4.
  const order = new AnswerOrder();
  const earlier = order.beginRead("list");
  order.noteChange("former");
  const read = order.beginRead("list");
  earlier.noteRow("late");
  happen(order);
  expect([read.isLatest(), [...read.changedSince()]]).toEqual([isLatest, changed]);
  expect(earlier.isLatest()).toBe(false);
  expect(order.beginRead("list").isLatest()).toBe(true);
});

test("an old answer that holds a row does not hide its later change", () => {
  const order = new AnswerOrder();
  const [first, second] = [order.beginRead(), order.beginRead()];
  order.noteChange("row");
  // The first read was sent at 1 and the change came at 3. The row keeps the later time, so the
  // second read, sent at 2, stays stale for it.
  first.noteRow("row");
  expect(second.isLatest("row")).toBe(false);
});

test("asks again until nothing has changed meanwhile, whoever else asks", async () => {
  const order = new AnswerOrder();
  // Mina's change spoils the first answer. Daniel's comes during the second, but concerns another
  // row.
  const happenings = [() => order.noteChange("mina"), () => order.noteChange("daniel")];
  let asked = 0;
  const ask = async () => {
    happenings[asked]?.();
    return ++asked;
  };
  expect(await order.fetchUnchanged(ask, "mina")).toBe(2);
  expect(await Promise.all([order.fetchUnchanged(ask, "mina"), order.fetchUnchanged(ask, "mina")])).toEqual([3, 4]);
});
