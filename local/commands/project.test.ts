/*
 * Starts `project.mjs` and the commands in Node processes of their own, so that the environment,
 * exit code and output can be checked from outside.
 */
import { execFileSync, spawnSync } from "node:child_process";
import { expect, test } from "vitest";

test("a command that has imported TypeScript still builds for production", () => {
  const script = `
    const { importTypeScript } = await import("./project.mjs");
    await importTypeScript("local/host/findChromium.ts");
    console.log(process.env.NODE_ENV ?? "unset");`;
  // Vitest sets NODE_ENV itself, so it is taken out here: `importTypeScript` removes the variable
  // only if it was unset before the import.
  const printed = execFileSync(process.execPath, ["--input-type=module", "--eval", script], {
    cwd: import.meta.dirname,
    env: { ...process.env, NODE_ENV: undefined },
    encoding: "utf8",
  });
  expect(printed.trim()).toBe("unset");
});

test.each([
  ["start.mjs", "--profle"],
  ["start.mjs", "--profile"],
  ["start.mjs", "anna"],
  ["start.mjs", "--delay=soon"],
  ["test.mjs", "--wrong"],
  ["test.mjs", "--delay"],
  ["fix.mjs", "--wrong"],
  ["bench.mjs", "wrong"],
  ["gallery.mjs", "--wrong"],
])("%s answers %s with one line of usage", (command, option) => {
  const options = { cwd: import.meta.dirname, encoding: "utf8", timeout: 50_000 } as const;
  const { status, stderr } = spawnSync(process.execPath, [`../${command}`, option], options);
  // The pattern spans the whole error output, so a second line, such as a stack trace, fails the
  // test. So does a timeout, which leaves the status null.
  expect([status, stderr]).toEqual([1, expect.stringMatching(/^Usage: npm .*\n$/)]);
});

test("start.mjs tells its options when it is asked", () => {
  // Throws on any exit code but 0, so asking for help must also count as success.
  const printed = execFileSync(process.execPath, ["../start.mjs", "--help"], { cwd: import.meta.dirname });
  expect(String(printed)).toMatch(/^Usage: npm start .*\n$/);
});
