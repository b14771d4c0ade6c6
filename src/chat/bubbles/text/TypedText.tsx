/*
 * Shows the text of a message with its links, mentions and search hits marked. The ranges are
 * computed from the very string that is drawn, since their positions count from its start. Size
 * and line height come from the zoom of the chat.
 */
import type { CSSProperties } from "react";
import { useBubbleTextStyle } from "@/chat/bubbles/useBubbleTextStyle";
import { useSearchKey } from "@/chat/contexts/SearchKeyProvider";
import type { User } from "@/database/records/User";
import { LinkedText } from "@/kit/text/LinkedText";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { findMarkedRanges } from "./findMarkedRanges";

const LINK_STYLE: CSSProperties = { fontWeight: 700, textDecoration: "underline", textUnderlineOffset: 2 };

interface TypedTextProperties {
  text: string;
  mentioned?: readonly User[];
  /**
   * Concerns addresses alone; mentions and search hits are marked in either case.
   */
  hasLinks: boolean;
  isBold?: boolean;
  /**
   * Applied last, so it overrides the bubble's text style and even the weight set by isBold.
   */
  style?: CSSProperties;
}

/** Shows a text exactly as somebody typed it, without interpreting markup. */
export function TypedText({ text, mentioned = [], hasLinks, isBold, style }: TypedTextProperties) {
  const { color } = useTheme();
  const { searchKey } = useSearchKey();
  return (
    <LinkedText
      selectable
      dir="auto"
      url={hasLinks}
      ranges={findMarkedRanges(text, mentioned, searchKey)}
      linkStyle={LINK_STYLE}
      backgroundColorHighlight={color.secondaryYellow}
      style={{ ...useBubbleTextStyle(), fontWeight: isBold ? 700 : 400, ...style }}
    >
      {text}
    </LinkedText>
  );
}
