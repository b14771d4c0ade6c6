/*
 * Shows the current time of a timezone in five boxes, one per character, and updates it every
 * second while mounted.
 */
import { type CSSProperties, useEffect, useState } from "react";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { getCurrentTimeInZone } from "@/locales/countries";

const TICK_MILLISECONDS = 1000;
/**
 * In a time such as "09:41", place 2 is the colon. The places also serve as keys, so the boxes
 * stay while their digits change.
 */
const PLACES = [0, 1, 2, 3, 4];

const Face = styled.span(({ theme }) => ({
  display: "flex",
  gap: Spacing.xxs,
  color: theme.color.interface[80],
  fontFamily: "digital",
  fontSize: 40,
  lineHeight: 1.2,
}));

const Box = styled.span({ paddingInline: Spacing.xxs });

interface ClockTextProperties {
  timezone: string;
  /** The style of each box. The colon has no background. */
  textStyle?: CSSProperties;
  style?: CSSProperties;
}

export function ClockText({ timezone, textStyle, style }: ClockTextProperties) {
  const [time, setTime] = useState(() => getCurrentTimeInZone(timezone));

  useEffect(() => {
    const tick = () => setTime(getCurrentTimeInZone(timezone));
    // Shows the time of a changed timezone at once, not only after the first interval.
    tick();
    const timer = setInterval(tick, TICK_MILLISECONDS);
    return () => clearInterval(timer);
  }, [timezone]);

  // The face counts as one image labelled with the whole time, so that assistive technology does
  // not read the characters one by one.
  return (
    <Face role="img" aria-label={time} style={style}>
      {PLACES.map((place) => (
        <Box key={place} style={time[place] === ":" ? { ...textStyle, backgroundColor: "transparent" } : textStyle}>
          {time[place]}
        </Box>
      ))}
    </Face>
  );
}
