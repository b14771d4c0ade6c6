/** The check list while it is edited. It ends with an empty line, into which the next one is typed. */
import { generateUuid } from "@/foundation/generateUuid";

export interface CheckLine {
  /** Tells the inputs apart while lines come and go. */
  key: string;
  /** Only a line that the service knows has one. */
  id?: string;
  title: string;
}

export const emptyLine = (key: string = generateUuid()): CheckLine => ({ key, title: "" });

export function typeIntoLine(lines: readonly CheckLine[], index: number, title: string): CheckLine[] {
  const typed = lines.map((line, at) => (at === index ? { ...line, title } : line));
  if (title) return typed.at(-1)?.title ? [...typed, emptyLine()] : typed;
  return typed[index + 1]?.title === "" ? typed.toSpliced(index + 1, 1) : typed;
}
