/**
 * Inline styles cannot express states such as "hover". So each pair of state and property gets one shared CSS rule that
 * reads a variable; an element has the rule's class and sets the variable inline.
 */
import type { CSSProperties } from "react";

const SELECTORS = {
  hover: ":hover:not(:disabled)",
  active: ":active:not(:disabled)",
  focusVisible: ":focus-visible",
  focusWithin: ":focus-within",
  placeholder: "::placeholder",
};

type State = keyof typeof SELECTORS;

/** Values are strings, because React does not add "px" to a number in a CSS variable. */
export type StateStyles = { [Each in State]?: { [Property in keyof CSSProperties]?: string } };

const ruleNames = new Map<string, string>();
let sheet: CSSStyleSheet | null = null;

const toKebabCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

function ruleFor(state: State, property: string): string {
  const key = `${state}-${property}`;
  let name = ruleNames.get(key);
  if (!name) {
    name = toKebabCase(key);
    sheet ??= document.head.appendChild(document.createElement("style")).sheet;
    const rule = `.${name}${SELECTORS[state]} { ${toKebabCase(property)}: var(--${name}) !important }`;
    sheet?.insertRule(rule, sheet.cssRules.length);
    ruleNames.set(key, name);
  }
  return name;
}

export function resolveStates(states: StateStyles) {
  const classNames: string[] = [];
  const variables: Record<string, string> = {};
  for (const state of Object.keys(states) as State[]) {
    for (const [property, value] of Object.entries(states[state] ?? {})) {
      if (value === undefined) continue;
      const name = ruleFor(state, property);
      classNames.push(name);
      variables[`--${name}`] = value;
    }
  }
  return { classNames, variables };
}
