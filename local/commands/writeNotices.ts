/** Writes the licences of everything that a build contains from packages: code, styles, pictures and fonts. */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { ViteBuilder } from "vite";

/**
 * A build may give one result, a list of them or, in watch mode, a watcher, so the type is taken
 * from Vite itself.
 */
type Output = Awaited<ReturnType<ViteBuilder["build"]>>;

// Generated modules begin with a zero character.
const PACKAGE_FOLDER = /[^\0]*node_modules\/(?:@[^/]+\/)?[^/]+/;
const LICENSE_FILE = /^(licen[cs]e|copying|notice)/i;

/** For packages that name this licence, but bring no file with it. */
const MIT = `Permission is hereby granted, free of charge, to any person obtaining a copy of this software and associated
documentation files (the "Software"), to deal in the Software without restriction, including without limitation the
rights to use, copy, modify, merge, publish, distribute, sublicense, and/or sell copies of the Software, and to permit
persons to whom the Software is furnished to do so, subject to the following conditions:

The above copyright notice and this permission notice shall be included in all copies or substantial portions of the
Software.

THE SOFTWARE IS PROVIDED "AS IS", WITHOUT WARRANTY OF ANY KIND, EXPRESS OR IMPLIED, INCLUDING BUT NOT LIMITED TO THE
WARRANTIES OF MERCHANTABILITY, FITNESS FOR A PARTICULAR PURPOSE AND NONINFRINGEMENT. IN NO EVENT SHALL THE AUTHORS OR
COPYRIGHT HOLDERS BE LIABLE FOR ANY CLAIM, DAMAGES OR OTHER LIABILITY, WHETHER IN AN ACTION OF CONTRACT, TORT OR
OTHERWISE, ARISING FROM, OUT OF OR IN CONNECTION WITH THE SOFTWARE OR THE USE OR OTHER DEALINGS IN THE SOFTWARE.`;

/**
 * Gives a heading such as "left-pad 1.3.0 (MIT)", followed by each licence or notice file found
 * directly in the package's folder.
 */
function describePackage(folder: string): string {
  const { name, version, license, author } = JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));
  const texts = readdirSync(folder)
    .filter((file) => LICENSE_FILE.test(file))
    .map((file) => readFileSync(join(folder, file), "utf8").trim());
  if (texts.length === 0) {
    // Only the MIT text is at hand here, so any other licence without a file stops the writing
    // rather than leaving a gap in the notices.
    if (license !== "MIT") throw new Error(`${name} brings no licence file, and its licence is not MIT but ${license}`);
    texts.push(`Copyright (c) ${author?.name ?? author ?? `the authors of ${name}`}`, MIT);
  }
  return [`${name} ${version} (${license})`, ...texts].join("\n\n");
}

export function writeNotices(path: string, outputs: Output[]): void {
  // A watcher has no "output" and adds nothing.
  const files = outputs.flat().flatMap((each) => ("output" in each ? each.output : []));
  // Code chunks name the modules they were built from; assets such as pictures and fonts name
  // their original files.
  const sources = files.flatMap((file) => (file.type === "chunk" ? file.moduleIds : file.originalFileNames));
  const folders = new Set(sources.flatMap((source) => PACKAGE_FOLDER.exec(source)?.[0] ?? []));
  writeFileSync(
    path,
    `${[...folders]
      .sort()
      .map(describePackage)
      .join(`\n\n${"-".repeat(80)}\n\n`)}\n`,
  );
}
