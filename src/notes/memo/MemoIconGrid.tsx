/*
 * Draws the memo icons as a grid of toggle buttons and reports the pressed one. It keeps no
 * selection of its own: the parent passes the selected icon and receives the new one through the
 * callback.
 */
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import type { MemoAvatar } from "@/services/api/chat/groupOperations";

/**
 * Used for both the grid's layout and the arrow keys. If the two differed, moving up or down would
 * land in the wrong column.
 */
const COLUMNS = 4;

const Grid = styled.div({
  display: "grid",
  gridTemplateColumns: `repeat(${COLUMNS}, minmax(0, 1fr))`,
  gap: Spacing.xs,
});

/**
 * The outline is an inset shadow, which takes no space, so going from 1px to 2px on selection does
 * not shift the picture or the name.
 */
const Cell = styled.button<{ $isSelected: boolean }>(({ theme: { color }, $isSelected }) => ({
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xls,
  aspectRatio: "1",
  padding: Spacing.xls,
  borderRadius: Radius.md,
  boxShadow: `inset 0 0 0 ${$isSelected ? `2px ${color.primary}` : `1px ${color.lineDark}`}`,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

const PICTURE = { flex: "none", width: 44, height: 44, overflow: "hidden", borderRadius: Radius.md };

interface MemoIconGridProperties {
  label: string;
  icons: readonly MemoAvatar[];
  selected: string;
  onSelect(icon: string): void;
}

/**
 * The icon string serves as key, as picture source and as the value compared with the selection,
 * so icons should be unique within the list.
 */
export function MemoIconGrid({ label, icons, selected, onSelect }: MemoIconGridProperties) {
  const walk = useArrowKeys({ columns: COLUMNS });
  return (
    <Grid role="group" aria-label={label} onKeyDown={walk}>
      {icons.map(({ icon = "", name }) => (
        <Cell
          key={icon}
          $isSelected={icon === selected}
          aria-pressed={icon === selected}
          onClick={() => onSelect(icon)}
        >
          <MyImage source={toPhotoUrl(icon)} containerStyle={PICTURE} childrenError={<ImageErrorView />} />
          <TextXs autolink={false} numberOfLines={1} style={{ maxWidth: "100%" }}>
            {name}
          </TextXs>
        </Cell>
      ))}
    </Grid>
  );
}
