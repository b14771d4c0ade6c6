const LIMIT = 30;
const ELLIPSIS = "...";
/** What follows a dot earlier than this is part of the name. */
const LONGEST_EXTENSION = 12;

/** Cuts before the extension, which tells people what they are about to open. */
export function shortenFileName(name: string): string {
  const letters = [...name];
  if (letters.length <= LIMIT) return name;
  const dot = letters.lastIndexOf(".");
  const ending = letters.slice(letters.length - dot <= LONGEST_EXTENSION ? dot : -1);
  return [...letters.slice(0, LIMIT - ending.length - ELLIPSIS.length), ELLIPSIS, ...ending].join("");
}
