/** What a live region holds for a screen reader, and when a talk is too fast to be said line by line. */
import { useEffect, useEffectEvent, useRef, useState } from "react";

/** After that time the lines are removed, so that nobody comes upon old ones while reading the page. */
const SPEAKING_MILLISECONDS = 5_000;
/** Earlier lines have been given to the screen reader by then. */
const MOST_LINES = 5;

/** With more messages than this within that time, only their number is said, since nobody could listen to all. */
const MOST_MESSAGES = 5;
const BUSY_MILLISECONDS = 10_000;

export interface SpokenLine {
  id: string;
  text: string;
  /** The number of the message of which the line tells. */
  messageNumber?: number | null;
}

/** Says nothing while `isSilent`. `countMessages` names a number of messages that are not said one by one. */
export function useSpokenLines(isSilent: boolean, countMessages: (count: number) => string) {
  const [lines, setLines] = useState<readonly SpokenLine[]>([]);
  const [unsaidCount, setUnsaidCount] = useState(0);
  const recentTimes = useRef<readonly number[]>([]);

  /** A line with the id of an earlier one is not said again. */
  function say(line: SpokenLine) {
    if (isSilent) return;
    setLines((earlier) => (earlier.some(({ id }) => id === line.id) ? earlier : [...earlier.slice(-MOST_LINES), line]));
  }

  /** For what others write. */
  function sayUnlessBusy(line: SpokenLine) {
    if (isSilent) return;
    const now = performance.now();
    const isRecent = (time: number) => now - time < BUSY_MILLISECONDS;
    recentTimes.current = [...recentTimes.current.slice(-MOST_MESSAGES).filter(isRecent), now];
    if (unsaidCount === 0 && recentTimes.current.length <= MOST_MESSAGES) say(line);
    else setUnsaidCount((count) => count + 1);
  }

  const isBusy = unsaidCount > 0;
  const sayCount = useEffectEvent(() => {
    say({ id: `count ${performance.now()}`, text: countMessages(unsaidCount) });
    setUnsaidCount(0);
  });
  useEffect(() => {
    if (!isBusy) return undefined;
    const timer = setTimeout(() => sayCount(), BUSY_MILLISECONDS);
    return () => clearTimeout(timer);
  }, [isBusy]);

  useEffect(() => {
    if (lines.length === 0) return undefined;
    const timer = setTimeout(() => setLines([]), SPEAKING_MILLISECONDS);
    return () => clearTimeout(timer);
  }, [lines]);

  return { lines, say, sayUnlessBusy };
}
