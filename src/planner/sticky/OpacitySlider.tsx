/*
 * Draws a range input for an opacity, with its label below and a bubble above the thumb that shows
 * the number. The value belongs to the caller, so the thumb moves only when `onChange` leads to a
 * new `opacity`. One computed place, `thumbAt`, serves both the bubble and the edge of the
 * coloured track.
 */
import "./opacitySlider.css";
import { useId } from "react";
import { TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { LEAST_OPACITY, MOST_OPACITY } from "./useNoteOpacity";

/**
 * In pixels. The sum for `thumbAt` holds only if the thumb is drawn this wide.
 */
const THUMB_SIZE = 14;

const Column = styled.div({
  position: "relative",
  display: "grid",
  flex: 1,
  minWidth: 0,
  margin: `${Spacing.md}px ${Spacing.xs}px 0`,
  textAlign: "center",
});

/**
 * `left` sets its left edge, and `translate` moves it back by half its width, so it is centred on
 * the thumb whatever the number of digits.
 */
const Bubble = styled.span({
  position: "absolute",
  bottom: "100%",
  translate: "-50%",
  paddingInline: Spacing.xxs,
  borderRadius: Radius.xs,
  color: "#FFFFFF",
  fontSize: FontSize.xxs,
  lineHeight: "14px",
});

interface OpacitySliderProperties {
  /** In percent. */
  opacity: number;
  tone: string;
  onChange(opacity: number): void;
}

export function OpacitySlider({ opacity, tone, onChange }: OpacitySliderProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const id = useId();
  // From 0 at the least opacity to 1 at the most.
  const share = (opacity - LEAST_OPACITY) / (MOST_OPACITY - LEAST_OPACITY);
  // The thumb's centre stays half a thumb away from either end of the track. At a width of 200px
  // it runs from 7px to 193px, and a share of 0.5 gives 7 + 186 * 0.5 = 100px.
  const thumbAt = `calc(${THUMB_SIZE / 2}px + (100% - ${THUMB_SIZE}px) * ${share})`;
  // The second stop of 0 lies before the first one, so CSS moves it up to `thumbAt`, and the two
  // colours meet in a sharp edge.
  const look = {
    "--tone": tone,
    backgroundImage: `linear-gradient(to right, ${tone} ${thumbAt}, ${color.interface[20]} 0)`,
  };
  return (
    <Column>
      <input
        id={id}
        type="range"
        min={LEAST_OPACITY}
        max={MOST_OPACITY}
        value={opacity}
        className="opacity-slider"
        style={look}
        onChange={({ currentTarget }) => onChange(currentTarget.valueAsNumber)}
      />
      <Bubble aria-hidden style={{ left: thumbAt, backgroundColor: tone }}>
        {opacity}
      </Bubble>
      <TextXxs as="label" htmlFor={id} numberOfLines={1}>
        {t("title_sticky_edit")}
      </TextXxs>
    </Column>
  );
}
