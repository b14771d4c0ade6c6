const LIMIT = 30;
const ELLIPSIS = "...";
/** A longer text after the last dot is taken as part of the name. */
const LONGEST_EXTENSION = 12;

/** Cuts the name but keeps the extension, which tells people what they are about to open. */
export function shortenFileName(name: string): string {
  // A mark that reverses the direction of text would make "Invoice fdp.exe" look like "Invoice exe.pdf".
  const letters = [...name.replace(/\p{Bidi_Control}/gu, "")];
  if (letters.length <= LIMIT) return letters.join("");
  const dot = letters.lastIndexOf(".");
  const ending = letters.slice(letters.length - dot <= LONGEST_EXTENSION ? dot : -1);
  return [...letters.slice(0, LIMIT - ending.length - ELLIPSIS.length), ELLIPSIS, ...ending].join("");
}
