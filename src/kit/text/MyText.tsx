import "./text.css";
import { type CSSProperties, createElement, type HTMLAttributes, type ReactNode, type Ref, useContext } from "react";
import { ThemeContext } from "@/kit/theme/ThemeProvider";
import { lightTheme, type Theme } from "@/kit/theme/themes";
import { FontSize } from "@/kit/theme/tokens";
import { drawSpans, type SpanOptions } from "./drawSpans";
import { MAY_HOLD_MARKUP } from "./markupMatchers";

export interface MyTextProperties extends SpanOptions, HTMLAttributes<HTMLElement> {
  as?: "span" | "div" | "p" | "h1" | "h2" | "h3" | "label";
  htmlFor?: string;
  ref?: Ref<HTMLElement>;
  /** Longer texts end in an ellipsis. */
  numberOfLines?: number;
  /** False shows a text exactly as it is: the right choice for names. */
  autolink?: boolean;
  selectable?: boolean;
}

/** Longer texts are cut: another person could send a million characters, which would freeze the window. */
const MOST_CHARACTERS = 20_000;

function interpret(text: string, theme: Theme, options: SpanOptions): ReactNode {
  const isPlain = !options.ranges?.length && !options.matchers && !options.findAddresses && !MAY_HOLD_MARKUP.test(text);
  if (isPlain) return text;
  try {
    return drawSpans(text, theme, options);
  } catch (error) {
    // Only the error's name is logged, because its message may quote the text.
    console.warn("MyText shows a text without its spans", error instanceof Error && error.name);
    return text;
  }
}

const HANGUL = /[\uAC00-\uD7A3]/;
const KANA_OR_HAN = /[\u3040-\u30FF\u4E00-\u9FFF]/;

/** People write in other languages than the interface's, whose line breaking the text would otherwise inherit. */
function wrappingClassOf(text: string): string {
  if (HANGUL.test(text)) return " text-wraps-words";
  return KANA_OR_HAN.test(text) ? " text-wraps-characters" : "";
}

const lineHeightFor = (fontSize: CSSProperties["fontSize"]) =>
  typeof fontSize === "number" ? `${fontSize + (fontSize < FontSize.xs ? 2 : 4)}px` : undefined;

/** Makes a text component with its own look, which the caller's `style` overrides. */
export function createText(lookOf: (theme: Theme) => CSSProperties) {
  return function Text(properties: MyTextProperties): ReactNode {
    const {
      as = "span",
      children,
      style,
      className,
      numberOfLines = 0,
      autolink = true,
      selectable,
      // The span options are taken out here only to keep them off the DOM element.
      ranges,
      withLinkMarkup,
      matchers,
      findAddresses,
      linkStyle,
      onPress,
      onLongPress,
      onMentionPress,
      mentionColor,
      colorHighlight,
      backgroundColorHighlight,
      highlightStyle,
      enableClickHighlight,
      ...attributes
    } = properties;
    const theme = useContext(ThemeContext)?.theme ?? lightTheme;
    const look = { color: theme.color.text[80], fontSize: FontSize.md, fontWeight: 400, ...lookOf(theme), ...style };
    look.lineHeight ??= lineHeightFor(look.fontSize);

    let classes = className ? `text ${className}` : "text";
    if (selectable) classes += " text-selectable";
    if (numberOfLines === 1) classes += " text-one-line";
    if (numberOfLines > 1) {
      classes += " text-clamped";
      look.WebkitLineClamp = numberOfLines;
    }

    const isHuge = typeof children === "string" && children.length > MOST_CHARACTERS;
    const shown = isHuge ? `${children.slice(0, MOST_CHARACTERS)}…` : children;
    if (typeof shown === "string") classes += wrappingClassOf(shown);
    const content = autolink && typeof shown === "string" ? interpret(shown, theme, properties) : shown;
    return createElement(as, { ...attributes, className: classes, style: look }, content);
  };
}

/**
 * The one text element: a block, or part of the line when it stands in another text. It reads the inline markup of
 * a string unless it is given `ranges` or `autolink={false}`. Web addresses are found by `LinkedText`.
 */
export const MyText = createText(() => ({}));
