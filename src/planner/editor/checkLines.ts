/** The check list in the editor. It always ends with an empty line for the next entry. */
import { generateUuid } from "@/foundation/generateUuid";

export interface CheckLine {
  /** The React key of the line's input. */
  key: string;
  /** Missing until the line has been saved. */
  id?: string;
  title: string;
}

export const emptyLine = (key: string = generateUuid()): CheckLine => ({ key, title: "" });

export function typeIntoLine(lines: readonly CheckLine[], index: number, title: string): CheckLine[] {
  const typed = lines.map((line, at) => (at === index ? { ...line, title } : line));
  if (title) return typed.at(-1)?.title ? [...typed, emptyLine()] : typed;
  return typed[index + 1]?.title === "" ? typed.toSpliced(index + 1, 1) : typed;
}
