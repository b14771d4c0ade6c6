/*
 * Draws a quoted message as a coloured bar, an optional picture and two lines of text. It reads
 * nothing but the theme: texts, picture and bar colour come from the caller, which has them from
 * describeQuote. The outer frame and the two text rows have fixed heights, so the size stays the
 * same whether or not the content has arrived.
 */
import type { ReactNode } from "react";
import { assertNever } from "@/foundation/assertNever";
import { renderMessageFileIcon } from "@/kit/files/renderMessageFileIcon";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextBoldXs, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import type { QuotePicture } from "./describeQuote";

/**
 * Has to stay within the 36 pixels of the frame's height.
 */
const PICTURE_SIZE = 32;
/**
 * Without flex "none" a long title could squeeze the square, and the hidden overflow cuts the
 * picture to the rounded corners.
 */
const THUMBNAIL = { flex: "none", width: PICTURE_SIZE, height: PICTURE_SIZE, overflow: "hidden", borderRadius: 5 };

/** Has a fixed height, because the quoted message is read from the database after the row was measured. */
const Frame = styled.span<{ $barColor: string }>(({ $barColor }) => ({
  display: "flex",
  flex: 1,
  alignItems: "center",
  gap: Spacing.xs,
  minWidth: 0,
  height: 36,
  paddingLeft: Spacing.xs,
  borderLeft: `2px solid ${$barColor}`,
}));

/**
 * Both rows keep their 16 pixels even when the second line is still undefined, so the title
 * doesn't move when the text arrives.
 */
const Lines = styled.span({ display: "grid", gridTemplateRows: "16px 16px", gap: Spacing.xxxs, minWidth: 0 });

/**
 * Of all the kinds, the file sign alone is told about the colour of the bubble.
 */
function drawPicture(picture: QuotePicture, isOnColour: boolean): ReactNode {
  switch (picture.kind) {
    case "thumbnail":
      return <MyImage source={picture.address} containerStyle={THUMBNAIL} childrenError={<ImageErrorView />} />;
    case "avatar":
      return <MyAvatar source={picture.address} size={PICTURE_SIZE} />;
    case "file":
      return renderMessageFileIcon(isOnColour);
    case "memo":
      return <MemoIcon />;
    case "event":
      return <CalendarIcon />;
    default:
      // Once the cases cover each kind, picture has the type never here. A kind added to
      // QuotePicture without a case of its own therefore fails to compile.
      return assertNever(picture);
  }
}

interface QuoteSummaryProperties {
  /**
   * Set by the bar above the input, for the input's description; quotes inside bubbles leave it
   * out.
   */
  id?: string;
  title: string;
  line: string | undefined;
  picture: QuotePicture | undefined;
  /** Whether the surrounding bubble has the primary colour. */
  isOnColour?: boolean;
  barColor: string;
}

/** A quoted message in two lines, the same in a bubble and above the input. */
export function QuoteSummary({ id, title, line, picture, isOnColour = false, barColor }: QuoteSummaryProperties) {
  const { color } = useTheme();
  return (
    <Frame id={id} $barColor={barColor}>
      {picture && drawPicture(picture, isOnColour)}
      <Lines>
        <TextBoldXs
          autolink={false}
          numberOfLines={1}
          style={{ color: isOnColour ? color.primaryContrast : color.primary }}
        >
          {title}
        </TextBoldXs>
        <TextXs autolink={false} numberOfLines={1} style={{ color: "inherit", opacity: 0.8 }}>
          {line}
        </TextXs>
      </Lines>
    </Frame>
  );
}
