/*
 * Runs edits through a messaging session against a simulated service whose requests the tests can
 * refuse, drop, delay or hold. A test brings a message into the chat, starts edits from its stored
 * row, and then looks at what the calls returned, at the rows on this device or at the service's
 * copy, which can differ after a lost or late answer. A fault has to be set before the edit that
 * is to meet it. In a line such as "2 Draft", the message's number precedes its text; a scheduled
 * message has a negative number.
 */
import "fake-indexeddb/auto";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { describe, expect, it } from "vitest";
import type { Message } from "@/database/records/Message";
import { useIsLoading } from "@/kit/feedback/loading";
import { hideToast, useToast } from "@/kit/feedback/toasts";
import { shortenTimeouts } from "@/services/timeouts";
import { editMessage } from "./editMessage";

const chat = setUpMessaging();

it("changes the message and the chat list, and says why when the service refuses", async () => {
  chat.elsewhere.send(chat.id, "Draft");
  await eventually(chat.lines).toEqual(["2 Draft"]);
  // With the socket cut, no push can bring the new text, so the rows change only if the edit
  // itself stores it.
  chat.cutSocket();
  const edited = { ...((await chat.rows()).at(-1) as Message), content: { message: "Final" } };

  // The fault is used up by one request, so the same edit succeeds further down.
  chat.steer.fail("message/update", { code: 403, message: "Too late." });
  expect(await editMessage(edited)).toBe(false);
  expect([await chat.lines(), useToast.getState()?.text, useIsLoading.getState()]).toEqual([
    ["2 Draft"],
    "Too late.",
    false,
  ]);

  expect(await editMessage(edited)).toBe(true);
  expect(await chat.lines()).toEqual(["2 Final"]);
  expect((await chat.group())?.latest_message.content?.message).toBe("Final");
});

it("takes an edit whose answer was lost for done, but only if the service has it", async () => {
  chat.elsewhere.send(chat.id, "Draft");
  await eventually(chat.lines).toEqual(["2 Draft"]);
  const edited = { ...((await chat.rows()).at(-1) as Message), content: { message: "Final" } };
  chat.cutSocket();

  chat.steer.drop("message/update");
  expect(await editMessage(edited)).toBe(false);
  // This time the service makes the change and only its answer is lost, so the edit has to find
  // out that it succeeded.
  chat.steer.drop("message/update", { afterActing: true });
  expect([await editMessage(edited), await chat.lines()]).toEqual([true, ["2 Final"]]);
});

