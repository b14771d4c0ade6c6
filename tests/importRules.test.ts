/*
 * Runs the real linter with the project's own rules on one small file per case, to show which
 * folders under src may import from which. The linter's exit status gives the answer.
 */
import { spawnSync } from "node:child_process";
import { copyFileSync, mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";
import { temporaryFolder } from "./support/temporaryFolder";

const LINTER = join(import.meta.dirname, "../node_modules/@biomejs/biome/bin/biome");

/** Lints a single file with that import, in an otherwise empty copy of the folders. */
function isRefused(room: string, target: string): boolean {
  const folder = temporaryFolder();
  copyFileSync(join(import.meta.dirname, "../biome.json"), join(folder, "biome.json"));
  mkdirSync(join(folder, "src", room), { recursive: true });
  // The imported name is also called, so that an unused import cannot be what the linter objects
  // to.
  writeFileSync(join(folder, "src", room, "sample.ts"), `import { thing } from "${target}";\n\nthing();\n`);
  const { status, stderr } = spawnSync(process.execPath, [LINTER, "lint"], { cwd: folder, encoding: "utf8" });
  // The linter can also fail for other reasons, such as a broken configuration. Asking for the
  // rule's name keeps these from passing as a refusal.
  if (status !== 0) expect(stderr).toContain("noRestrictedImports");
  return status !== 0;
}

test.each([
  ["foundation", "@/kit/thing"],
  ["kit", "@/database/thing"],
  ["services", "@/chat"],
  ["messaging", "@/chat"],
  ["chat", "@/inbox"],
  ["media", "@/messaging"],
  ["chat", "@/messaging/inside/thing"],
  ["foundation", "../frame/thing"],
  ["frame", "@/shell/thing"],
])("the linter refuses that %s imports %s", (room, target) => {
  expect(isRefused(room, target)).toBe(true);
});

test.each([
  ["kit", "@/foundation/thing"],
  ["chat", "@/messaging"],
  ["inbox", "@/chat"],
])("the linter lets %s import %s", (room, target) => {
  expect(isRefused(room, target)).toBe(false);
});
