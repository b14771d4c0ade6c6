const ASCII_PUNCTUATION = /[!-/:-@[-`{-~]/g;

/** Letters, digits, blanks and everything outside ASCII stay. */
export const stripSpecialChars = (text: string | null | undefined): string =>
  text?.replace(ASCII_PUNCTUATION, "") ?? "";

export const hasLetter = (text: string | null | undefined): boolean => /\p{L}/u.test(text ?? "");

/** A whole code point: half of an emoji cannot be drawn. */
export const firstChar = ([first = ""]: string): string => first;
