import { execFile } from "node:child_process";
import { join } from "node:path";
import { promisify } from "node:util";

/** Without Vite's lock, which allows only one build at a time: each of these builds has its own output folder. */
const COMMAND = ["node_modules/vite/bin/vite.js", "build", "--bypass-lock", "--logLevel", "error"];

/** Runs in its own process, because a build inside a test run would contain React's slow development version. */
export async function runBuild(options: string[], environment: Record<string, string> = {}): Promise<void> {
  await promisify(execFile)(process.execPath, [...COMMAND, ...options], {
    cwd: join(import.meta.dirname, "../.."),
    env: { ...process.env, NODE_ENV: "production", ...environment },
  });
}
