/*
 * Draws a file's name and size as one line, or as two stacked ones when there is little room.
 */
import type { MessageFile } from "@/database/records/MessageContent";
import { formatFileSize } from "@/formats/formatFileSize";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { FileName, getFileName } from "@/media";

/**
 * UploadVeil asks for the narrow form when a cell shares its row, where name and size would not
 * fit side by side.
 */
const Line = styled.div<{ $isNarrow: boolean }>(({ $isNarrow }) => [
  { display: "flex", justifyContent: "space-between", whiteSpace: "nowrap" },
  $isNarrow
    ? { flexDirection: "column", fontSize: FontSize.xxs, lineHeight: 1.2 }
    : { gap: Spacing.xls, fontSize: FontSize.xs },
]);

/** The name and size of a picture or video that has not been sent yet. */
export function FileLine({ file, isNarrow = false }: { file: MessageFile; isNarrow?: boolean }) {
  return (
    <Line $isNarrow={isNarrow}>
      <FileName name={getFileName(file)} />
      <span style={{ opacity: 0.8 }}>{formatFileSize(file.size)}</span>
    </Line>
  );
}
