import type { CSSProperties, ReactNode, SyntheticEvent } from "react";
import { watchLongPress } from "@/kit/buttons/watchLongPress";
import { styled } from "@/kit/theme/styled";
import type { Theme } from "@/kit/theme/themes";
import { findMatches } from "./findMatches";
import { MarkupMatch, type TextMatcher } from "./MarkupMatch";
import {
  backgroundHighlightStyle,
  type HighlightOptions,
  markupMatchers,
  mentionMatcher,
  openTarget,
  phoneMatcher,
} from "./markupMatchers";
import { writtenAddress } from "./selectedText";

/** A stretch of the text, from `start` up to but without `end`. A search hit may lie over any other span. */
export type MarkedRange = { start: number; end: number } & ({ kind: "mention"; userId: string } | { kind: "hit" });

export interface SpanOptions extends HighlightOptions {
  /**
   * For texts that people typed; the list may be empty. With it, only these ranges, phone numbers and addresses become
   * spans, and inline markup is not interpreted.
   */
  ranges?: readonly MarkedRange[];
  /** Additional matchers, which are applied after the built-in markup. */
  matchers?: readonly TextMatcher[];
  /** Filled by `LinkedText`, which is the one to use for texts with web addresses. */
  findAddresses?(text: string): MarkupMatch[];
  linkStyle?: CSSProperties;
  /** A press on a span that has no action of its own. Without it, addresses are opened and other spans are inert. */
  onPress?(target: string, match: MarkupMatch): void;
  /** A long press on a span that can be pressed. For the whole text there is `watchLongPress`. */
  onLongPress?(target: string, match: MarkupMatch): void;
}

const LINK_STYLE: CSSProperties = { color: "#0E7AFE", fontWeight: 400 };

// A button element would not wrap with the sentence around it.
const PressableSpan = styled.span(
  { cursor: "pointer", outlineOffset: 1, borderRadius: 2, states: { hover: { textDecoration: "underline" } } },
  { attrs: { role: "link", tabIndex: 0 } },
);

function findInTyped(text: string, ranges: readonly MarkedRange[], addresses: MarkupMatch[], options: SpanOptions) {
  const claimed: MarkupMatch[] = [];
  const claim = (match: MarkupMatch) => {
    if (claimed.every(({ start, end }) => end <= match.start || start >= match.end)) claimed.push(match);
  };
  for (const range of ranges) {
    if (range.kind !== "mention" || range.start < 0) continue;
    const name = text.slice(range.start, range.end);
    if (name) claim(new MarkupMatch(mentionMatcher(options), range.start, [name, name, range.userId]));
  }
  addresses.forEach(claim);
  return findMatches(text, [phoneMatcher], claimed);
}

function actionOf(match: MarkupMatch, { onPress }: SpanOptions): (() => void) | undefined {
  const { matcher } = match;
  if (matcher.disableClick) return undefined;
  if (matcher.onPress) return () => matcher.onPress?.(match);
  if (onPress) return () => onPress(match.getAnchorHref(), match);
  return ["url", "email"].includes(match.getType()) ? () => openTarget(match) : undefined;
}

function longActionOf(match: MarkupMatch, { onLongPress }: SpanOptions): (() => void) | undefined {
  const { matcher } = match;
  if (matcher.onLongPress) return () => matcher.onLongPress?.(match);
  return onLongPress && (() => onLongPress(match.getAnchorHref(), match));
}

/** Selecting a part of an address with the mouse ends in a click on it, which must not open it. */
function holdsSelection(span: Element): boolean {
  const selection = getSelection();
  return selection?.isCollapsed === false && span.contains(selection.anchorNode) && span.contains(selection.focusNode);
}

/** Behind the last of several separators. */
const ADDRESS_BREAK = /(?<=[/.-])(?![/.-]|$)/;

/**
 * Lets a long address break behind its separators, and within a word only if that is wider than the line. A `<wbr>` is
 * not copied with the text.
 */
function withBreaks(address: ReactNode): ReactNode {
  if (Array.isArray(address)) return address.map(withBreaks);
  if (typeof address !== "string") return address;
  let end = 0;
  return address.split(ADDRESS_BREAK).flatMap((part) => {
    const start = end;
    end += part.length;
    return start > 0 ? [<wbr key={start} />, part] : [part];
  });
}

function drawMatch(match: MarkupMatch, content: ReactNode, options: SpanOptions): ReactNode {
  const style = match.matcher.style ?? options.linkStyle ?? LINK_STYLE;
  const isAddress = match.getType() === "url";
  const drawn = isAddress ? withBreaks(content) : content;
  const action = actionOf(match, options);
  if (!action) {
    return (
      <span key={match.start} style={style}>
        {drawn}
      </span>
    );
  }
  const press = (event: SyntheticEvent) => {
    // The text may be inside a row or a label that would handle the same press.
    event.preventDefault();
    event.stopPropagation();
    action();
  };
  const isShortened = isAddress && content !== match.getMatchedText();
  return (
    <PressableSpan
      key={match.start}
      {...(isShortened && writtenAddress(match.getMatchedText()))}
      style={style}
      onClick={(event) => holdsSelection(event.currentTarget) || press(event)}
      onPointerDown={(event) => watchLongPress(event, longActionOf(match, options))}
      onKeyDown={(event) => event.key === "Enter" && press(event)}
    >
      {drawn}
    </PressableSpan>
  );
}

/** The pieces of a text in order: plain stretches and the spans between them. */
export function drawSpans(text: string, theme: Theme, options: SpanOptions): ReactNode[] {
  const { ranges, matchers = [] } = options;
  const addresses = options.findAddresses?.(text) ?? [];
  const matches = ranges
    ? findInTyped(text, ranges, addresses, options)
    : findMatches(text, [...markupMatchers(theme, options), ...matchers], addresses);
  const hits = (ranges ?? []).filter(({ kind }) => kind === "hit").sort((one, other) => one.start - other.start);

  function drawAsWritten(from: number, to: number): ReactNode[] {
    const pieces: ReactNode[] = [];
    let reached = from;
    for (const hit of hits) {
      const start = Math.max(hit.start, reached);
      const end = Math.min(hit.end, to);
      if (start >= end) continue;
      pieces.push(
        text.slice(reached, start),
        <mark key={start} style={backgroundHighlightStyle(theme, options)}>
          {text.slice(start, end)}
        </mark>,
      );
      reached = end;
    }
    return [...pieces, text.slice(reached, to)];
  }

  const pieces: ReactNode[] = [];
  let reached = 0;
  for (const match of matches) {
    // An address with a search hit is not shortened, because that could hide the hit.
    const holdsHit = hits.some(({ start, end }) => start < match.end && end > match.start);
    const content = holdsHit ? drawAsWritten(match.start, match.end) : match.getAnchorText();
    pieces.push(...drawAsWritten(reached, match.start), drawMatch(match, content, options));
    reached = match.end;
  }
  return [...pieces, ...drawAsWritten(reached, text.length)];
}
