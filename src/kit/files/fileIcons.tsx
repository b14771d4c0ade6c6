import { createIcon } from "@/kit/icons/createIcon";

const OUTLINE = "M14 3H7a2 2 0 0 0-2 2v14a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V8z";
const FOLD = "M14 3v3.5A1.5 1.5 0 0 0 15.5 8H19";

/** A tinted sheet with a folded corner, and the mark of its kind on it. */
const createSheetIcon = (mark: string) =>
  createIcon(
    <>
      <path d={OUTLINE} fill="currentColor" fillOpacity={0.12} />
      <path d={FOLD + mark} />
    </>,
  );

export const GenericFileIcon = createSheetIcon("");
export const PdfFileIcon = createSheetIcon("M10 18v-6.5h2.5a2 2 0 0 1 0 4H10");
export const TextFileIcon = createSheetIcon("M9 13h6M9 17h4");
export const SpreadsheetFileIcon = createSheetIcon("M8.5 13h7M8.5 16.5h7M11 11v7.5");
export const SlidesFileIcon = createSheetIcon("M9 17.5v-2M12 17.5v-6M15 17.5v-4");
