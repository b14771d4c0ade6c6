/**
 * Makes a component whose style follows from its properties and the theme:
 *
 *     const Row = styled.button<{ $chosen: boolean }>(({ theme, $chosen }) => ({
 *       color: $chosen ? theme.color.primary : theme.color.text[80],
 *       states: { hover: { backgroundColor: HOVER_TINT } },
 *     }));
 *
 * Properties that only the style reads begin with "$" and are not passed on. `lineHeight: 20` means lines, not pixels.
 */
import {
  type ComponentProps,
  type CSSProperties,
  createElement,
  type ElementType,
  type ReactNode,
  useContext,
} from "react";
import { resolveStates, type StateStyles } from "./stateStyles";
import { ThemeContext } from "./ThemeProvider";
import { lightTheme, type Theme } from "./themes";

export type Style = CSSProperties & { states?: StateStyles };

type Marked<Own> = { [Key in keyof Own as Key extends `$${string}` ? Key : never]: Own[Key] };
type Properties<Element extends ElementType, Own> = ComponentProps<Element> & Marked<Own>;
type Styles = Style | (Style | false | undefined)[];
type OwnStyle<Given> = Styles | ((input: Given & { theme: Theme; ctx: typeof drawingContext }) => Styles);

interface Options<Element extends ElementType> {
  /** Attributes that override those of the caller. */
  attrs?: Partial<ComponentProps<Element>>;
  /** Replaces the caller's children. */
  children?: ReactNode;
  /** Shows where the element lies while a layout is being worked on: by a red hairline, or by the given style. */
  useDebugStyles?: boolean | CSSProperties;
}

const drawingContext = {
  /** A getter, because as state it would redraw every element at each resize. */
  get window() {
    return { width: innerWidth, height: innerHeight };
  },
};

export function styled<Element extends ElementType, Own = unknown>(
  element: Element,
  ownStyle: OwnStyle<Properties<Element, Own>>,
  { attrs, children, useDebugStyles }: Options<Element> = {},
) {
  const debugStyle = useDebugStyles === true ? { border: "thin solid red" } : useDebugStyles;
  return function Styled(given: Properties<Element, Own>): ReactNode {
    const { theme = lightTheme, root } = useContext(ThemeContext) ?? {};
    const own = typeof ownStyle === "function" ? ownStyle({ ...given, theme, ctx: drawingContext }) : ownStyle;
    const { states, ...style }: Style = Array.isArray(own) ? Object.assign({}, ...own) : own;
    // By default, a button inside a form would submit it.
    const passed: Record<string, unknown> = element === "button" ? { type: "button" } : {};
    for (const name in given) if (typeof element !== "string" || name[0] !== "$") passed[name] = given[name];
    Object.assign(passed, attrs);
    if (children !== undefined) passed.children = children;
    if (states) {
      const { classNames, variables } = resolveStates(states);
      Object.assign(style, variables);
      passed.className = [...classNames, given.className ?? ""].join(" ");
    }
    // Only for DOM elements: passed to an inner component as `style`, the root's styles would override its own.
    const base = root && typeof element === "string" ? { ...root.styles, ...style } : style;
    passed.style = Object.assign(base, given.style, debugStyle);
    return createElement(element, passed);
  };
}

const shortcut =
  <Element extends ElementType>(element: Element) =>
  <Own = unknown>(ownStyle: OwnStyle<Properties<Element, Own>>, options?: Options<Element>) =>
    styled<Element, Own>(element, ownStyle, options);

styled.div = shortcut("div");
styled.span = shortcut("span");
styled.button = shortcut("button");
styled.input = shortcut("input");
styled.img = shortcut("img");
