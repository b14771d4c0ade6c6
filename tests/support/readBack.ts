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

/** Runs in the page, on a message list. Scrolls up evenly and compares each painted frame with the one before. */
export async function readBack(scroller: HTMLElement, { until, pixelsPerFrame }: ReadingPlan): Promise<Reading> {
  const reading: Reading = { frameMilliseconds: [], largestJump: 0 };
  let lastTime: number | undefined;
  let before: { tops: Map<number, number>; scrolled: number } | undefined;
  let scrolled = 0;

  await new Promise<void>((finish) => {
    let isFinished = false;
    function step(time: number) {
      if (isFinished) return;
      requestAnimationFrame(step);
      if (lastTime !== undefined) reading.frameMilliseconds.push(time - lastTime);
      lastTime = time;

      const distance = Math.min(pixelsPerFrame, scroller.scrollTop);
      scroller.scrollTop -= distance;
      scrolled += distance;
      // Fired by hand: scrolling by a wheel sends the event in the same frame, scrolling by script one frame later.
      scroller.dispatchEvent(new Event("scroll"));
      watchFrame(scrolled);
    }

    /** An `IntersectionObserver` first reports the positions as they are painted in this frame. */
    function watchFrame(scrolled: number) {
      const observer = new IntersectionObserver(
        (entries) => {
          observer.disconnect();
          const tops = new Map<number, number>();
          for (const { target, isIntersecting, boundingClientRect } of entries.filter(
            ({ time }) => time === entries[0]?.time,
          ))
            if (isIntersecting) tops.set(Number(target.getAttribute("data-message-number")), boundingClientRect.top);
          if (before) {
            const { tops: earlier, scrolled: scrolledBefore } = before;
            const shifts = [...tops].flatMap(([number, top]) => {
              const was = earlier.get(number);
              return was === undefined ? [] : Math.abs(top - was - (scrolled - scrolledBefore));
            });
            // Without a common message, the position was lost completely, or the frame is empty.
            reading.largestJump = Math.max(
              reading.largestJump,
              ...(shifts.length > 0 ? shifts : [scroller.clientHeight]),
            );
          }
          before = { tops, scrolled };
          if (Math.min(...tops.keys()) > until) return;
          isFinished = true;
          finish();
        },
        { root: scroller },
      );
      for (const row of scroller.querySelectorAll("[data-message-number]")) observer.observe(row);
    }

    requestAnimationFrame(step);
  });
  return reading;
}
