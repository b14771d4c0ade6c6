/**
 * What the user enters belongs to them until they send, save or drop it. An editor that closes in any other way, by
 * Escape, a press beside it or a change of tab, leaves its input here, and the next opening at the same place brings it
 * back. It stays in memory and ends with the session. Passwords are never given to it.
 */
import { useEffect, useState } from "react";
import type { Attempt } from "@/services/requests/createOnce";
import { storeClearing } from "@/services/stores/storeClearing";
import { withUserChanges } from "./withUserChanges";

interface Entry<Input> {
  /** As the editor was filled when it opened. */
  opened: Input;
  input: Input;
  attempt: Attempt;
  isShown: boolean;
  isDropped?: boolean;
  release?(input: Input): void;
}

/** By place, the latest last: an editor that was opened with contents of its own does not replace what waits. */
const kept = new Map<string, Entry<never>[]>();

const entriesAt = <Input>(place: string) => (kept.get(place) ?? []) as Entry<Input>[];

function keep<Input>(place: string, entry: Entry<Input>): void {
  const others = entriesAt<Input>(place).filter((other) => other !== entry);
  kept.set(place, [...others, entry] as Entry<never>[]);
}

function forget<Input>(place: string, entry: Entry<Input>): void {
  const others = entriesAt<Input>(place).filter((other) => other !== entry);
  if (others.length > 0) kept.set(place, others as Entry<never>[]);
  else kept.delete(place);
  entry.isDropped = true;
  entry.release?.(entry.input);
}

storeClearing.subscribe(() => {
  for (const [place, entries] of [...kept]) for (const entry of entries) forget(place, entry);
});

interface Options<Input> {
  /** Opened with contents of its own, such as a message's text: it begins with those, and what waits goes on waiting. */
  hasOwnContents?: boolean;
  /** Frees what the input holds, such as picked files, once nobody can bring it back. */
  release?(input: Input): void;
}

export interface KeptInput<Input> {
  /** As the editor was filled when it opened. Together with `input` it tells what the user has changed. */
  opened: Input;
  input: Input;
  change(next: Partial<Input> | ((former: Input) => Input)): void;
  /** After a save, and when the user drops the input by Cancel or the X. The editor begins anew. */
  drop(): void;
  /** Lives as long as the input, for `createOnce`. */
  attempt: Attempt;
}

function open<Input extends object>(place: string, fill: () => Input, options: Options<Input>): Entry<Input> {
  const filled = fill();
  const waiting = options.hasOwnContents ? undefined : entriesAt<Input>(place).findLast(({ isShown }) => !isShown);
  if (!waiting) return { ...options, opened: filled, input: filled, attempt: {}, isShown: true };
  // What the user left alone follows the present state, so that bringing back undoes nothing.
  waiting.input = withUserChanges(waiting.opened, waiting.input, filled);
  waiting.opened = filled;
  waiting.isShown = true;
  return waiting;
}

/**
 * `place` names the editor and what it writes to, such as "post:" and a group's id; a component that outlives its place
 * needs it as its key. `fill` is read at the opening.
 */
export function useKeptInput<Input extends object>(
  place: string,
  fill: () => Input,
  options: Options<Input> = {},
): KeptInput<Input> {
  const [entry, setEntry] = useState(() => open(place, fill, options));
  const [input, setInput] = useState(entry.input);

  useEffect(() => {
    entry.isShown = true;
    return () => {
      entry.isShown = false;
      if (!entry.isDropped && !entriesAt(place).includes(entry)) entry.release?.(entry.input);
    };
  }, [entry, place]);

  return {
    opened: entry.opened,
    input,
    attempt: entry.attempt,
    change(next) {
      // Something that was still being read for an input that has been saved meanwhile, such as a picture's size.
      if (entry.isDropped) return;
      entry.input = typeof next === "function" ? next(entry.input) : { ...entry.input, ...next };
      keep(place, entry);
      setInput(entry.input);
    },
    drop() {
      forget(place, entry);
      const filled = fill();
      setEntry({ ...options, opened: filled, input: filled, attempt: {}, isShown: true });
      setInput(filled);
    },
  };
}
