/*
 * Shares the latest month step between header and days; the count makes two equal steps in a row
 * distinguishable.
 */
import { useState } from "react";
import { Days } from "./Days";
import { MonthHeader } from "./MonthHeader";
import type { Slide } from "./slide";

export function MonthGrid() {
  const [slide, setSlide] = useState<Slide>();
  return (
    <div>
      <MonthHeader slide={slide} changeMonth={(step) => setSlide({ step, count: (slide?.count ?? 0) + 1 })} />
      <Days slide={slide} />
    </div>
  );
}