describe("of several edits of one message", () => {
  const UPDATE = "message/update";
  const atService = () => chat.steer.messages(chat.id).at(-1)?.content.message;

  async function writeDraft() {
    // A toast left by an earlier test would spoil the check that none is shown.
    hideToast();
    chat.elsewhere.send(chat.id, "Draft");
    await eventually(chat.lines).toEqual(["2 Draft"]);
    const row = (await chat.rows()).at(-1) as Message;
    // All edits start from the same row, as if the later ones were written before the earlier ones
    // were stored.
    return (message: string) => editMessage({ ...row, content: { message } });
  }

  it("the next one waits for the answer, and a failure of the older one is forgotten", async () => {
    const edit = await writeDraft();
    // Without `beforeActing` the service acts at once, and only its answer is held back.
    const first = chat.steer.hold(UPDATE);
    const both = [edit("One"), edit("Two")];
    await first.arrived;
    expect(chat.requests(UPDATE)).toHaveLength(1);
    first.release();
    expect([await Promise.all(both), atService()]).toEqual([[true, true], "Two"]);

    chat.steer.fail(UPDATE, { code: 403, message: "Too late." });
    await Promise.all([edit("Three"), edit("Four")]);
    // "Three" was refused, but no toast appears, because "Four" has replaced it.
    expect([atService(), await chat.lines(), useToast.getState()]).toEqual(["Four", ["2 Four"], null]);
  });

  it("the newest one wins, even if the service handles the oldest after it", async () => {
    // The queue lets the next edit go after this time even without an answer. At 20 ms, "Two" and
    // "Three" overtake the held "One".
    shortenTimeouts({ precedingMessage: 20 });
    const edit = await writeDraft();
    const late = chat.steer.hold(UPDATE, { beforeActing: true });
    const all = [edit("One"), edit("Two"), edit("Three")];
    await eventually(chat.lines).toEqual(["2 Three"]);
    // The service handles "One" only now, over "Three", so the newest text has to reach it once
    // more.
    late.release();
    await Promise.all(all);
    expect([atService(), await chat.lines()]).toEqual(["Three", ["2 Three"]]);
  });

  it("none is sent again over a change from another device", async () => {
    shortenTimeouts({ precedingMessage: 20 });
    const edit = await writeDraft();
    const late = chat.steer.hold(UPDATE);
    const both = [edit("One"), edit("Two")];
    await eventually(atService).toBe("Two");
    chat.elsewhere.edit(chat.id, 2, "From the phone");
    await eventually(chat.lines).toEqual(["2 From the phone"]);
    // The answer to "One" comes after the other device's edit. Sending "Two" again at this point
    // would overwrite that newer text.
    late.release();
    await Promise.all(both);
    expect(atService()).toBe("From the phone");
  });

  describe("that is scheduled, its text and then only its time", () => {
    // These are 12 and 20 hours from now, not times of day, so both lie in the future whenever the
    // tests run.
    const [noon, evening] = [12, 20].map((hours) => new Date(Date.now() + hours * 3_600_000));
    const waiting = () => chat.steer.scheduledMessages(chat.id)[0];

    async function schedule(): Promise<Message> {
      hideToast();
      await chat.send("Lunch?", noon);
      await eventually(chat.lines).toEqual(["-1 Lunch?"]);
      return (await chat.rows()).at(-1) as Message;
    }

    async function changeBoth(): Promise<boolean[]> {
      const row = await schedule();
      const text = editMessage({ ...row, content: { message: "Lunch at one?" } });
      // The second edit starts without waiting for the first. Its content is undefined, so it must
      // leave the new text alone.
      return Promise.all([text, editMessage({ ...row, content: undefined, schedule_at: evening })]);
    }

    async function expectTime(time: Date | undefined) {
      const atService = waiting();
      // If the message is missing, the fallback 0 gives a date in 1970, and the comparison fails
      // instead of the line throwing.
      expect([atService?.content.message, new Date(atService?.schedule_at ?? 0)]).toEqual(["Lunch at one?", time]);
      expect((await chat.rows()).at(-1)?.schedule_at).toEqual(time);
    }

    // Dropped before the service acts, the request leaves the time at noon and the edit returns
    // false. Dropped afterwards, evening is stored and the edit returns true.
    it.each([
      [false, noon],
      [true, evening],
    ])("a lost answer to the time counts as done only if the service has it (%s)", async (afterActing, time) => {
      // The faults meet the requests in this order: the text's own one passes.
      chat.steer.delay(UPDATE, 0);
      chat.steer.drop(UPDATE, { afterActing });
      expect(await changeBoth()).toEqual([true, afterActing]);
      await expectTime(time);
    });

    it("the newest text stays, although the time has changed since an older one replaced it", async () => {
      shortenTimeouts({ precedingMessage: 20 });
      const row = await schedule();
      const late = chat.steer.hold(UPDATE, { beforeActing: true });
      const texts = ["Lunch at noon?", "Lunch at one?"].map((message) => editMessage({ ...row, content: { message } }));
      await eventually(() => waiting()?.content.message).toBe("Lunch at one?");
      // As if the service had handled the first one only now.
      chat.elsewhere.edit(chat.id, -1, "Lunch at noon?");
      const time = editMessage({ ...row, content: undefined, schedule_at: evening });
      await eventually(() => new Date(waiting()?.schedule_at ?? 0)).toEqual(evening);
      // The oldest request ends only now, without an answer. The service holds its text together
      // with the evening time, and neither may keep the newest text from being restored.
      late.drop();
      await Promise.all([...texts, time]);
      await expectTime(evening);
    });

    it("the time stays when the service handles the text after it", async () => {
      shortenTimeouts({ precedingMessage: 20 });
      const late = chat.steer.hold(UPDATE, { beforeActing: true });
      // The text's edit is built from a row that still says noon, so handling it late must not
      // bring noon back.
      const both = changeBoth();
      await eventually(() => new Date(waiting()?.schedule_at ?? 0)).toEqual(evening);
      late.release();
      expect(await both).toEqual([true, true]);
      await expectTime(evening);
    });
  });
});
