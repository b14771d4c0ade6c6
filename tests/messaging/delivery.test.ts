/** Two people with two real apps, on an unreliable connection. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { chatWindow, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { signIn } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, it } from "vitest";
import type { Message } from "@/database/records/Message";

const SEND = "message/send";
const TITLE = "Studio";
const timeouts = { firstReconnection: 50, longestReconnection: 200, socketCheck: 200, fetchRetry: 200 };

let service: LocalService;
let groupId: string;
let atMina: RunningApp;
let atDaniel: RunningApp;

beforeAll(async () => {
  service = await startService({ sampleChats: false, print: () => {} });
  // The chat starts without messages, yet the first text typed into it is stored with the number
  // 2, as the first test expects. Numbers in this chat therefore don't start at 1 with the first
  // text.
  groupId = service.steer.addChat({ memberIds: [mina.id, daniel.id], name: TITLE, messages: 0 });
  [atMina, atDaniel] = await Promise.all([launchApp({ service, timeouts }), launchApp({ service, timeouts })]);
  await Promise.all([signIn(atMina.page, mina), signIn(atDaniel.page, daniel)]);
  await Promise.all([openChat(atMina.page, TITLE), openChat(atDaniel.page, TITLE)]);
});

afterAll(async () => {
  // The question marks matter when beforeAll fails halfway: whatever was not yet assigned is
  // skipped. The apps close before the service they talk to.
  await Promise.all([atMina?.close(), atDaniel?.close()]);
  await service?.close();
});

/** Reads the stored messages without any code of the app: "2 Hello" or "FAILED Hello", sorted by number. */
const readStored = (page: Page): Promise<string[]> =>
  page.evaluate(async () => {
    // This helper has to stand inside the callback, because the callback is run in the page, where
    // nothing from the test's own scope exists.
    const resultOf = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    // Without a version number, the database is opened at the version it already has, so reading
    // never starts an upgrade. The connection is closed again below, since an open one would block
    // a later upgrade or deletion.
    const store = await resultOf(indexedDB.open("Quillet"));
    const rows: Message[] = await resultOf(store.transaction("messages").objectStore("messages").getAll());
    store.close();
    return rows
      .filter((row) => row.type === "TEXT")
      .sort((one, other) => one.message_id - other.message_id || +one.created_at - +other.created_at)
      .map((row) => `${row.state ?? row.message_id} ${row.content.message}`);
  });

/** Patient, because on a line with a delay, hundreds of texts that wait for one another take minutes. */
const untilAllIsSent = (page: Page) =>
  expect.poll(() => readStored(page), { timeout: 300_000 }).not.toContainEqual(expect.stringMatching(/^SENDING/));

/** Types the texts without waiting after Enter. The field must have the focus. */
async function typeQuickly(page: Page, texts: readonly string[]): Promise<void> {
  for (const text of texts) {
    await page.keyboard.insertText(text);
    await page.keyboard.press("Enter");
  }
}

it("draws a sent message exactly once in every frame, whether its answer is early, late or lost", async () => {
  const { steer } = service;
  const { page } = atMina;
  const texts = ["Early answer", "Late answer", "Lost answer"];
  // The returned handle points to the living array in the page. The counting goes on after this
  // call has returned, and each later jsonValue() reads the counts as they are at that moment.
  const countsByText = await chatWindow(page).evaluateHandle((chat, texts) => {
    const counts = texts.map((): number[] => []);
    function count() {
      // Only elements without children count, since the elements around a text would have the same
      // textContent and one message would be found several times. The message field is left out
      // because it holds the text before it is sent.
      const shown = [...chat.querySelectorAll("*:not(textarea)")].filter((element) => element.childElementCount === 0);
      for (const [index, text] of texts.entries()) {
        const found = shown.filter((element) => element.textContent === text).length;
        // Counting starts when a text is first seen, and from then on a zero is recorded too.
        // Frames with 0, 1, 1, 0, 1 give [1, 1, 0, 1], so a message that vanishes for one frame is
        // noticed.
        if (found > 0 || counts[index]?.length) counts[index]?.push(found);
      }
      requestAnimationFrame(count);
    }
    count();
    return counts;
  }, texts);

  // While the socket is suspended no push can come, so the first message gets its number from the
  // answer alone. The socket has to be registered again before the other two are typed, because
  // their answers come late or not at all.
  const restoreSocket = steer.suspendSocket();
  await sendText(page, "Early answer");
  await expect.poll(() => readStored(page)).toEqual(["2 Early answer"]);
  restoreSocket();
  await expect.poll(() => steer.isRegistered(mina.id)).toBe(true);
  steer.delay(SEND, 300);
  steer.drop(SEND, { afterActing: true });
  await typeQuickly(page, ["Late answer", "Lost answer"]);
  // The numbers run on without a gap or a second copy. The service has acted on the text whose
  // answer was dropped, so storing it once more would show up here as an additional row.
  await expect.poll(() => readStored(page)).toEqual(["2 Early answer", "3 Late answer", "4 Lost answer"]);

  // More than 30 samples of each text make sure that the frames after its arrival are covered too.
  // The set then reduces them to the different counts that occurred, and a flicker or a double
  // would give [1, 0] or [1, 2].
  await expect.poll(async () => (await countsByText.jsonValue()).every((counts) => counts.length > 30)).toBe(true);
  expect((await countsByText.jsonValue()).map((counts) => [...new Set(counts)])).toEqual([[1], [1], [1]]);
  // Ends the counting that runs in the page.
  await page.reload();
});

