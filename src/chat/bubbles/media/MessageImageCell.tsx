/*
 * Draws one file of the grid in layers: the picture, a play icon for a video, the veil during an
 * upload, and a button over all of it if the cell can be pressed. Its size comes from the layout
 * it is given, not from the loaded picture.
 */
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { styled } from "@/kit/theme/styled";
import { Radius } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getFileName, isVideoItem, PlayIconOverlay, PreviewImage } from "@/media";
import type { CellLayout } from "./cellLayout";
import { toShownFile } from "./previewChatMedia";
import { UploadVeil } from "./UploadVeil";

/** Six, because one, two or three cells can share six columns evenly. */
export const GRID_COLUMNS = 6;

const Cell = styled.div(({ theme }) => ({
  position: "relative",
  overflow: "hidden",
  borderRadius: Radius.md,
  border: "0.5px solid #0A0A0A4D",
  backgroundColor: theme.color.interface[30],
}));

const Opener = styled(DebouncedPressable, {
  position: "absolute",
  inset: 0,
  borderRadius: "inherit",
  states: { hover: { backgroundColor: "rgba(0, 0, 0, 0.08)" } },
});

interface MessageImageCellProperties extends CellLayout {
  isUploading: boolean;
  /** Without it, the cell cannot be pressed. */
  onPress?(): void;
}

export function MessageImageCell({ file, rowLength, ratio, isUploading, onPress }: MessageImageCellProperties) {
  const { t } = useTranslator();
  // Only the preview and the video check use this copy. The veil and the label get the file as it
  // came.
  const shown = toShownFile(file);
  // The span fills the six columns: 6 / 3 = 2 for three cells in a row, 3 for two, and 6 for a
  // lone one.
  return (
    <Cell style={{ gridColumn: `span ${GRID_COLUMNS / rowLength}`, aspectRatio: ratio }}>
      <PreviewImage item={shown} />
      {isVideoItem(shown) && <PlayIconOverlay size={rowLength === 3 ? 20 : 34} />}
      {isUploading && <UploadVeil file={file} isNarrow={rowLength > 1} />}
      {onPress && <Opener aria-label={getFileName(file) || t("title_chat_option_media")} onPress={onPress} />}
    </Cell>
  );
}
