/*
 * Draws a document as a square tile with an icon, its name and its size. The chip keeps no list of
 * its own: a removal is reported by passing back the `index` it was given, and the parent changes
 * the list.
 */
import type { CSSProperties } from "react";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { TileCaption, TileItem, tileLook } from "./FileTile";
import type { ListedFile } from "./ListedFile";

export const CHIP_SIZE = 100;

const Box = styled.div(({ theme }) => ({ ...tileLook(theme), width: CHIP_SIZE, height: CHIP_SIZE }));

interface PickedFileChipProperties {
  item: ListedFile;
  index: number;
  onRemove?(index: number): void;
  disabled?: boolean;
  containerStyle?: CSSProperties;
  fileContainerStyle?: CSSProperties;
}

/** A document in a `TileList`. It cannot be opened. */
export function PickedFileChip({ item, index, onRemove, disabled, ...chip }: PickedFileChipProperties) {
  const { t } = useTranslator();
  // `||` and not `??`, because `getFileName` returns an empty string for a file without a name.
  const name = getFileName(item) || t("label_unnamed_file");
  // Binding the index here lets a parent hand the same function to each chip.
  const remove = onRemove && !disabled ? () => onRemove(index) : undefined;
  return (
    <TileItem name={name} onRemove={remove} style={chip.containerStyle}>
      <Box title={name} style={chip.fileContainerStyle}>
        <span style={{ display: "flex", margin: "auto" }}>{renderFileTypeIcon(name)}</span>
        <TileCaption name={name} size={item.size} />
      </Box>
    </TileItem>
  );
}
