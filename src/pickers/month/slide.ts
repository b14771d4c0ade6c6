import type { CSSProperties } from "react";

export enum DateStep {
  PREVIOUS = "PREVIOUS",
  TODAY = "TODAY",
  NEXT = "NEXT",
  OTHER = "OTHER",
}

/** The last change of month by an arrow. With `count` as its key, an element slides in once for each change. */
export interface Slide {
  count: number;
  step: DateStep;
}

export const slideStyle = (slide: Slide | undefined, distance: number): CSSProperties | undefined =>
  slide && {
    animation: "slide-home 300ms cubic-bezier(0.33, 0.66, 0.54, 1) forwards",
    translate: slide.step === DateStep.NEXT ? distance : -distance,
  };
