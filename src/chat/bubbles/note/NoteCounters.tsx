/*
 * Shows three counters side by side, for the media, documents and links of a note. The first media
 * file serves as a thumbnail when it has a url. The card that uses the row passes in the cell
 * colours, since they depend on its own.
 */
import type { CSSProperties, ReactNode } from "react";
import type { MessageFile } from "@/database/records/MessageContent";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { PictureIcon } from "@/kit/icons/PictureIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { PreviewImage } from "@/media";

/**
 * The cells paint over this background, so it is seen only through the gap of 1, as thin lines
 * between them.
 */
const Row = styled.div(({ theme }) => ({
  display: "grid",
  gridTemplateColumns: "repeat(3, 1fr)",
  gap: 1,
  backgroundColor: theme.color.interface[0],
}));

const Cell = styled.span({
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xls,
  minWidth: 0,
  height: 56,
  paddingInline: Spacing.xxxs,
  fontSize: FontSize.xxsl,
});

const Thumbnail = styled.span({
  position: "relative",
  width: 50,
  height: 40,
  overflow: "hidden",
  borderRadius: Radius.xs,
});

interface NoteCountersProperties {
  media: readonly MessageFile[];
  documentCount: number;
  linkCount: number;
  cellStyle: CSSProperties;
}

export function NoteCounters({ media, documentCount, linkCount, cellStyle }: NoteCountersProperties) {
  const { t } = useTranslator();
  const [first] = media;
  // With no media or no url this value is falsy, and the row falls back to the icon.
  const thumbnail = first?.url && (
    <Thumbnail>
      <PreviewImage item={first} />
    </Thumbnail>
  );
  // The label joins name and number for screen readers, which would otherwise meet a bare number
  // beside a picture.
  const renderCell = (label: TextKey, picture: ReactNode, count: number) => (
    <Cell role="img" aria-label={`${t(label)} ${count}`} style={cellStyle}>
      {picture}
      {count}
    </Cell>
  );
  // A count of 0 is drawn as well, so the three columns stay filled.
  return (
    <Row>
      {renderCell("title_chat_option_media", thumbnail || <PictureIcon />, media.length)}
      {renderCell("title_chat_option_group_files", <PaperclipIcon />, documentCount)}
      {renderCell("title_chat_option_group_links", <LinkIcon />, linkCount)}
    </Row>
  );
}
