/** Rules for names that others chose. They are the same on every system, since folders are shared between systems. */
import { extname } from "node:path";

/** Includes the marks that reverse the direction of text, with which a program's name can seem to end in ".pdf". */
const REFUSED_CHARACTERS = /[<>:"|?*\p{Cc}\p{Bidi_Control}]/gu;
const WINDOWS_DEVICES = /^(con|prn|aux|nul|com\d|lpt\d)(\.|$)/i;

/** File systems take 255 bytes; the rest is room for " (123)". */
const LONGEST_NAME_BYTES = 240;

/**
 * Kinds that are shown or played and run nothing. Left out on purpose: "svg" holds scripts, "csv" and "rtf" go to
 * office programs that act on their content, and the older office formats and the open ones can hold macros.
 */
const PASSIVE_EXTENSIONS = new Set(
  [
    "jpg jpeg jfif png gif webp avif heic heif bmp tif tiff ico",
    "mp3 m4a aac wav flac ogg oga opus amr aif aiff wma",
    "mp4 m4v mov webm mkv avi mpg mpeg ogv 3gp wmv flv",
    "pdf txt log md",
    "zip 7z rar tar gz tgz bz2 xz",
    "docx xlsx pptx ppsx",
  ].flatMap((kinds) => kinds.split(" ")),
);

function shorten(name: string): string {
  const extension = extname(name).slice(0, 20);
  const letters = [...name.slice(0, name.length - extname(name).length)].slice(0, LONGEST_NAME_BYTES);
  while (Buffer.byteLength(letters.join("") + extension) > LONGEST_NAME_BYTES) letters.pop();
  return letters.join("") + extension;
}

/** The last part of a path, in a form that every system accepts. */
export function toSafeFileName(name: string): string {
  const lastPart = name.split(/[/\\]/).at(-1) ?? "";
  // Windows drops dots and blanks at the end, which would turn "a.exe." into a program after we have judged it.
  const safeName = shorten(lastPart.replace(REFUSED_CHARACTERS, "_")).replace(/[. ]+$/, "");
  if (safeName === "") return "download";
  return WINDOWS_DEVICES.test(safeName) ? `_${safeName}` : safeName;
}

/** Whether the file may be opened for the user. Nobody can list all kinds that run code, so the harmless are listed. */
export const isSafeToOpen = (name: string): boolean => PASSIVE_EXTENSIONS.has(extname(name).slice(1).toLowerCase());
