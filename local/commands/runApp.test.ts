/** Node takes the place of Electron: started with the app's folder, it runs the `index.js` in it. */
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { runApp } from "./runApp";

/**
 * Prints a fatal sandbox message and then kills itself, so the parent sees the signal SIGKILL and
 * no exit code. SIGKILL is not one of the signals that runApp takes for an interruption, so this
 * counts as a failed start.
 */
const SANDBOX_DEATH = `
  console.error("[1:1:FATAL:setuid_sandbox_host.cc:166] The SUID sandbox helper binary was found, but is not right.");
  process.kill(process.pid, "SIGKILL");`;

const noteOptions = (file: string) => `require("fs").writeFileSync("${file}", process.argv.slice(2).join(" "));`;

/**
 * Builds an app folder with two scripts that each note their options, so a test can tell from the
 * files which of them ran. The given script runs after Electron's note is written, so even an
 * Electron that dies at once has left its options behind.
 */
function prepare(electronScript: string) {
  const root = temporaryFolder();
  mkdirSync(join(root, "dist/host"), { recursive: true });
  writeFileSync(join(root, "dist/host/start.js"), noteOptions("stand-in"));
  writeFileSync(join(root, "index.js"), noteOptions("electron") + electronScript);
  const interruption = new AbortController();
  const launch = { root, options: ["--profile=anna"], serviceUrl: "http://service", signal: interruption.signal };
  return {
    run: (electron = process.execPath) => runApp(electron, launch),
    interrupt: () => interruption.abort(),
    optionsOf: (file: string) => (existsSync(join(root, file)) ? readFileSync(join(root, file), "utf8") : undefined),
  };
}

let said: string[];

beforeEach(() => {
  said = [];
  // Collects the lines instead of printing them, so a test can check both what was said and that
  // nothing was.
  vi.spyOn(console, "log").mockImplementation((line) => said.push(line));
  vi.stubEnv("CHROMIUM", process.execPath);
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
});

test.each([
  ["its sandbox is refused", SANDBOX_DEATH, /refuses its sandbox, so Chromium stands in.*chrome-sandbox/],
  [
    "a library is missing",
    'console.error("electron: error while loading shared libraries: libnss3.so: not found"); process.exit(127)',
    /the library libnss3.so is missing/,
  ],
  [
    "the main process throws",
    'console.error(new TypeError("The moon is full")); process.exit(1)',
    /it said "TypeError: The moon is full"/,
  ],
  ["it says nothing", "process.exit(3)", /ended with code 3/],
])("the stand-in takes over from Electron when %s", async (_case, script, sentence) => {
  const app = prepare(script);
  expect(await app.run()).toBe(0);
  expect(said).toEqual([expect.stringMatching(sentence)]);
  expect(app.optionsOf("stand-in")).toBe(". --profile=anna");
});

test("the stand-in takes over from a file that cannot be run", async () => {
  const app = prepare("");
  // Nothing exists at this path, so spawning emits an error instead of an exit, and runApp has to
  // turn that rejection into a failed start.
  await app.run(join(temporaryFolder(), "electron"));
  expect(app.optionsOf("stand-in")).toBeDefined();
});

test("nothing takes over from an Electron that the user has closed or interrupted", async () => {
  const closed = prepare("");
  expect(await closed.run()).toBe(0);

  // Exits with code 1 when told to stop, so neither the code nor a signal shows that the end was
  // wanted; only the aborted signal of the launch does. The interval keeps the process alive until
  // then.
  const interrupted = prepare('process.on("SIGTERM", () => process.exit(1)); setInterval(() => {}, 1000)');
  const ended = interrupted.run();
  // The note appears once the process runs, so the interruption hits a started app and not one
  // still being spawned.
  await expect.poll(() => interrupted.optionsOf("electron")).toBeDefined();
  interrupted.interrupt();
  await ended;
  expect([closed.optionsOf("stand-in"), interrupted.optionsOf("stand-in"), said]).toEqual([undefined, undefined, []]);
});

// Node has no getuid on Windows, so there these cases are left out.
test.runIf(process.getuid).each([
  [1000, "--profile=anna"],
  [0, "--no-sandbox --profile=anna"],
])("user %i gives Electron %s, also when it refuses", async (user, options) => {
  vi.spyOn(process as { getuid(): number }, "getuid").mockReturnValue(user);
  const app = prepare(SANDBOX_DEATH);
  await app.run();
  expect(app.optionsOf("electron")).toBe(options);
});

test.each([
  ["leads nowhere", "/no/such/browser"],
  ["is a folder", import.meta.dirname],
])("a CHROMIUM that %s is named, after what Electron lacked", async (_case, path) => {
  vi.stubEnv("CHROMIUM", path);
  // The message joins both reasons: "ended with code 3" from Electron, then ". ", then what is
  // wrong with CHROMIUM.
  await expect(prepare("process.exit(3)").run()).rejects.toThrow(`code 3. CHROMIUM is set to "${path}"`);
});
