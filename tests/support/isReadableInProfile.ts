import { readdirSync, readFileSync, statSync } from "node:fs";
import { join } from "node:path";

/** Whether any file of the profile contains the text in one of the browser's encodings. Quit the app first. */
export function isReadableInProfile(profile: string, text: string): boolean {
  return readdirSync(profile, { recursive: true, encoding: "utf8" })
    .map((name) => join(profile, name))
    .filter((path) => statSync(path, { throwIfNoEntry: false })?.isFile())
    .some((path) => {
      const content = readFileSync(path);
      return content.includes(text, 0, "utf8") || content.includes(text, 0, "utf16le");
    });
}
