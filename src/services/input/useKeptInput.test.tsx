/*
 * Mounts the hook as an editor would and checks what a later mount at the same place gets back.
 * Writing puts an entry into a list that the whole module shares, unmounting marks it as closed,
 * and the next mount picks an entry or begins a new one. The list outlives a test, so each test
 * takes places of its own.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, onTestFinished, test, vi } from "vitest";
import { storeClearing } from "@/services/stores/storeClearing";
import { type KeptInput, useKeptInput } from "./useKeptInput";

interface Note {
  title: string;
  text: string;
}

const BLANK: Note = { title: "", text: "" };

let places = 0;
const newPlace = () => `note:${places++}`;

const open = (place: string, filled = BLANK, options?: Parameters<typeof useKeptInput<Note>>[2]) =>
  renderHook(() => useKeptInput(place, () => filled, options));

const write = ({ result }: { result: { current: KeptInput<Note> } }, input: Partial<Note>) =>
  act(() => result.current.change(input));

test("what an accident closed comes back at its own place only, until it is saved or dropped", () => {
  const place = newPlace();
  const first = open(place);
  write(first, { text: "Five thousand letters" });
  first.unmount();
  expect(open(newPlace()).result.current.input).toEqual(BLANK);

  const second = open(place);
  expect(second.result.current.input.text).toBe("Five thousand letters");
  // Forgets the entry and signals the mounted editor, which begins a new one from `fill`. That one
  // is never written to, so its unmount leaves nothing to restore.
  act(() => second.result.current.drop());
  expect(second.result.current.input).toEqual(BLANK);
  second.unmount();
  expect(open(place).result.current.input).toEqual(BLANK);
});

test("an editor with contents of its own lets the kept ones wait, and loses none of its own", () => {
  const place = newPlace();
  const plain = open(place);
  write(plain, { text: "mine" });
  plain.unmount();

  const shared = open(place, { title: "Shared", text: "" }, { hasOwnContents: true });
  expect(shared.result.current.input).toEqual({ title: "Shared", text: "" });
  write(shared, { text: "with a word" });
  shared.unmount();

  const again = open(place, { title: "Shared", text: "" }, { hasOwnContents: true });
  expect(again.result.current.input.text).toBe("with a word");
  again.unmount();

  // Without `hasOwnContents`, the latest entry wins, whatever it began with. This one began with
  // given content, so it comes back whole, title included.
  const next = open(place);
  expect(next.result.current.input).toEqual({ title: "Shared", text: "with a word" });
  next.unmount();
  const third = open(place, { title: "Shared", text: "" }, { hasOwnContents: true });
  expect(third.result.current.input.text).toBe("with a word");
  act(() => third.result.current.drop());
  third.unmount();
  expect(open(place).result.current.input.text).toBe("mine");
});

test("what comes back undoes nothing that another device has changed meanwhile", () => {
  const place = newPlace();
  const editor = open(place, { title: "Plan", text: "old" });
  write(editor, { title: "My plan" });
  editor.unmount();
  // Only the title differs from what the editor opened with. The text was still "old" in both, so
  // it takes the present value "new".
  expect(open(place, { title: "Plan", text: "new" }).result.current.input).toEqual({ title: "My plan", text: "new" });
});

test("an editor that was opened again follows a request of its first opening, and can be written in afterwards", () => {
  const place = newPlace();
  const first = open(place);
  write(first, { text: "sent" });
  first.unmount();
  const second = open(place);
  // Both mounts hold the same entry object, so a change through the closed one reaches the open
  // one.
  write(first, { title: "refused" });
  expect(second.result.current.input).toEqual({ title: "refused", text: "sent" });
  act(() => first.result.current.drop());
  expect(second.result.current.input).toEqual(BLANK);
  // A dropped entry ignores changes. This write works because the open editor has switched to a
  // new entry.
  write(second, { text: "next" });
  expect(second.result.current.input.text).toBe("next");
});

test("of two texts that could not be saved, the one that is being corrected comes back first", () => {
  const place = newPlace();
  const saves = ["first", "second"].map((text) => {
    const editor = open(place);
    write(editor, { text });
    const endSave = editor.result.current.beginSave({ title: "Create post" });
    editor.unmount();
    return endSave;
  });
  for (const endSave of saves) endSave(false);
  const corrected = open(place);
  write(corrected, { text: "first, corrected" });
  corrected.unmount();
  // Both entries are marked as returned, and the first such entry is taken. Correcting it neither
  // moves it nor removes the mark; by recency, "second" would come back.
  expect(open(place).result.current.input.text).toBe("first, corrected");
});

test("brief input goes an hour after its editor was closed, unless it could not be saved", () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const place = newPlace();
  const openBrief = () => open(place, BLANK, { isBrief: true });
  const openLater = (minutes: number) => {
    vi.setSystemTime(Date.now() + minutes * 60_000);
    return openBrief();
  };
  const first = openBrief();
  write(first, { text: "given up" });
  // Ten hours in an open editor do not count, since the unmount sets `closedAt`.
  vi.setSystemTime(Date.now() + 600 * 60_000);
  first.unmount();
  const soon = openLater(59);
  expect(soon.result.current.input.text).toBe("given up");
  soon.unmount();
  // The last unmount restarted the hour. 61 minutes are 3,660,000 ms, above the limit of
  // 3,600,000, so opening forgets the entry.
  const late = openLater(61);
  expect(late.result.current.input).toEqual(BLANK);

  write(late, { text: "refused" });
  const endSave = late.result.current.beginSave({ title: "Create group" });
  late.unmount();
  endSave(false);
  expect(openLater(600).result.current.input.text).toBe("refused");
});

test("files are freed once, when nobody can bring them back: untouched, saved, or at the sign-out", () => {
  const release = vi.fn();
  const untouched = open(newPlace(), BLANK, { release });
  // Nothing was written, so the entry is not in the list and the unmount itself has to release it.
  untouched.unmount();
  expect(release).toHaveBeenCalledTimes(1);

  const place = newPlace();
  const kept = open(place, BLANK, { release });
  write(kept, { text: "kept" });
  kept.unmount();
  expect(release).toHaveBeenCalledTimes(1);
  storeClearing.next();
  expect(release).toHaveBeenCalledTimes(2);
  expect(open(place).result.current.input).toEqual(BLANK);
});
