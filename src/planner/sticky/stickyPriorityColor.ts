import type { Theme } from "@/kit/theme/themes";

const LETTERS = ["s", "a", "b", "c", "d", "e"] as const;

/** A D-Day has no priority letter, and lends its colours to whatever else has none. */
const entryOf = (priority: string | undefined) => LETTERS.find((letter) => letter.toUpperCase() === priority) ?? "dDay";

/** For the text and the slider of a note's header. */
export const stickyPriorityColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority[entryOf(priority)];

/** For the border. */
export const stickyPriorityLightColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority[`${entryOf(priority)}Light`];

/** Of the header. */
export const stickyBackgroundColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority.background[entryOf(priority)];

/** Of the body. */
export const stickyLightBackgroundColor = (priority: string | undefined, { color }: Theme): string =>
  color.priority.background[`${entryOf(priority)}Light`];
