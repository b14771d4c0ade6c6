/*
 * Shows a length in seconds as minutes and seconds, with hours in front only from 3600 seconds on.
 */
import type { CSSProperties } from "react";
import { FontSize } from "@/kit/theme/tokens";

/** Rounds first, so that 59.6 seconds are shown as 01:00 and not as 00:60. */
function formatDuration(seconds: number): string {
  // NaN becomes 0, and so do negative values. As an example, 3725 gives 1 hour, 62 % 60 = 2
  // minutes and 5 seconds: 01:02:05.
  const whole = Math.max(Math.round(seconds) || 0, 0);
  const hours = Math.floor(whole / 3600);
  const parts = [...(hours > 0 ? [hours] : []), Math.floor(whole / 60) % 60, whole % 60];
  return parts.map((part) => String(part).padStart(2, "0")).join(":");
}

interface VideoDurationLabelProperties {
  isShow?: boolean;
  /** In seconds. */
  duration?: number;
  style?: CSSProperties;
}

export function VideoDurationLabel({ isShow = false, duration = 0, style }: VideoDurationLabelProperties) {
  return isShow ? <span style={{ fontSize: FontSize.xs, ...style }}>{formatDuration(duration)}</span> : null;
}
