/*
 * Checks how a form sends its input, lets the user go on during a slow save and reports the
 * outcome, by drawing a small dialog and answering its requests by hand. A sent text leaves an
 * entry in `requests`, and its promise stays open until the test accepts or refuses it. Fake
 * timers make a save as slow as the test needs. `beforeEach` draws the tree and sets `openForm`,
 * which opens or closes the form while the overlay and the toasts stay mounted, so that they can
 * outlive it.
 */
import { act, fireEvent, render, renderHook, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getSessionNumber, setSessionNumber } from "@/database/session/sessionNumber";
import { GlobalLoading } from "@/kit/feedback/GlobalLoading";
import { ToastHost } from "@/kit/feedback/ToastHost";
import { hideToast, showSuccessToast } from "@/kit/feedback/toasts";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import type { FailureListener } from "@/services/requests/FailureListener";
import { underOverlay } from "@/services/requests/underOverlay";
import { storeClearing } from "@/services/stores/storeClearing";
import { useKeptInput } from "./useKeptInput";
import { useSubmission } from "./useSubmission";

interface Answer {
  accept(): Promise<void>;
  refuse(reason?: string): Promise<void>;
}

/** The requests that wait for an answer, by what was sent. */
const requests = new Map<string, Answer>();

/**
 * The entry is there as soon as `send` has been called, since a promise runs its executor at once.
 * Sending the same text again replaces the entry, so `answerTo` settles the latest request.
 */
const send = (text: string) =>
  new Promise<void>((resolve, reject) =>
    requests.set(text, {
      // The asynchronous `act` lets the code that awaits the request run on and React draw the
      // result before the test continues.
      accept: () => act(async () => resolve()),
      refuse: (reason = "Refused") => act(async () => reject(new Error(reason))),
    }),
  );

const answerTo = (text: string): Answer => {
  const request = requests.get(text);
  if (!request) throw new Error(`"${text}" was not sent`);
  return request;
};

const onSaved = vi.fn();

/** A form that keeps its input in `place`, or one that does not and stays open. */
function Form({ place, group = "Hikers", isExisting, stored = "", close }: FormProperties) {
  // Hooks have to be called in every render, so this one runs without a `place` too. Its result
  // then only holds the text and is not passed to `useSubmission`.
  const kept = useKeptInput(place ?? "unkept", () => ({ text: stored }), { isExisting });
  // Without a `place`, neither `kept` nor `close` is given: a slow save then blocks the form
  // instead of closing it, and a success leaves it open.
  const { isBlocked, failure, submit } = useSubmission({
    title: "Create post",
    group,
    ...(place && { kept, close }),
    onSaved,
  });
  const { text } = kept.input;
  return (
    <div role="dialog" tabIndex={-1}>
      <button type="button" aria-label="Close" onClick={close}>
        x
      </button>
      <input aria-label="Text" value={text} onChange={({ target }) => kept.change({ text: target.value })} />
      <p>{failure}</p>
      <SavingNotice isBlocked={isBlocked} />
      <button type="button" onClick={() => submit((onFailure) => underOverlay("save", () => send(text), onFailure))}>
        Save
      </button>
    </div>
  );
}

interface FormProperties {
  place?: string;
  group?: string;
  isExisting?: boolean;
  stored?: string;
  close(): void;
}

/**
 * Counts on through the whole run, so that no test finds input that another one has left at its
 * place.
 */
let places = 0;
const newPlace = () => `form ${places++}`;

let openForm: (form: Omit<FormProperties, "close"> | undefined) => void;

beforeEach(() => {
  onSaved.mockClear();
  vi.useFakeTimers();
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  const draw = (form?: Omit<FormProperties, "close">) => (
    <>
      {form && <Form {...form} close={() => openForm(undefined)} />}
      <GlobalLoading />
      <ToastHost />
    </>
  );
  const { rerender } = render(draw());
  // Draws into the same root. With `undefined` only the form is unmounted, and its hooks see that
  // as the user closing it.
  openForm = (form) => act(() => rerender(draw(form)));
});
afterEach(() => {
  hideToast();
  vi.useRealTimers();
});

