/** The service knows the heart without a variation selector, and so it would be drawn as a black letter. */
export const toShownEmoji = (text: string): string => text.replace(/\u2764(?!\uFE0F)/g, "\u2764\uFE0F");
