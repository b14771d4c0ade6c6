import { type UIEvent, useEffect, useRef, useState } from "react";

/** In pixels per millisecond: about four screens per second, which is too fast to recognise pictures. */
const FLING_SPEED = 3;
const CALM_MILLISECONDS = 150;

/** Whether a list is being scrolled too fast to see its pictures. A single jump does not count. */
export function useFling() {
  const [isFlung, setIsFlung] = useState(false);
  const last = useRef({ top: 0, time: Number.NEGATIVE_INFINITY });
  const calm = useRef<number>(undefined);
  useEffect(() => () => clearTimeout(calm.current), []);

  function onScroll({ currentTarget: { scrollTop: top }, timeStamp: time }: UIEvent<HTMLElement>): void {
    const elapsed = time - last.current.time;
    const isFast = elapsed < CALM_MILLISECONDS && Math.abs(top - last.current.top) > FLING_SPEED * elapsed;
    last.current = { top, time };
    if (!isFast) return;
    setIsFlung(true);
    clearTimeout(calm.current);
    calm.current = window.setTimeout(() => setIsFlung(false), CALM_MILLISECONDS);
  }

  return { isFlung, onScroll };
}