const field = () => screen.getByRole<HTMLInputElement>("textbox");
const write = (text: string) => fireEvent.change(field(), { target: { value: text } });
const press = (name: string) => fireEvent.click(screen.getByText(name));
/**
 * After the user has gone on, `submit` waits for `delay(0)` before it ends the save. With fake
 * timers this happens only when the clock is moved.
 */
const settle = () => act(() => vi.advanceTimersByTimeAsync(10));

/**
 * Ends with the request still unanswered. A form with a `place` is closed by then, another one is
 * still open but blocked.
 */
function saveAndGoOn(text: string) {
  write(text);
  press("Save");
  act(() => vi.advanceTimersByTime(10_000));
  press("Continue meanwhile");
}

test("who goes on writes the next entry, which the outcome of the first one leaves alone", async () => {
  const place = newPlace();
  openForm({ place });
  saveAndGoOn("first");
  expect(screen.queryByRole("textbox")).toBeNull();

  openForm({ place });
  // The text under way belongs to the first save, so the new entry starts with the stored value,
  // which is empty here.
  expect(field().value).toBe("");
  write("second");
  await answerTo("first").accept();
  await settle();
  expect(field().value).toBe("second");
  // `onSaved` runs although the form that sent the text has gone.
  expect(onSaved).toHaveBeenCalledTimes(1);
});

test("a failure is told by name, and gives the text back with the reason, before what was written there since", async () => {
  const place = newPlace();
  openForm({ place });
  saveAndGoOn("first");
  openForm({ place });
  write("second");
  await answerTo("first").refuse("The connection is lost");
  await settle();
  expect(field().value).toBe("second");
  expect(screen.getByRole("alert").textContent).toContain("Not saved: Create post (Hikers)");

  // It stays long enough, also when another toast comes between.
  act(() => showSuccessToast("Sent"));
  act(() => vi.advanceTimersByTime(2000));
  expect(screen.getByRole("alert").textContent).toContain("Not saved");

  // Two texts now wait at one place. The open form keeps the user's own, and only opening it again
  // brings back the refused one, with its reason. The longer text follows once that is saved.
  write("second, longer");
  openForm(undefined);
  openForm({ place });
  expect(field().value).toBe("first");
  expect(screen.getByText("The connection is lost")).toBeDefined();
  press("Save");
  expect(screen.queryByText("The connection is lost")).toBeNull();
  // Nobody has gone on this time, so the success closes the form, and it has to be opened again
  // for the next text.
  await answerTo("first").accept();
  openForm({ place });
  expect(field().value).toBe("second, longer");
});

test("an entry whose change is being saved opens with that, and can only be closed until the answer", async () => {
  const form = { place: newPlace(), isExisting: true, stored: "old" };
  openForm(form);
  saveAndGoOn("new");
  openForm(form);
  // For an existing entry the reopened form shows the change under way, not the stored "old". It
  // is inert because a second change could not be sent before the answer.
  expect(field()).toMatchObject({ value: "new", inert: true });
  expect(screen.getByText("x").inert).toBeFalsy();
  await answerTo("new").refuse("Not this name");
  await settle();
  expect(field()).toMatchObject({ value: "new", inert: false });
  expect(screen.getByText("Not this name")).toBeDefined();
  write("newer");
  openForm(undefined);
  openForm(form);
  expect(screen.queryByText("Not this name")).toBeNull();

  saveAndGoOn("newer");
  // The store already holds the new text here, as after a successful save, so the form has a value
  // to show when the kept one is let go.
  openForm({ ...form, stored: "newer" });
  await answerTo("newer").accept();
  await settle();
  expect(field()).toMatchObject({ value: "newer", inert: false });
});

