import { execFileSync } from "node:child_process";
import { expect, test } from "vitest";

test("a command that has imported TypeScript still builds for production", () => {
  const script = `
    const { importTypeScript } = await import("./project.mjs");
    await importTypeScript("local/host/findChromium.ts");
    console.log(process.env.NODE_ENV ?? "unset");`;
  const printed = execFileSync(process.execPath, ["--input-type=module", "--eval", script], {
    cwd: import.meta.dirname,
    env: { ...process.env, NODE_ENV: undefined },
    encoding: "utf8",
  });
  expect(printed.trim()).toBe("unset");
});
