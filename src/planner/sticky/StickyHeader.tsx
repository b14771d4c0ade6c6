/*
 * Draws the top bar of a note's window. With an item, it shows the priority letter or the D-day
 * label, the end date and the opacity slider; without one, only the close button is left. The
 * colours come from the priority and the theme. The opacity belongs to the caller: the slider
 * reports a new value through `onOpacityChange`, and it returns as a prop.
 */
import "./dragArea.css";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { RowView } from "@/kit/layout/views";
import { TextBold, TextMediumXs, TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { OpacitySlider } from "./OpacitySlider";
import { stickyBackgroundColor, stickyPriorityColor, stickyPriorityLightColor } from "./stickyPriorityColor";
import { useTextZoom } from "./useTextZoom";

/**
 * The relative position makes the bar the reference for the absolutely placed close button.
 */
const Bar = styled("header", {
  position: "relative",
  display: "flex",
  flex: "none",
  alignItems: "center",
  height: 58,
  paddingRight: Spacing.md,
});

/**
 * `alignSelf` overrides the centring of the bar, so the lines at both sides of the date run over
 * its full height.
 */
const EndDate = styled.div({
  display: "grid",
  flex: "none",
  alignSelf: "stretch",
  placeContent: "center",
  gap: Spacing.xxxs,
  paddingInline: Spacing.xs,
});

/**
 * Being out of the flow, it keeps its corner whether or not the item's controls are there.
 */
const CloseButton = styled.button({
  position: "absolute",
  top: Spacing.xxs,
  right: Spacing.xxs,
  display: "grid",
  padding: Spacing.xxxs,
  borderRadius: Radius.xs,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

interface StickyHeaderProperties {
  /** Without an item, the header can only move and close the window. */
  item: PlannerItem | undefined;
  /** The letter of a to-do's priority; undefined for a D-day. */
  priority: string | undefined;
  /**
   * In percent; the note divides it by 100 for its style.
   */
  opacity: number;
  onOpacityChange(opacity: number): void;
}

/**
 * The zoom cancels the enlargement of the text. If the window is 300 wide outside and 200 inside,
 * the text zoom is 1.5 and the bar gets 1 / 1.5, so its height of 58 looks the same as without
 * enlargement.
 */
export function StickyHeader({ item, priority, opacity, onOpacityChange }: StickyHeaderProperties) {
  const { t } = useTranslator();
  const theme = useTheme();
  // Only the capitals S and A to E match: "A" gets its own colour, while "a" and undefined get
  // that of D-days.
  const tone = stickyPriorityColor(priority, theme);
  const line = `1px solid ${stickyPriorityLightColor(priority, theme)}`;
  const isDDay = item?.event_type === "EVENT";
  // It fills the note's width. With a larger text, its controls would have no room, and the item's text no height.
  const zoom = 1 / useTextZoom();
  const backgroundColor = stickyBackgroundColor(priority, theme);
  return (
    <Bar className="drag-area" style={{ borderBottom: line, backgroundColor, zoom }}>
      {item && (
        <>
          <TextBold
            autolink={false}
            numberOfLines={1}
            style={{
              flex: "none",
              minWidth: 60,
              paddingInline: Spacing.xxs,
              textAlign: "center",
              color: tone,
              fontSize: isDDay ? 20 : 26,
            }}
          >
            {isDDay ? t("title_cagendar_event") : priority}
          </TextBold>
          <EndDate style={{ borderInline: line }}>
            <RowView style={{ alignItems: "center", gap: Spacing.xxs }}>
              <CalendarIcon size={14} color={theme.color.interface[60]} />
              <TextXxs>{t("title_app_end_day")}</TextXxs>
            </RowView>
            <TextMediumXs>{item.to_date ? formatLocalDate(item.to_date) : ""}</TextMediumXs>
          </EndDate>
          <OpacitySlider opacity={opacity} tone={tone} onChange={onOpacityChange} />
        </>
      )}
      <CloseButton aria-label={t("btn_app_close")} onClick={() => window.desktopBridge.closeWindow()}>
        <CloseIcon size={16} color={tone} />
      </CloseButton>
    </Bar>
  );
}