test("a form without kept input stays, blocked until the answer", async () => {
  openForm({});
  saveAndGoOn("report");
  expect(field().inert).toBe(true);
  await answerTo("report").refuse("Not now");
  await settle();
  expect(field()).toMatchObject({ inert: false });
  // An inert field cannot hold the focus, so it has to be given back when the block ends.
  expect(document.activeElement).toBe(field());
  expect(screen.getByText("Not now")).toBeDefined();
  // The form is still open and shows the reason itself, so no toast repeats it.
  expect(screen.queryByRole("alert")).toBeNull();
});

test("the news that a form without kept input was not saved goes when it is opened again and saved", async () => {
  openForm({});
  saveAndGoOn("report");
  openForm(undefined);
  await answerTo("report").refuse();
  await settle();
  expect(screen.getByRole("alert").textContent).toBe("Not saved: Create post (Hikers)");
  openForm({});
  // The report goes on the press, before any answer: without kept input, `submit` withdraws the
  // report of the same title and group first.
  press("Save");
  expect(screen.queryByRole("alert")).toBeNull();
});

test("the news that one form was not saved stays when another one is tried again", async () => {
  openForm({ place: newPlace() });
  saveAndGoOn("first");
  openForm({ place: newPlace(), group: "Climbers" });
  write("second");
  press("Save");
  await answerTo("second").refuse();
  await answerTo("first").refuse();
  // Trying the Climbers' form again withdraws only its own failure. The Hikers' text is still
  // unsaved, so its report has to stay.
  press("Save");
  expect(screen.getByRole("alert").textContent).toContain("Create post (Hikers)");
});

test("failures that come together share a toast, also when another one was shown in between", async () => {
  const place = newPlace();
  // Both saves are under way at once, because the lock in `submit` belongs to one mounted form and
  // the second form is a new one. Only "first" and "third" get an answer below.
  for (const text of ["first", "second"]) {
    openForm({ place });
    saveAndGoOn(text);
  }
  openForm({ place: newPlace(), group: "Climbers" });
  saveAndGoOn("third");
  await answerTo("first").refuse();
  act(() => showSuccessToast("Sent"));
  await answerTo("third").refuse();
  await settle();
  expect(screen.getByRole("alert").textContent).toContain("Create post (Hikers), Create post (Climbers)");
});

test("who leaves the form without waiting, as by a notification, is covered neither by this step nor by the next", async () => {
  const { result, unmount } = renderHook(() => useSubmission({ title: "Create post" }));
  const step = (text: string, onFailure: FailureListener) => underOverlay("save", () => send(text), onFailure);
  // `void` keeps the callback from returning the promise. Otherwise `act` would wait for a
  // submission that ends only after the answers further down.
  act(() => void result.current.submit(async (each) => (await step("picture", each)) && step("post", each)));
  expect(screen.queryByRole("progressbar")).not.toBeNull();
  unmount();
  expect(screen.queryByRole("progressbar")).toBeNull();
  await answerTo("picture").accept();
  // The second step is still sent, since leaving the form does not cancel the operation, but it
  // draws no overlay over whatever the user is looking at now.
  expect([requests.has("post"), screen.queryByRole("progressbar")]).toEqual([true, null]);
  await answerTo("post").accept();
});

test("an operation that rejects says why, and can be tried again", async () => {
  const { result } = renderHook(() => useSubmission({ title: "Create post", onSaved }));
  await act(() => result.current.submit(() => Promise.reject(new Error("The disk is full"))));
  expect(result.current.failure).toBe("The disk is full");
  // `onSaved` can only be called if the rejection has released the lock, as `submit` returns at
  // once while a save is running.
  await act(() => result.current.submit(async () => true));
  expect(onSaved).toHaveBeenCalled();
});

test("a save that ends with its session drops its text, and nobody is told", async () => {
  const place = newPlace();
  openForm({ place });
  saveAndGoOn("first");
  // The number has to change before the refusal arrives, so that the outcome belongs to a session
  // that has ended.
  setSessionNumber(getSessionNumber() + 1);
  act(() => storeClearing.next());
  await answerTo("first").refuse();
  await settle();
  expect(screen.queryByRole("alert")).toBeNull();
  openForm({ place });
  expect(field().value).toBe("");
});
