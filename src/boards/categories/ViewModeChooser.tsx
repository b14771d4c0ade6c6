/*
 * Draws two square toggle buttons, one for each post view mode, and reports the one that is
 * pressed. It holds no state: the parent passes the selected mode in, gets the pressed one through
 * the callback and must pass it in again before the tiles change. The table of modes sets the
 * order of the tiles and supplies the caption key and the drawing of each.
 */
import { PostViewMode } from "@/database/records/BoardCategory";
import { PlainView, RowView } from "@/kit/layout/views";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const MODES = [
  {
    mode: PostViewMode.POST_TYPE_1,
    labelKey: "title_category_title_post_type_1",
    sketch: "M4 6h14v14H4zM24 9h28m-28 8h18M4 28h14v14H4zM24 31h28m-28 8h18",
  },
  {
    mode: PostViewMode.POST_TYPE_2,
    labelKey: "title_category_title_post_type_2",
    sketch: "M4 6h22v22H4zM30 6h22v22H30zM4 35h48M4 42h30",
  },
] as const;

/**
 * The colours follow `aria-pressed`, so the look and the announced state cannot differ. The sketch
 * is stroked in `currentColor` and takes the text colour set here.
 */
const Tile = styled("button", ({ theme: { color }, "aria-pressed": isChosen }) => ({
  display: "grid",
  placeContent: "center",
  justifyItems: "center",
  gap: Spacing.xs,
  width: 108,
  height: 108,
  borderRadius: Radius.md,
  backgroundColor: isChosen ? color.primary : color.background.secondary,
  color: isChosen ? color.primaryContrast : color.text[80],
  fontSize: FontSize.sm,
  states: { focusVisible: { outlineOffset: "2px" } },
}));

/** The choice between rows and cards. */
export function ViewModeChooser({
  selected,
  onSelected,
}: {
  selected: PostViewMode;
  /**
   * Also called when the selected tile is pressed again.
   */
  onSelected(mode: PostViewMode): void;
}) {
  const { t } = useTranslator();
  const label = t("title_category_title_post_type");
  return (
    <PlainView role="group" aria-label={label}>
      <MyFieldLabel>{label}</MyFieldLabel>
      <RowView style={{ gap: Spacing.sm }}>
        {MODES.map(({ mode, labelKey, sketch }) => (
          <Tile key={mode} aria-pressed={mode === selected} onClick={() => onSelected(mode)}>
            <svg aria-hidden="true" width={56} height={48} fill="none" stroke="currentColor" strokeWidth={2}>
              <path d={sketch} strokeLinecap="round" strokeLinejoin="round" />
            </svg>
            {t(labelKey)}
          </Tile>
        ))}
      </RowView>
    </PlainView>
  );
}
