import { spawnSync } from "node:child_process";
import { rmSync, writeFileSync } from "node:fs";
import { cpus } from "node:os";
import { join } from "node:path";
import { afterAll } from "vitest";

/** Only set when all tests run. */
const folder = process.env.QUILLET_CORES;

/** Returns whether no other test file has this core now. */
function claim(core: number): boolean {
  const mark = join(folder ?? "", `core-${core}`);
  try {
    writeFileSync(mark, "", { flag: "wx" });
  } catch {
    return false;
  }
  afterAll(() => rmSync(mark, { force: true }));
  return true;
}

/**
 * When all tests run, every core has a browser. Each then keeps to its own with all its processes, since waking one another
 * on other cores costs a tenth of the time. Where `taskset` is missing or refused, they spread as usual.
 */
if (folder && process.platform === "linux" && cpus().length <= 8) {
  const core = cpus().findIndex((_, index) => claim(index));
  if (core >= 0) spawnSync("taskset", ["--all-tasks", "--cpu-list", "--pid", String(core), String(process.pid)]);
}
