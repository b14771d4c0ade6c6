/*
 * Picks the icon and colour for a file by the extension of its name, with a grey generic sheet for
 * whatever the table does not list.
 */
import type { ReactElement } from "react";
import { getFileExtension } from "@/formats/fileNames";
import { GenericFileIcon, PdfFileIcon, SlidesFileIcon, SpreadsheetFileIcon, TextFileIcon } from "./fileIcons";

// People know kinds of documents by these colours, so they do not follow the theme.
const KINDS = [
  { extensions: ["pdf"], Icon: PdfFileIcon, color: "#D9372F" },
  { extensions: ["doc", "docx"], Icon: TextFileIcon, color: "#2570D4" },
  { extensions: ["xls", "xlsx"], Icon: SpreadsheetFileIcon, color: "#14905C" },
  { extensions: ["ppt", "pptx"], Icon: SlidesFileIcon, color: "#DD6B0D" },
];
const OTHER = { Icon: GenericFileIcon, color: "#7B8794" };

export function renderFileTypeIcon(name: string | null | undefined, size = 32): ReactElement {
  // The table holds lower-case extensions only, so "PDF" has to become "pdf" to match. New entries
  // must be lower case too.
  const extension = getFileExtension(name).toLowerCase();
  const { Icon, color } = KINDS.find(({ extensions }) => extensions.includes(extension)) ?? OTHER;
  return <Icon size={size} color={color} />;
}
