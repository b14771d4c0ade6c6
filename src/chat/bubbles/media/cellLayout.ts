/** The size of every cell follows from the message alone, so that nothing moves when a picture arrives. */
import type { MessageFile } from "@/database/records/MessageContent";

const ROW_LENGTH = 3;
/** A long screenshot or a panorama is cropped: it would fill the chat, or be too thin to press. */
const TALLEST = 0.4;
const WIDEST = 4;

export interface CellLayout {
  file: MessageFile;
  /** How many cells share its row. */
  rowLength: number;
  /** Width / height. */
  ratio: number;
}

function getRatio({ url, ratio }: MessageFile): number {
  if (!(ratio && ratio > 0)) return 1;
  // The service counts in hundredths.
  return Math.min(Math.max(url ? ratio / 100 : ratio, TALLEST), WIDEST);
}

/** Rows of three. Only a picture that is alone in its row keeps its shape. */
export const layOutCells = (files: readonly MessageFile[]): CellLayout[] =>
  files.map((file, index) => {
    const rowLength = Math.min(ROW_LENGTH, files.length - (index - (index % ROW_LENGTH)));
    return { file, rowLength, ratio: rowLength === 1 ? getRatio(file) : 1 };
  });
