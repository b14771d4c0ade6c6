/**
 * Keeps the unsaved input of an editor that closes without saving or cancelling: by Escape, a press beside it or a
 * change of tab. The next opening at the same place restores it. It is kept in memory until the session ends. Never use
 * it for passwords.
 *
 * What is being saved belongs to its request: a new entry can be written at the same place meanwhile. After a failure,
 * the next opening restores it, before anything that was written there since.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { createSignal } from "@/foundation/events/createSignal";
import type { Attempt } from "@/services/requests/createOnce";
import { storeClearing } from "@/services/stores/storeClearing";
import { type FormName, withdrawReport } from "./reportUnsaved";
import { withUserChanges } from "./withUserChanges";

/** In milliseconds. */
const BRIEF_STAY = 3_600_000;

interface Entry<Input> {
  /** The editor's initial content. */
  opened: Input;
  input: Input;
  attempt: Attempt;
  isShown: boolean;
  isBeingSaved?: boolean;
  /** A failed save has given it back. */
  isReturned?: boolean;
  /** Why its last save failed, until the input is changed. */
  failure?: string;
  hasOwnContents?: boolean;
  isBrief?: boolean;
  /** When its editor was last closed. */
  closedAt?: number;
  isDropped?: boolean;
  /** A request can end after its editor was closed and opened again, so the editor follows what becomes of its input. */
  changes: ReturnType<typeof createSignal<void>>;
  release?(input: Input): void;
}

/**
 * By place, in the order in which they were begun. There can be several, since neither an editor with `hasOwnContents`
 * nor one that opens during a save replaces kept input.
 */
const kept = new Map<string, Entry<never>[]>();

const entriesAt = <Input>(place: string) => (kept.get(place) ?? []) as Entry<Input>[];

function keep<Input>(place: string, entry: Entry<Input>): void {
  const entries = entriesAt<Input>(place);
  if (!entries.includes(entry)) kept.set(place, [...entries, entry] as Entry<never>[]);
}

function forget<Input>(place: string, entry: Entry<Input>): void {
  const others = entriesAt<Input>(place).filter((other) => other !== entry);
  if (others.length > 0) kept.set(place, others as Entry<never>[]);
  else kept.delete(place);
  entry.isDropped = true;
  entry.release?.(entry.input);
  entry.changes.next();
}

storeClearing.subscribe(() => {
  for (const [place, entries] of [...kept]) for (const entry of entries) forget(place, entry);
});

export interface KeptInputOptions<Input> {
  /**
   * Whether the editor opens with given content, such as a message's text. It then restores only input that began with
   * the same content.
   */
  hasOwnContents?: boolean;
  /**
   * Whether the editor changes an existing entry. While that is being saved, it opens with what was sent, since an older
   * change would overwrite a newer one.
   */
  isExisting?: boolean;
  /** Whether the input goes an hour after the editor was closed, unless a save has failed. */
  isBrief?: boolean;
  /** Releases resources of the input, such as picked files, when it can no longer be restored. */
  release?(input: Input): void;
}

export interface KeptInput<Input> {
  /** The editor's initial content. The difference from `input` is what the user has changed. */
  opened: Input;
  input: Input;
  change(next: Partial<Input> | ((former: Input) => Input)): void;
  /** Call it when the user cancels. The editor starts with its initial content again. Drops nothing that is being saved. */
  drop(): void;
  /** For `createOnce`; it is kept as long as the input. */
  attempt: Attempt;
  /** Whether the editor was opened during a save of its input, and that has not ended yet. */
  isBlocked: boolean;
  /** Why its last save failed, which those who have gone on have not read yet. */
  failure: string | undefined;
  /** For `useSubmission`. The returned function ends the save. */
  beginSave(form: FormName): (isSaved: boolean, failure?: string) => void;
}

