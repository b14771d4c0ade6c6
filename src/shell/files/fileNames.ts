/** Rules for names that others chose. They are the same on every system, since folders are shared between systems. */
import { extname } from "node:path";

/** With the marks that turn the direction of writing, by which a program's name can seem to end in ".pdf". */
const REFUSED_CHARACTERS = /[<>:"|?*\p{Cc}\p{Bidi_Control}]/gu;
const WINDOWS_DEVICES = /^(con|prn|aux|nul|com\d|lpt\d)(\.|$)/i;

/** File systems take 255 bytes; the rest is room for " (123)". */
const LONGEST_NAME_BYTES = 240;

const RUNNABLE_EXTENSIONS = new Set(
  [
    "exe com scr pif cpl msc hta chm jar jnlp gadget application xbap xll app appimage run bin out elf",
    "msi msp mst msix msixbundle appx appxbundle appinstaller diagcab dmg iso img vhd vhdx pkg mpkg deb rpm snap",
    "flatpak flatpakref apk mobileconfig reg inf",
    "bat cmd ps1 psm1 vb vbs vbe js jse ws wsc wsf wsh sct sh bash zsh csh ksh command tool terminal",
    "py pyw pyc pyz pl rb php scpt applescript workflow action",
    "lnk url scf rdp desktop webloc inetloc fileloc appref-ms library-ms search-ms settingcontent-ms",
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

/** Whether opening the file could run it. Without an extension the system decides by the content. */
export function isRunnable(name: string): boolean {
  const extension = extname(name).slice(1).toLowerCase();
  return extension === "" || RUNNABLE_EXTENSIONS.has(extension);
}
