/*
 * Shows an info icon beside a text and hands the text one press handler for its marked parts. A
 * part with an address opens in the web view under its own words as title, and a part with an
 * empty address raises an alert instead.
 */
import type { CSSProperties } from "react";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { RowView } from "@/kit/layout/views";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import type { MarkupMatch } from "@/kit/text/MarkupMatch";
import { TextSm } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";

interface MyHighlightTextProperties {
  /** May contain the inline markup of `MyText`. */
  title: string;
  /**
   * Replaces the default look as a whole: a style with only a weight also drops the secondary
   * colour.
   */
  highlightStyle?: CSSProperties;
  style?: CSSProperties;
}

function openPage(url: string, match: MarkupMatch): void {
  // Entry 1 is the text between the square brackets, so a part marked `[Terms]` gives the page the
  // title "Terms".
  if (url) navigate(RouteName.WEBVIEW, { title: match.getReplacerArgs()[1], url });
  else showFeatureDevelopingAlert();
}

/** A note, such as the consent to the terms, whose marked parts open pages. */
export function MyHighlightText({ title, highlightStyle, style }: MyHighlightTextProperties) {
  const { secondary, text } = useTheme().color;
  return (
    <RowView
      style={{ alignItems: "center", gap: Spacing.xxs, marginInline: Spacing.md, marginTop: Spacing.md, ...style }}
    >
      <InfoIcon size={18} color={text[60]} />
      <TextSm
        highlightStyle={highlightStyle ?? { fontWeight: 400, color: secondary }}
        onPress={openPage}
        style={{ flex: 1, minWidth: 0 }}
      >
        {title}
      </TextSm>
    </RowView>
  );
}
