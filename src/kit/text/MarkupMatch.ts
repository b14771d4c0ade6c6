import type { CSSProperties } from "react";

/** The whole occurrence first, then each captured group. */
export type MatchGroups = readonly string[];

/** One kind of span that `MyText` looks for. */
export interface TextMatcher {
  type?: string;
  pattern: RegExp;
  /** By default, a span looks like a link. */
  style?: CSSProperties;
  getLinkText?(groups: MatchGroups): string;
  getLinkUrl?(groups: MatchGroups): string;
  onPress?(match: MarkupMatch): void;
  onLongPress?(match: MarkupMatch): void;
  disableClick?: boolean;
}

/** A stretch of a text that a matcher has claimed. */
export class MarkupMatch {
  readonly end: number;

  constructor(
    readonly matcher: Omit<TextMatcher, "pattern">,
    readonly start: number,
    private readonly groups: MatchGroups,
  ) {
    this.end = start + this.getMatchedText().length;
  }

  getType(): string {
    return this.matcher.type ?? "custom";
  }

  getMatchedText(): string {
    return this.groups[0] ?? "";
  }

  getAnchorText(): string {
    return this.matcher.getLinkText?.(this.groups) ?? this.getMatchedText();
  }

  getAnchorHref(): string {
    return this.matcher.getLinkUrl?.(this.groups) ?? this.getMatchedText();
  }

  getReplacerArgs(): MatchGroups {
    return this.groups;
  }
}
