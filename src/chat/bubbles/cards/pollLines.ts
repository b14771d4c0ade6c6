/*
 * Prepares the text lines of a vote, cut to a limit: its questions, and its numbered options.
 */
import { MOST_DRAWN_ITEMS } from "@/chat/bubbles/mostDrawnItems";
import { type Poll, PollType } from "@/database/records/MessageContent";
import { formatDate } from "@/formats/dates/formatDate";

export const LISTED_OPTIONS = 3;

export const listQuestions = (polls: readonly Poll[]) => polls.slice(0, MOST_DRAWN_ITEMS).map(({ title }) => title);

/** The first options of a vote with a single question. */
export function listOptions([poll, another]: readonly Poll[]): string[] {
  // No poll or a second one gives an empty list. For dates, the raw text remains when formatting
  // yields nothing.
  if (!poll || another) return [];
  return (poll.options ?? [])
    .slice(0, LISTED_OPTIONS)
    .map(
      ({ text = "" }, index) => `${index + 1}: ${(poll.type === PollType.DATE && formatDate(text || null)) || text}`,
    );
}
