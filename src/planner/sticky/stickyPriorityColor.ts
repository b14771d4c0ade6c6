import type { Theme } from "@/kit/theme/themes";

const LETTERS = ["s", "a", "b", "c", "d", "e"] as const;

/** Everything without a known priority letter gets the colours of D-days. */
const entryOf = (priority: string | undefined) => LETTERS.find((letter) => letter.toUpperCase() === priority) ?? "dDay";

/** For the text and the slider of a note's header. */
export const stickyPriorityColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority[entryOf(priority)];

/** For the border. */
export const stickyPriorityLightColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority[`${entryOf(priority)}Light`];

/** For the header. */
export const stickyBackgroundColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority.background[entryOf(priority)];

/** For the body. */
export const stickyLightBackgroundColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority.background[`${entryOf(priority)}Light`];
