export interface ReadingPlan {
  /** Stops when a message with this number or a lower one is in view. */
  until: number;
  pixelsPerFrame: number;
}

export interface Reading {
  frameMilliseconds: number[];
  /** The largest distance, in pixels, by which a visible message moved besides the scrolling itself. */
  largestJump: number;
}

interface Frame {
  /** By how much the list was scrolled up since the start. */
  scrolled: number;
  /** Where the messages in view were painted, by their numbers; unknown until the browser reports it. */
  tops?: Map<number, number>;
}

/** Runs in the page, on a message list. Scrolls up evenly and compares each painted frame with the one before. */
export async function readBack(scroller: HTMLElement, { until, pixelsPerFrame }: ReadingPlan): Promise<Reading> {
  const frameMilliseconds: number[] = [];
  const frames: Frame[] = [];
  let lastTime: number | undefined;
  let scrolled = 0;

  await new Promise<void>((finish) => {
    let isFinished = false;
    function step(time: number) {
      if (isFinished) return finish();
      requestAnimationFrame(step);
      if (lastTime !== undefined) frameMilliseconds.push(time - lastTime);
      lastTime = time;

      const distance = Math.min(pixelsPerFrame, scroller.scrollTop);
      scroller.scrollTop -= distance;
      scrolled += distance;
      // Fired by hand: scrolling by a wheel sends the event in the same frame, scrolling by script one frame later.
      scroller.dispatchEvent(new Event("scroll"));
      watchFrame();
    }

    /**
     * An `IntersectionObserver` first reports the positions as they are painted in this frame. On a slow machine the
     * reports of several frames come together, in any order.
     */
    function watchFrame() {
      const frame: Frame = { scrolled };
      frames.push(frame);
      const observer = new IntersectionObserver(
        (entries) => {
          observer.disconnect();
          // Rows that were removed in the same frame are reported with an earlier time.
          const paintedAt = entries.find(({ boundingClientRect }) => boundingClientRect.height > 0)?.time;
          const inView = entries.filter(({ time, isIntersecting }) => time === paintedAt && isIntersecting);
          frame.tops = new Map(
            inView.map((entry) => [
              Number(entry.target.getAttribute("data-message-number")),
              entry.boundingClientRect.top,
            ]),
          );
          isFinished ||= Math.min(...frame.tops.keys()) <= until;
        },
        { root: scroller },
      );
      for (const row of scroller.querySelectorAll("[data-message-number]")) observer.observe(row);
    }

    requestAnimationFrame(step);
  });

  let largestJump = 0;
  let before: Frame | undefined;
  for (const frame of frames.filter(({ tops }) => tops)) {
    const shifts = [...(frame.tops ?? [])].flatMap(([number, top]) => {
      const was = before?.tops?.get(number);
      return was === undefined ? [] : Math.abs(top - was - (frame.scrolled - (before?.scrolled ?? 0)));
    });
    // Without a common message, the position was lost completely, or the frame is empty.
    if (before) largestJump = Math.max(largestJump, ...(shifts.length > 0 ? shifts : [scroller.clientHeight]));
    before = frame;
  }
  return { frameMilliseconds, largestJump };
}
