/** Computes the size of every cell from the message alone, so that nothing moves when a picture is loaded. */
import type { MessageFile } from "@/database/records/MessageContent";

const ROW_LENGTH = 3;
/** Limits for width / height. A long screenshot would fill the chat, and a panorama would be too thin to press. */
const TALLEST = 0.4;
const WIDEST = 4;

export interface CellLayout {
  file: MessageFile;
  /** The number of cells in the same row. */
  rowLength: number;
  /** Width / height. */
  ratio: number;
}

function getRatio({ url, ratio }: MessageFile): number {
  if (!(ratio && ratio > 0)) return 1;
  // The service sends the ratio in hundredths.
  return Math.min(Math.max(url ? ratio / 100 : ratio, TALLEST), WIDEST);
}

/** Rows of three. Only a picture that is alone in its row keeps its own ratio. */
export const layOutCells = (files: readonly MessageFile[]): CellLayout[] =>
  files.map((file, index) => {
    const rowLength = Math.min(ROW_LENGTH, files.length - (index - (index % ROW_LENGTH)));
    return { file, rowLength, ratio: rowLength === 1 ? getRatio(file) : 1 };
  });
