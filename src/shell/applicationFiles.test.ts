/*
 * Compares pairs of addresses under the path rules of a given system, which is passed in so that
 * both sets of rules run on any machine.
 */
import { expect, test } from "vitest";
import { namesSameFile } from "./applicationFiles";

// An `https:` address has no file path: the conversion throws, which counts as a different file.
test.each([
  ["file:///C:/App/index.html?id=1#top", "file:///c:/App/index.html", "win32", true],
  ["file:///C:/MINA~1/[a]/index.html", "file:///C:/MINA%7E1/%5Ba%5D/index.html", "win32", true],
  ["file:///D:/App/index.html", "file:///C:/App/index.html", "win32", false],
  ["file://stranger/C:/App/index.html", "file:///C:/App/index.html", "win32", false],
  ["file:///App/index.html", "file:///app/index.html", "linux", false],
  ["https://example.com/app/index.html", "file:///app/index.html", "linux", false],
  ["", "file:///app/index.html", "linux", false],
] as const)("%j and %j are one file on %s: %s", (address, other, system, isSame) => {
  expect(namesSameFile(address, other, system)).toBe(isSame);
});
