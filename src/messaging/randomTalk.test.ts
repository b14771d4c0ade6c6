/** The seed decides the actions and the faults. Their timing differs in each run, and the test must pass with any. */
import "fake-indexeddb/auto";
import { setTimeout as pause } from "node:timers/promises";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it, vi } from "vitest";
import type { Message } from "@/database/records/Message";
import { appStorage } from "@/foundation/storage/appStorage";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { editMessage } from "./sending/editMessage";
import { reactMessage, sendScheduleNow } from "./sending/messageCommands";
import { outbox } from "./sending/outbox";
import { recallMessage } from "./sending/recallMessage";
import { getChatStore } from "./store/chatStore";
import { fetchGroupDetail } from "./sync/fetchGroupDetail";
import { fetchGroupList } from "./sync/fetchGroupList";
import { fetchGroupMessages } from "./sync/fetchGroupMessages";

// Vitest hoists this above the imports, so the operations load the mocked toasts from the start.
vi.mock("@/kit/feedback/toasts");

const chat = setUpMessaging();
const STEPS = 150;
/** To search longer, set RANDOM_TALKS to some hundred. */
const SEEDS = Array.from({ length: Number(process.env.RANDOM_TALKS ?? 4) }, (_, index) => index + 1);
/**
 * Repeated names raise the odds: of the nine entries, three are sends and two are message lists.
 * The group paths are added after the map because they take no "message/" prefix.
 */
const PATHS = ["send", "send", "send", "list", "list", "recall", "update"]
  .map((name) => `message/${name}`)
  .concat("group/list", "group/detail");

/**
 * A multiplicative generator, whose products stay far below the largest exact integer. The seed
 * must not be 0, or the state would remain 0. Seed 1 starts at 7919, and its first draw makes the
 * state 382258049, which is 17 modulo the 24 actions: a fetch of the chat's messages.
 */
function createDice(seed: number) {
  let state = seed * 7919;
  const below = (limit: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % limit;
  };
  // An empty list draws below 1 instead of taking a remainder by 0, and yields undefined, which
  // the callers handle.
  return { below, pick: <Item>(items: readonly Item[]) => items[below(items.length || 1)] };
}

/**
 * The creation time identifies a message across the database and the service, as its `message_id`
 * can change on sending.
 */
const timeOf = (message: { created_at: Date | string }) => new Date(message.created_at).getTime();

type Version = Partial<Record<"message_id" | "is_recalled" | "reactions", unknown>> & {
  content?: { message?: unknown } | null;
};
/**
 * Puts stored rows and the service's messages into one comparable form. A recalled message is
 * reduced to its number, so leftover text or reactions make no difference.
 */
const describe = ({ message_id, is_recalled, content, reactions }: Version) =>
  `${message_id} ${is_recalled ? "recalled" : `${content?.message} ${JSON.stringify(reactions)}`}`;

/**
 * Operations go into `underWay` without being awaited, so that they overlap with later steps and
 * faults.
 */
