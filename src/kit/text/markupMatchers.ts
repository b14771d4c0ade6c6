import type { CSSProperties } from "react";
import { openLink } from "@/kit/links/openLink";
import type { Theme } from "@/kit/theme/themes";
import type { MarkupMatch, MatchGroups, TextMatcher } from "./MarkupMatch";

export interface HighlightOptions {
  /** False shows `link[…](…)` as written, because it could hide an address that a stranger has planted. */
  withLinkMarkup?: boolean;
  colorHighlight?: string;
  backgroundColorHighlight?: string;
  /** Replaces the look of bold, coloured and in-text link spans. */
  highlightStyle?: CSSProperties;
  /** Lets bold, coloured and background spans reach `onPress`. */
  enableClickHighlight?: boolean;
  mentionColor?: string;
  /** Without it a mention is only bold. */
  onMentionPress?(userId: string): void;
}

/** A quick check: every built-in span contains one of these, so a text without them has no markup. */
export const MAY_HOLD_MARKUP = /<\/|\]\(|@[^(@]+\(|0\d{9}/;

const firstGroup = (groups: MatchGroups) => groups[1] ?? "";
const secondGroup = (groups: MatchGroups) => groups[2] ?? "";

export const openTarget = (match: MarkupMatch) => void openLink(match.getAnchorHref());

export const phoneMatcher: TextMatcher = {
  type: "LocalPhone",
  pattern: /\b0\d{9,14}\b/,
  getLinkUrl: ([digits]) => `tel:${digits}`,
  onPress: openTarget,
};

export const mentionMatcher = ({ onMentionPress, mentionColor }: HighlightOptions): TextMatcher => ({
  type: "CustomUser",
  pattern: /(@[\p{L}\d\s]+)\(([^)]+)\)/u,
  style: { fontWeight: 700, color: mentionColor },
  getLinkText: (groups) => firstGroup(groups).trimEnd(),
  getLinkUrl: secondGroup,
  onPress: (match) => onMentionPress?.(match.getAnchorHref()),
  disableClick: !onMentionPress,
});

export const backgroundHighlightStyle = ({ color }: Theme, options: HighlightOptions): CSSProperties => ({
  color: options.colorHighlight ?? color.text[100],
  backgroundColor: options.backgroundColorHighlight ?? color.text[0],
});

const pair = (pattern: RegExp, type: string, style: CSSProperties, disableClick = false): TextMatcher => ({
  type,
  pattern,
  style,
  disableClick,
  getLinkText: firstGroup,
  getLinkUrl: firstGroup,
});

/** The inline markup, in the order in which it is read. */
export function markupMatchers(theme: Theme, options: HighlightOptions): TextMatcher[] {
  const { colorHighlight = theme.color.text[100], highlightStyle, enableClickHighlight } = options;
  const bold = highlightStyle ?? { color: colorHighlight, fontWeight: 700 };
  const red = theme.color.accents.primary;
  const matchers: (TextMatcher | false)[] = [
    pair(/<b>(.*?)<\/b>/, "Name", bold, !enableClickHighlight),
    pair(/<color>(.*?)<\/color>/, "Color", highlightStyle ?? { color: colorHighlight }, !enableClickHighlight),
    pair(/<tag>(.*?)<\/tag>/, "Name", bold),
    pair(/<red>(.*?)<\/red>/, "Red", { color: red }),
    pair(/<required>(.*?)<\/required>/, "Required", { color: red, fontWeight: 700 }),
    {
      type: "User",
      pattern: /@\[([^[]*)\]\(([^()^]*)\)/,
      style: bold,
      getLinkText: firstGroup,
      getLinkUrl: secondGroup,
    },
    phoneMatcher,
    options.withLinkMarkup !== false && {
      type: "CustomLink",
      pattern: /link\[([^[]*)\]\(([^()^]*)\)/,
      style: highlightStyle ?? { color: theme.color.secondary, fontWeight: 700 },
      getLinkText: firstGroup,
      getLinkUrl: secondGroup,
      onPress: openTarget,
    },
    pair(
      /<background>(.*?)<\/background>/,
      "MessageHighlight",
      backgroundHighlightStyle(theme, options),
      !enableClickHighlight,
    ),
    mentionMatcher(options),
  ];
  return matchers.filter((matcher) => matcher !== false);
}