it("marks as seen what is being read, also when the first tries fail", async () => {
  const { steer } = service;
  // The field gets the focus before Daniel writes, so that his message arrives in a chat that is
  // being read. Two requests are made to fail in different ways, one without an answer and one
  // with a status.
  await messageField(atMina.page).click();
  steer.drop("message/seen");
  steer.fail("message/seen", { status: 503 });
  const { message_id } = steer.as(daniel.id).send(groupId, "Read this");
  await expect.poll(() => steer.member(groupId, mina.id)?.latestSeen).toBe(message_id);
});

// Ten rounds with 25 texts from each of the two make 500, and one more is typed just before the
// crash.
it("leaves both sides with the service's messages after 500, ten cuts and a crash", { timeout: 900_000 }, async () => {
  const { steer } = service;
  const typed = { Mina: [] as string[], Daniel: [] as string[] };
  // Round 5 replaces this by the app that restart() returns. Later steps must take Daniel's page
  // from here, since atDaniel remains the app of the first launch.
  let restarted = atDaniel;

  async function write(name: keyof typeof typed, page: Page): Promise<void> {
    // The numbers go on from what was typed before: 0 to 24 in the first round, 25 to 49 in the
    // second. Every text has to be unique, because the checks at the end find lost ones by their
    // text. The additional text at the crash counts as well, so Daniel's round 6 starts at 151.
    const texts = Array.from({ length: 25 }, (_, index) => `${name} ${typed[name].length + index}`);
    typed[name].push(...texts);
    await messageField(page).focus();
    await typeQuickly(page, texts);
  }

  for (let round = 0; round < 10; round += 1) {
    // Of the disturbed sends in a round, only the plain drop keeps a text from the service. The
    // delayed ones and those dropped after acting are stored there, which is why the end expects
    // one lost text per round.
    steer.delay(SEND, 100, { times: 3 });
    steer.drop(SEND, { afterActing: true, times: 2 });
    steer.drop(SEND);
    steer.drop("message/list", { afterActing: true });
    const accepted = steer.messages(groupId).length;
    const writing = Promise.all([write("Mina", atMina.page), write("Daniel", restarted.page)]);
    // The cut waits for at least six new messages, so that it falls into the middle of the
    // sending. The count before must be taken before the writing starts.
    await expect.poll(() => steer.messages(groupId).length).toBeGreaterThan(accepted + 5);
    steer.cutSocket();
    await writing;

    if (round === 5) {
      // The crash happens when the service has this message, but neither its answer nor its push has arrived.
      const restoreSocket = steer.suspendSocket();
      // Both queues must be empty before the hold is set. Otherwise it could catch an older text
      // of either person instead of the one typed for the crash.
      await untilAllIsSent(restarted.page);
      await untilAllIsSent(atMina.page);
      const unanswered = steer.hold(SEND);
      await typeQuickly(restarted.page, ["Daniel before the crash"]);
      typed.Daniel.push("Daniel before the crash");
      await unanswered.arrived;
      await restarted.kill();
      // The socket comes back only after the app was killed, so the old run can't learn of its
      // message by a push. The restarted app has to find out by itself that the text was
      // delivered.
      restoreSocket();
      restarted = await restarted.restart();
      await openChat(restarted.page, TITLE);
    }
  }

  const pages = { Mina: atMina.page, Daniel: restarted.page };
  for (const page of Object.values(pages)) await untilAllIsSent(page);
  const delivered = steer.messages(groupId).filter((message) => message.type === "TEXT");
  const deliveredTexts = delivered.map((message) => String(message.content.message));
  let lostCount = 0;

  for (const name of ["Mina", "Daniel"] as const) {
    const lost = typed[name].filter((text) => !deliveredTexts.includes(text));
    lostCount += lost.length;
    // Comparing whole lists checks three things at once: nothing is missing beyond the lost texts,
    // nothing was delivered twice, and each person's texts kept the order in which they were
    // typed.
    expect(deliveredTexts.filter((text) => text.startsWith(name))).toEqual(
      typed[name].filter((text) => !lost.includes(text)),
    );
    // Each store holds the failed texts of its own user only, sorted before the numbered ones, and
    // then all delivered messages of both people in the service's order.
    await expect
      .poll(() => readStored(pages[name]))
      .toEqual([
        ...lost.map((text) => `FAILED ${text}`),
        ...delivered.map((message) => `${message.message_id} ${message.content.message}`),
      ]);
  }
  // Ten rounds with one plain drop each. A higher number would mean that a text failed although
  // the service could have had it, a lower one that a dropped text was sent again.
  expect(lostCount).toBe(10);
});
