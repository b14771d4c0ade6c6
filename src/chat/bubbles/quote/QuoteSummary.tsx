import type { ReactNode } from "react";
import { assertNever } from "@/foundation/assertNever";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextBoldXs, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import type { QuotePicture } from "./describeQuote";

const PICTURE_SIZE = 32;
const THUMBNAIL = { flex: "none", width: PICTURE_SIZE, height: PICTURE_SIZE, overflow: "hidden", borderRadius: 5 };

/** Always of one height: the quoted message is read after the row has been measured. */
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

const Lines = styled.span({ display: "grid", gridTemplateRows: "16px 16px", gap: Spacing.xxxs, minWidth: 0 });

function drawPicture(picture: QuotePicture): ReactNode {
  switch (picture.kind) {
    case "thumbnail":
      return <MyImage source={picture.address} containerStyle={THUMBNAIL} childrenError={<ImageErrorView />} />;
    case "avatar":
      return <MyAvatar source={picture.address} size={PICTURE_SIZE} />;
    case "file":
      return renderFileTypeIcon(picture.name, PICTURE_SIZE);
    case "memo":
      return <MemoIcon />;
    case "event":
      return <CalendarIcon />;
    default:
      return assertNever(picture);
  }
}

interface QuoteSummaryProperties {
  title: string;
  line: string | undefined;
  picture: QuotePicture | undefined;
  titleColor: string;
  barColor: string;
}

/** A quoted message in two lines, the same in a bubble and above the input. */
export function QuoteSummary({ title, line, picture, titleColor, barColor }: QuoteSummaryProperties) {
  return (
    <Frame $barColor={barColor}>
      {picture && drawPicture(picture)}
      <Lines>
        <TextBoldXs autolink={false} numberOfLines={1} style={{ color: titleColor }}>
          {title}
        </TextBoldXs>
        <TextXs autolink={false} numberOfLines={1} style={{ color: "inherit", opacity: 0.8 }}>
          {line}
        </TextXs>
      </Lines>
    </Frame>
  );
}
