/*
 * Checks the mutex between real processes, because it rests on a socket that the system closes
 * with its owner. Three competitors queue in turn: the first releases the mutex on input, the
 * second is killed while holding it, and each time the next one must get it.
 */
import { spawn } from "node:child_process";
import { join } from "node:path";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import { expect, onTestFinished, test } from "vitest";

/** A process that releases the mutex when it gets any input, and keeps running. */
function compete(socketPath: string) {
  const script = `
    const { takeTurn } = await import("./takeTurn.mjs");
    process.stdin.on("data", await takeTurn(${JSON.stringify(socketPath)}));
    console.log("mine");`;
  // The working directory lets the relative import in the evaluated script find takeTurn.mjs.
  const child = spawn(process.execPath, ["--input-type=module", "--eval", script], { cwd: import.meta.dirname });
  onTestFinished(() => void child.kill());
  let said = "";
  child.stdout.on("data", (chunk) => {
    said += chunk;
  });
  return { child, said: () => said };
}

test.skipIf(process.platform === "win32")("a start waits until the one before it is ready, or is killed", async () => {
  const socketPath = join(temporaryFolder(), "turn");
  const first = compete(socketPath);
  await expect.poll(first.said).toBe("mine\n");

  const second = compete(socketPath);
  // The anchored pattern allows the waiting line alone, so a "mine" that came too early would fail
  // here.
  await expect.poll(second.said).toMatch(/^Waiting.*\n$/);
  first.child.stdin.write("ready");
  await expect.poll(second.said).toContain("mine");

  const third = compete(socketPath);
  await expect.poll(third.said).toMatch(/^Waiting.*\n$/);
  // SIGKILL leaves no time for exit handlers, so the socket file stays and the waiting process has
  // to cope with it.
  second.child.kill("SIGKILL");
  await expect.poll(third.said).toContain("mine");
});
