import { useId } from "react";
import { TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { LEAST_OPACITY, MOST_OPACITY } from "./useNoteOpacity";

const THUMB_SIZE = 16;

// The bubble takes the column's colour, and so shows only under the pointer or with the focus.
const Column = styled.div<{ $tone: string }>(({ $tone }) => ({
  position: "relative",
  display: "grid",
  flex: 1,
  minWidth: 0,
  margin: `${Spacing.md}px ${Spacing.xs}px 0`,
  textAlign: "center",
  color: "transparent",
  states: { hover: { color: $tone }, focusWithin: { color: $tone } },
}));

const Bubble = styled.span({
  position: "absolute",
  bottom: "100%",
  translate: "-50%",
  paddingInline: Spacing.xxs,
  borderRadius: Radius.xs,
  backgroundColor: "currentColor",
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
  const id = useId();
  const share = (opacity - LEAST_OPACITY) / (MOST_OPACITY - LEAST_OPACITY);
  return (
    <Column $tone={tone}>
      <Bubble aria-hidden style={{ left: `calc(${THUMB_SIZE / 2}px + (100% - ${THUMB_SIZE}px) * ${share})` }}>
        <span style={{ color: "rgb(from currentColor 255 255 255 / alpha)" }}>{opacity}</span>
      </Bubble>
      <input
        id={id}
        type="range"
        min={LEAST_OPACITY}
        max={MOST_OPACITY}
        value={opacity}
        style={{ width: "100%", minWidth: 0, height: 20, accentColor: tone }}
        onChange={({ currentTarget }) => onChange(currentTarget.valueAsNumber)}
      />
      <TextXxs as="label" htmlFor={id} numberOfLines={1}>
        {t("title_sticky_edit")}
      </TextXxs>
    </Column>
  );
}
