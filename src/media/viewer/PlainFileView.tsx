/*
 * Covers its parent with a file type icon and the file's name, for the large page as well as for a
 * small thumbnail.
 */
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { FileName } from "@/media/fileList/FileName";

/**
 * A span, because the thumbnails are buttons and HTML allows no div inside a button.
 */
const Face = styled.span(({ theme }) => ({
  position: "absolute",
  inset: 0,
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xxs,
  padding: Spacing.xxs,
  color: theme.color.text[80],
  backgroundColor: theme.color.interface[0],
  fontSize: FontSize.xs,
}));

/** Represents a file without a picture. Fills its positioned parent. */
export function PlainFileView({ name, iconSize }: { name: string | undefined; iconSize?: number }) {
  // Without an iconSize, the size is left to renderFileTypeIcon.
  return (
    <Face>
      {renderFileTypeIcon(name, iconSize)}
      <FileName name={name} />
    </Face>
  );
}
