import { spawnSync } from "node:child_process";
import { cpus } from "node:os";

/**
 * When all tests run, every core has a browser. Each then keeps to its own with all its processes, since waking one another
 * on other cores costs a tenth of the time. Where `taskset` is missing or refused, they spread as usual.
 */
if (process.env.QUILLET_ALL_TESTS && process.platform === "linux" && cpus().length <= 8) {
  const core = (Number(process.env.VITEST_POOL_ID) - 1) % cpus().length;
  spawnSync("taskset", ["--all-tasks", "--cpu-list", "--pid", String(core), String(process.pid)]);
}
