/*
 * Provides the tiles for attached files and the parts they are built from. `TileList` is the
 * scrolling row, `TileItem` adds the remove button to any content, and `FileTile` fills it with a
 * picture or a file icon. The looks are separate functions of the theme, so that other boxes can
 * share them, as the add box does. Showing the remove button needs no state: it works through the
 * text colour that the item passes down.
 */
import type { CSSProperties, ReactNode } from "react";
import { formatFileSize } from "@/formats/formatFileSize";
import { format } from "@/foundation/format";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import type { Theme } from "@/kit/theme/themes";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { FileName } from "./FileName";
import { getPictureAddress, type ListedFile } from "./ListedFile";

/**
 * Both the default width of a `FileTile` and the height of the add box, so that they line up in
 * one row.
 */
export const TILE_SIZE = 80;
/**
 * Used for the pointer and for the focus, so that the button can also be found with the keyboard.
 */
const SHOW_REMOVE = { color: "rgba(0, 0, 0, 0.65)" };

/**
 * Drawn as a `ul`, so its children have to be `li` elements, such as `TileItem`.
 */
export const TileList = styled(ScrollRow, { gap: Spacing.xs }, { attrs: { as: "ul" } });

// The remove button inherits this colour, so it is only visible under the pointer or with the focus.
const Item = styled("li", {
  position: "relative",
  flex: "none",
  color: "transparent",
  states: { hover: SHOW_REMOVE, focusWithin: SHOW_REMOVE },
});

export const tileLook = ({ color }: Theme): CSSProperties => ({
  display: "flex",
  flexDirection: "column",
  overflow: "hidden",
  border: `1px solid ${color.lineDark}`,
  borderRadius: Radius.md,
  backgroundColor: color.background.secondary,
});

/** The look of the box before the tiles, with which files are added. */
export const addBoxLook = ({ color }: Theme): CSSProperties => ({
  flex: "none",
  flexDirection: "column",
  justifyContent: "center",
  gap: Spacing.xxs,
  minWidth: TILE_SIZE,
  height: TILE_SIZE,
  textAlign: "center",
  paddingInline: Spacing.xs,
  border: `1px dashed ${color.interface[40]}`,
  borderRadius: Radius.md,
  color: color.text[60],
  fontSize: FontSize.xs,
});

export const Tile = styled.button(({ theme }) => tileLook(theme));

const Caption = styled.span(({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  width: "100%",
  padding: `${Spacing.xxxs}px ${Spacing.xxs}px`,
  color: theme.color.text[80],
  fontSize: FontSize.xs,
}));

/**
 * The background is the inherited text colour: transparent at rest, dark when the item is hovered
 * or focused. The button is never removed from the page, so it can take the focus that makes it
 * visible.
 */
const RemoveButton = styled.button({
  position: "absolute",
  top: Spacing.xxs,
  right: Spacing.xxs,
  display: "flex",
  padding: 3,
  borderRadius: "50%",
  backgroundColor: "currentColor",
});

/**
 * `name` is not drawn. It completes the label of the remove button for screen readers.
 */
interface TileItemProperties {
  name: string;
  onRemove?(): void;
  style?: CSSProperties;
  children: ReactNode;
}

/** An entry of a `TileList` with its remove button. */
export function TileItem({ name, onRemove, style, children }: TileItemProperties) {
  const { t } = useTranslator();
  // The cross is white with twice the opacity of the inherited colour. At rest, 0 stays 0 and the
  // cross is invisible too. When shown, 0.65 becomes 1.3, which is limited to 1, so it is fully
  // white on the dark circle.
  return (
    <Item style={style}>
      {children}
      {onRemove && (
        <RemoveButton aria-label={format(t("label_remove_file"), name)} onClick={onRemove}>
          <CloseIcon size={14} color="rgb(from currentColor 255 255 255 / calc(alpha * 2))" />
        </RemoveButton>
      )}
    </Item>
  );
}

export function TileCaption({ name, size }: { name: string; size: number | undefined }) {
  return (
    <Caption>
      <FileName name={name} />
      <TextXxs style={{ opacity: 0.6 }}>{formatFileSize(size)}</TextXxs>
    </Caption>
  );
}

/**
 * `isPicture` comes from the caller, which may know more than the file name tells, such as the
 * MIME type.
 */
interface FileTileProperties {
  file: ListedFile;
  isPicture: boolean;
  hasCaption: boolean;
  /**
   * Used for the height as well, so a tile is square.
   */
  width?: number;
  onPress(): void;
  onRemove?(): void;
}

export function FileTile({ file, isPicture, hasCaption, width = TILE_SIZE, onPress, onRemove }: FileTileProperties) {
  const name = getFileName(file);
  // The tile's height is fixed, so `minHeight: 0` lets the picture shrink to make room for a
  // caption. The name is also the tile's label and tooltip, because a tile without a caption does
  // not show it.
  return (
    <TileItem name={name} onRemove={onRemove}>
      <Tile aria-label={name} title={name} style={{ width, height: width }} onClick={onPress}>
        <MyImage
          source={isPicture ? getPictureAddress(file) : undefined}
          containerStyle={{ flex: 1, width: "100%", minHeight: 0 }}
          childrenError={<span style={{ display: "flex", margin: "auto" }}>{renderFileTypeIcon(name)}</span>}
        />
        {hasCaption && <TileCaption name={name} size={file.size} />}
      </Tile>
    </TileItem>
  );
}
