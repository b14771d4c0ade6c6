import { useEffect, useEffectEvent, useRef, useState } from "react";
import { logFailure } from "@/foundation/logFailure";
import { type ChatDay, findDayBefore } from "./findDayBefore";

/** Steps back through the days with messages. `undefined` is the present, as is a `firstIndex` of -1. */
export function useDaySteps(groupId: string, firstIndex: number, onStep: (day: ChatDay | undefined) => void) {
  const [day, setDay] = useState<ChatDay>();
  const passed = useRef<ChatDay[]>([]);
  const steps = useRef(Promise.resolve());

  /** Runs the steps one after the other, so that each of several quick presses counts. */
  function step(walk: (days: ChatDay[]) => Promise<boolean> | boolean) {
    steps.current = steps.current
      .then(async () => {
        const hasMoved = await walk(passed.current);
        setDay(passed.current.at(-1));
        if (hasMoved) onStep(passed.current.at(-1));
      })
      .catch((error) => logFailure("useDaySteps", error, groupId));
  }

  async function passDay(days: ChatDay[]): Promise<boolean> {
    const found = await findDayBefore(groupId, days.at(-1)?.messageId ?? Infinity);
    if (found) days.push(found);
    return found !== undefined;
  }

  const skipTo = useEffectEvent((index: number) =>
    step(async (days) => {
      while (days.length <= index) if (!(await passDay(days))) break;
      return false;
    }),
  );
  useEffect(() => {
    if (firstIndex >= 0) skipTo(firstIndex);
  }, [firstIndex]);

  return {
    day,
    older: () => step(passDay),
    newer: () => step((days) => days.pop() !== undefined),
    /** Returns to the present without scrolling the list. */
    reset: () =>
      step((days) => {
        days.length = 0;
        return false;
      }),
  };
}
