const ASCII_PUNCTUATION = /[!-/:-@[-`{-~]/g;

/** Removes ASCII characters other than letters, digits and spaces. */
export const stripSpecialChars = (text: string | null | undefined): string =>
  text?.replace(ASCII_PUNCTUATION, "") ?? "";

export const hasLetter = (text: string | null | undefined): boolean => /\p{L}/u.test(text ?? "");

/** Returns a whole code point, because half of an emoji cannot be drawn. */
export const firstChar = ([first = ""]: string): string => first;
