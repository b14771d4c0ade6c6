/*
 * Drives the name dialog without rendering it: a spy replaces the modal manager, and the tests
 * call the callbacks of the properties that it last received. Names that are sent land in a list
 * of requests, which a test accepts or refuses by hand, so it decides what the user does before a
 * save ends. Clearing the stores after each test empties what the module keeps between calls.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { getSessionNumber, setSessionNumber } from "@/database/session/sessionNumber";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { hideLoading, useIsLoading, useWindowFreeing } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import type { ModalName, PropertiesOfModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MainTab } from "@/services/MainTab";
import { underOverlay } from "@/services/requests/underOverlay";
import { storeClearing } from "@/services/stores/storeClearing";
import { askForName } from "./askForName";

const requests: { name: string; accept(): void; refuse(): void }[] = [];

const send = (name: string) =>
  new Promise<void>((resolve, reject) =>
    requests.push({ name, accept: resolve, refuse: () => reject(new Error("Not now.")) }),
  );

let name = "Hikers";

const ask = () =>
  askForName({
    place: "group name 1",
    title: "Update group name",
    group: name,
    text: name,
    findProblem: () => undefined,
    save: (entered, onFailure) => underOverlay("rename", () => send(entered), onFailure),
  });

const open = vi.spyOn(modalManager, "open");
const dialog = () => open.mock.lastCall?.[1] as PropertiesOfModal<ModalName.MY_INPUT_MODAL>;
const enter = (text: string) => dialog().onConfirm?.(text);
/**
 * Besides passing a millisecond, the async variant lets pending promise callbacks run, up to the
 * next request, dialog or toast.
 */
const settle = () => vi.advanceTimersByTimeAsync(1);
const sent = () => requests.map((request) => request.name);

async function goOn() {
  await vi.advanceTimersByTimeAsync(10_000);
  useWindowFreeing.getState().free?.([]);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  vi.spyOn(console, "warn").mockImplementation(() => undefined);
  open.mockImplementation(() => {});
  requests.length = 0;
  name = "Hikers";
  return () => {
    storeClearing.next();
    hideLoading();
    vi.useRealTimers();
  };
});

test("a name that could not be saved waits for the next opening, and an older one never replaces a newer one", async () => {
  ask();
  enter("Climbers");
  await goOn();
  ask();
  expect(dialog().text).toBe("Climbers");
  enter("Runners");
  // Otherwise the overlay would come later, in the middle of a word.
  expect(useIsLoading.getState()).toBe(true);
  await settle();
  expect(sent()).toEqual(["Climbers"]);
  // By now `changes` holds "Runners", so the refused "Climbers" counts as done: no toast, nothing
  // kept, and the waiting save starts.
  requests[0]?.refuse();
  await settle();
  expect(sent()).toEqual(["Climbers", "Runners"]);
  expect(useToast.getState()).toBeNull();

  await goOn();
  open.mockClear();
  requests[1]?.refuse();
  await settle();
  expect(open).not.toHaveBeenCalled();
  expect(useToast.getState()?.text).toContain("Not saved: Update group name (Hikers)");
  ask();
  expect(dialog()).toMatchObject({ text: "Runners", errorMessage: "Not now." });

  // Pressed beside the dialog by accident.
  dialog().onDismiss?.("Trail runners");
  // The dismissed text differs from the present name "Hikers", so it was kept, together with the
  // message of its dialog.
  ask();
  expect(dialog()).toMatchObject({ text: "Trail runners", errorMessage: "Not now." });
  enter("Trail runners");
  await settle();
  requests[2]?.accept();
  await settle();
  name = "Trail runners";
  ask();
  expect([dialog().text, dialog().errorMessage]).toEqual(["Trail runners", undefined]);
});

test("who presses a notification while a name is being saved can write at once, and no dialog comes in between", async () => {
  ask();
  enter("Climbers");
  open.mockClear();
  // Opening a chat aborts `leaving`. The cover goes at once, and the later refusal keeps the name
  // instead of showing the dialog.
  eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT);
  expect(useIsLoading.getState()).toBe(false);
  requests[0]?.refuse();
  await settle();
  expect(open).not.toHaveBeenCalled();
  ask();
  expect(dialog()).toMatchObject({ text: "Climbers", errorMessage: "Not now." });
});

test("a name that waits for its turn is not sent after a sign-out", async () => {
  ask();
  enter("Climbers");
  await goOn();
  ask();
  enter("Runners");
  // Empties `changes`. When "Climbers" ends, the waiting change no longer finds its place there
  // and returns before it calls `save`.
  storeClearing.next();
  requests[0]?.refuse();
  await settle();
  expect(sent()).toEqual(["Climbers"]);
});

test("a name that is being typed at the sign-out is not shown to the next user", () => {
  ask();
  const { onDismiss } = dialog();
  // The dialog remembers the session number of its opening, so its `onDismiss` now returns early.
  // Clearing alone would not do, since the text would be kept after it.
  setSessionNumber(getSessionNumber() + 1);
  storeClearing.next();
  onDismiss?.("Climbers");
  ask();
  expect(dialog().text).toBe("Hikers");
});
