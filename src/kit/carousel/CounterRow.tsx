/*
 * Draws the position in a carousel, such as 2/5, between optional buttons for pausing and for
 * showing all. It keeps no state: the caller passes in the index and whether the carousel is
 * playing, and changes them on the callbacks.
 */
import type { CSSProperties } from "react";
import { PauseIcon } from "@/kit/icons/PauseIcon";
import { PlayIcon } from "@/kit/icons/PlayIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { RowView } from "@/kit/layout/views";
import { type Style, styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * Shared by the counter and the buttons. The radius is half the height, which makes the ends
 * round.
 */
const chip: Style = {
  display: "grid",
  placeItems: "center",
  height: 22,
  borderRadius: 11,
  backgroundColor: "#03030259",
  color: "white",
  fontSize: FontSize.xs,
};

const Counter = styled.span({ ...chip, paddingInline: Spacing.xs });
/**
 * A plain button without the press guard, so two quick clicks toggle twice.
 */
const ChipButton = styled.button({ ...chip, width: 30, states: { hover: { backgroundColor: "#03030299" } } });

interface CounterRowProperties {
  /**
   * Counted from 0: index 1 of 5 is shown as 2/5.
   */
  index: number;
  count: number;
  /**
   * Without it only the counter is drawn.
   */
  hasButtons?: boolean;
  isPlaying: boolean;
  onTogglePlaying(): void;
  /**
   * The button is drawn even if this is not given, and then does nothing.
   */
  onPlus?(): void;
  /**
   * Spread last, so it can move the row away from the top left corner.
   */
  style?: CSSProperties;
}

export function CounterRow({
  index,
  count,
  hasButtons,
  isPlaying,
  onTogglePlaying,
  onPlus,
  style,
}: CounterRowProperties) {
  const { t } = useTranslator();
  return (
    <RowView style={{ position: "absolute", top: Spacing.xsm, left: Spacing.xsm, gap: Spacing.xxs, ...style }}>
      {hasButtons && (
        <ChipButton aria-label={t(isPlaying ? "btn_carousel_pause" : "btn_carousel_play")} onClick={onTogglePlaying}>
          {isPlaying ? <PauseIcon size={14} /> : <PlayIcon size={14} />}
        </ChipButton>
      )}
      <Counter>{`${index + 1}/${count}`}</Counter>
      {hasButtons && (
        <ChipButton aria-label={t("btn_carousel_show_all")} onClick={() => onPlus?.()}>
          <PlusIcon size={14} />
        </ChipButton>
      )}
    </RowView>
  );
}
