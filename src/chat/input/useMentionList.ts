import { type KeyboardEvent, useMemo, useState } from "react";
import type { GroupMember } from "@/database/records/GroupMember";
import { findCandidates, type PlacedMention, type TextAndCaret } from "./mentions";

const NOBODY: readonly GroupMember[] = [];

/** The members that match the text before the caret, and which of them Enter would choose. */
export function useMentionList(
  { text, caret }: TextAndCaret,
  mentions: readonly PlacedMention[],
  members: readonly GroupMember[],
  isComposing: boolean,
) {
  const typed = text.slice(0, caret);
  const [choice, setChoice] = useState({ typed, index: 0, isDismissed: false });
  if (choice.typed !== typed) setChoice({ typed, index: 0, isDismissed: false });

  const found = useMemo(() => findCandidates({ text, caret }, mentions, members), [text, caret, mentions, members]);
  // An unfinished syllable (such as "ㄱ" or "기" for "김") matches no name, so the list is kept until it is finished.
  const [offered, setOffered] = useState<readonly GroupMember[]>(found);
  const holds = isComposing && found.length === 0 && typed.includes("@");
  if (!holds && offered !== found) setOffered(found);

  const candidates = choice.isDismissed ? NOBODY : offered;
  const highlight = Math.min(choice.index, candidates.length - 1);

  /** Returns whether the list has handled the key. */
  function handleKey({ key }: KeyboardEvent): boolean {
    if (candidates.length === 0) return false;
    const step = key === "ArrowDown" ? 1 : key === "ArrowUp" ? -1 : 0;
    if (step === 0 && key !== "Escape") return false;
    const index = (highlight + step + candidates.length) % candidates.length;
    setChoice({ typed, index, isDismissed: key === "Escape" });
    return true;
  }

  return { candidates, highlight, handleKey };
}
