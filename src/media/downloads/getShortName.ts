import { stripSpecialChars } from "@/formats/characters";
import { getBaseName, getFileExtension } from "@/formats/fileNames";

const LONGEST_STEM = 22;

/** A file name made from an address, for a file that has no name of its own. */
export function getShortName(address: string): string {
  const name = getBaseName(address.split(/[?#]/)[0]);
  const stem = stripSpecialChars(name).slice(0, LONGEST_STEM);
  return name.includes(".") ? `${stem}.${getFileExtension(name)}` : stem;
}