async function talkAtRandom(seed: number) {
  const { below, pick } = createDice(seed);
  const { steer } = chat;
  const written: Message[] = [];
  const takenBack = new Set<number>();
  const underWay: Promise<unknown>[] = [];
  let count = 0;
  let restoreSocket = () => {};

  const text = () => `Text ${count++}`;
  const path = () => pick(PATHS) ?? "";
  // Chooses among the last three fitting rows. Its promise ends once the action has started, not
  // when it is done, and the row may be outdated by then.
  const onRow = async (fits: (row: Message) => boolean, act: (row: Message) => Promise<unknown>) => {
    const own = (await chat.rows()).filter((row) => row.type === "TEXT" && row.creator_id === mina.id);
    const row = pick(own.filter(fits).slice(-3));
    if (row) underWay.push(act(row));
  };
  // Reads from the service, so the chosen message may not have reached the database yet.
  const onDaniels = (act: (messageNumber: number) => void) => {
    const his = steer.messages(chat.id).filter((each) => each.creator_id === daniel.id && !each.is_recalled);
    const message = pick(his.slice(-3));
    if (message) act(message.message_id);
  };
  // Notes the time only when the recall reports success, because a message noted here is no longer
  // expected among the lost ones.
  const takeBack = async (row: Message) => (await recallMessage(row)) && takenBack.add(timeOf(row));
  const write = async () => written.push(await chat.send(text()));

  // Each entry is equally likely, so writing a message, listed three times, has 3 chances in 24.
  const actions: (() => unknown)[] = [
    write,
    write,
    write,
    async () => written.push(await chat.send(text(), new Date(Date.now() + 3_600_000))),
    () =>
      onRow(
        (row) => row.message_id < 0,
        (row) => sendScheduleNow(chat.id, row.message_id),
      ),
    () => onRow((row) => row.message_id === 0, takeBack),
    () => onRow((row) => row.message_id > 0, takeBack),
    () =>
      onRow(
        (row) => row.message_id !== 0,
        (row) => editMessage({ ...row, content: { message: text() } }),
      ),
    () => chat.daniel.send(chat.id, text()),
    () => steer.withholdPushes(() => chat.daniel.send(chat.id, text())),
    () => onDaniels((number) => chat.daniel.edit(chat.id, number, text())),
    () => onDaniels((number) => chat.daniel.recall(chat.id, number)),
    () => onDaniels((number) => underWay.push(reactMessage(chat.id, number, "👍"))),
    () => steer.drop(path(), { afterActing: below(2) === 0 }),
    () => steer.delay(path(), below(80)),
    () => steer.delay(path(), below(80)),
    () => underWay.push(pause(below(60)).then(steer.hold(path(), { beforeActing: true }).release)),
    () => underWay.push(fetchGroupMessages(chat.id)),
    () => underWay.push(below(2) ? fetchGroupList() : fetchGroupDetail(chat.id)),
    () => getChatStore().setSelectedGroups(below(3) ? [chat.id] : []),
    () => {
      if (below(2)) restoreSocket = steer.suspendSocket();
    },
    () => restoreSocket(),
    // A crash can lose a fetch cursor.
    () => appStorage.delete(pick(appStorage.getAllKeys().filter(isCursor)) ?? ""),
    () => pause(below(20)),
  ];
  // Actions that push into `underWay` return the array's new length, so this await does not wait
  // for their requests.
  for (let step = 0; step < STEPS; step += 1) await pick(actions)?.();

  // No step is running any more, so the array is complete. The outbox is waited for separately,
  // since sending can outlast the call that stored the message.
  await Promise.all(underWay);
  await eventually(() => outbox.size).toBe(0);
  return { written, takenBack };
}

/**
 * Defined below its use, which works because talkAtRandom runs only after the module has been
 * evaluated.
 */
const isCursor = (key: string) =>
  key.includes(StorageKey.KEMA_LAST_FETCH_MESSAGE) || key.includes(StorageKey.LAST_FETCHED_GROUP);

it.each(SEEDS)("ends with what the service has, each once, and says what it has not (seed %i)", async (seed) => {
  const { written, takenBack } = await talkAtRandom(seed);
  chat.steer.clearFaults();
  getChatStore().setSelectedGroups([chat.id]);
  // Cuts the socket and at once calls the function that cutSocket returns, now that no faults
  // remain.
  await chat.cutSocket()();

  const atService = () => [...chat.steer.messages(chat.id), ...chat.steer.scheduledMessages(chat.id)];
  const ownAtService = () => atService().filter(({ type, creator_id }) => type === "TEXT" && creator_id === mina.id);
  // A message taken back may be missing at the service or marked as recalled, but must not remain
  // readable there.
  await eventually(() => ownAtService().filter((each) => takenBack.has(timeOf(each)) && !each.is_recalled)).toEqual([]);

  const accepted = ownAtService().map(timeOf);
  // A message sent again after a lost answer must not appear twice, which would show as a repeated
  // time.
  expect(new Set(accepted).size).toBe(accepted.length);
  // Neither accepted nor taken back, so the user must find these marked as failed.
  const lost = written.filter((message) => !accepted.includes(timeOf(message)) && !takenBack.has(timeOf(message)));
  // A row with a state is compared by state and time, the others by number and content.
  const stored = async () =>
    (await chat.rows()).map((row) => (row.state ? `${row.state} ${timeOf(row)}` : describe(row)));
  // The order counts too: sent messages, then failed ones, then scheduled ones.
  await eventually(stored).toEqual([
    ...chat.steer.messages(chat.id).map(describe),
    ...lost.map((message) => `FAILED ${timeOf(message)}`),
    ...chat.steer.scheduledMessages(chat.id).map(describe),
  ]);
  // The chat's preview must follow the newest message sent at the service, not a failed or
  // scheduled one. If there is none on either side, both empty objects give the same description.
  await eventually(async () => describe((await chat.group())?.latest_message ?? {})).toBe(
    describe(chat.steer.messages(chat.id).at(-1) ?? {}),
  );
});
