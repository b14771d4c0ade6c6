import { execFile } from "node:child_process";
import { join } from "node:path";
import { promisify } from "node:util";

/** Vite allows one build of a project at a time. These write into folders of their own, and cannot disturb another. */
const COMMAND = ["node_modules/vite/bin/vite.js", "build", "--bypass-lock", "--logLevel", "error"];

/** In a process of its own: inside a test run the build would take React's slower development edition. */
export async function runBuild(options: string[], environment: Record<string, string> = {}): Promise<void> {
  await promisify(execFile)(process.execPath, [...COMMAND, ...options], {
    cwd: join(import.meta.dirname, "../.."),
    env: { ...process.env, NODE_ENV: "production", ...environment },
  });
}
