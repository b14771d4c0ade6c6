/*
 * Marks files for two systems on whichever one runs the tests, since the platform is an argument
 * and the macOS program is mocked.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import { expect, test, vi } from "vitest";
import { markAsDownload } from "./markAsDownload";

/**
 * Has to call `done`, or the promisified call would never settle.
 */
const { execFile } = vi.hoisted(() => ({ execFile: vi.fn((_program, _options, done) => done(null)) }));
vi.mock("node:child_process", () => ({ execFile }));

test("Windows gets the internet zone, macOS the quarantine", async () => {
  const path = join(temporaryFolder(), "plan.docx");
  await markAsDownload(path, "win32");
  // Where the file system knows no streams, the colon is simply part of a file name, so this reads
  // back either way.
  expect(readFileSync(`${path}:Zone.Identifier`, "utf8")).toMatch(/^\[ZoneTransfer\]\r\nZoneId=3\r\n/);
  await markAsDownload(path, "darwin");
  expect(execFile.mock.calls.map(([, options]) => options)).toEqual([
    ["-w", "com.apple.quarantine", expect.stringMatching(/^0081;[0-9a-f]{8};Quillet;$/), path],
  ]);
});

test("a file system that keeps no mark does not fail the download", async () => {
  const logged = vi.spyOn(console, "error").mockReturnValue();
  // The folder "gone" does not exist, so the write rejects.
  await markAsDownload(join(temporaryFolder(), "gone", "plan.docx"), "win32");
  expect(logged).toHaveBeenCalledOnce();
});