const begin = <Input>(filled: Input, options: KeptInputOptions<Input>): Entry<Input> => ({
  ...options,
  opened: filled,
  input: filled,
  attempt: {},
  isShown: true,
  changes: createSignal(),
});

const isExpired = ({ isBrief, isShown, isBeingSaved, isReturned, closedAt = 0 }: Entry<never>): boolean =>
  isBrief === true && !isShown && !isBeingSaved && !isReturned && Date.now() - closedAt > BRIEF_STAY;

function open<Input extends object>(place: string, fill: () => Input, options: KeptInputOptions<Input>): Entry<Input> {
  for (const entry of entriesAt<never>(place)) if (isExpired(entry)) forget(place, entry);
  const filled = fill();
  const waiting = entriesAt<Input>(place).filter(
    ({ isShown, isBeingSaved, opened }) =>
      !isShown && (!isBeingSaved || options.isExisting) && (!options.hasOwnContents || isDeepEqual(opened, filled)),
  );
  const restored = waiting.find(({ isReturned }) => isReturned) ?? waiting.at(-1);
  return restored ? restore(restored, filled) : begin(filled, options);
}

function restore<Input extends object>(waiting: Entry<Input>, filled: Input): Entry<Input> {
  waiting.isShown = true;
  // Given content, such as a message's text, comes back as well.
  if (waiting.isBeingSaved || waiting.hasOwnContents) return waiting;
  // Fields that the user did not change get their present values, so that saving restored input undoes nothing.
  waiting.input = withUserChanges(waiting.opened, waiting.input, filled);
  waiting.opened = filled;
  return waiting;
}

function endSave<Input>(place: string, entry: Entry<Input>, isSaved: boolean, failure?: string): void {
  // The session has ended.
  if (entry.isDropped) return;
  entry.isBeingSaved = false;
  entry.isReturned = !isSaved;
  entry.failure = failure;
  if (isSaved) forget(place, entry);
  else entry.changes.next();
}

/**
 * `place` identifies the editor and its target, such as "post:" and a group's id. If it can change while the component
 * is mounted, also use it as the component's `key`. `fill` returns the initial content.
 */
export function useKeptInput<Input extends object>(
  place: string,
  fill: () => Input,
  options: KeptInputOptions<Input> = {},
): KeptInput<Input> {
  const [entry, setEntry] = useState(() => open(place, fill, options));
  const [input, setInput] = useState(entry.input);
  const [isBlocked, setBlocked] = useState(entry.isBeingSaved ?? false);

  const follow = useEffectEvent(() => {
    if (!entry.isBeingSaved) setBlocked(false);
    if (!entry.isDropped) return setInput(entry.input);
    const fresh = begin(fill(), options);
    setEntry(fresh);
    setInput(fresh.input);
  });

  useEffect(() => {
    entry.isShown = true;
    const unfollow = entry.changes.subscribe(() => follow());
    // An effect of a child may already have changed it.
    setInput(entry.input);
    return () => {
      unfollow();
      entry.isShown = false;
      entry.closedAt = Date.now();
      if (!entry.isDropped && !entriesAt(place).includes(entry)) entry.release?.(entry.input);
    };
  }, [entry, place]);

  return {
    opened: entry.opened,
    input,
    attempt: entry.attempt,
    isBlocked,
    failure: entry.failure,
    change(next) {
      // An asynchronous change, such as a picture's size, may arrive after the input was saved.
      if (entry.isDropped) return;
      entry.input = typeof next === "function" ? next(entry.input) : { ...entry.input, ...next };
      entry.failure = undefined;
      keep(place, entry);
      entry.changes.next();
    },
    drop() {
      if (!entry.isBeingSaved) forget(place, entry);
    },
    beginSave(form) {
      if (entry.isReturned) withdrawReport(form);
      entry.isBeingSaved = true;
      entry.failure = undefined;
      keep(place, entry);
      return (isSaved, failure) => endSave(place, entry, isSaved, failure);
    },
  };
}
