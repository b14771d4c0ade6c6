import type { WebContents } from "electron";
import { expect, test, vi } from "vitest";
import { guardPage } from "./guardPage";

const { openExternal } = vi.hoisted(() => ({ openExternal: vi.fn(async (_address: string) => undefined) }));
vi.mock("electron", () => ({ shell: { openExternal } }));

test.each([
  ["openExternal", { externalURL: "smb://example.com/share/run.exe" }, false, []],
  ["openExternal", { externalURL: "mailto:mina@example.com" }, false, ["mailto:mina@example.com"]],
  ["fullscreen", {}, true, []],
])("a frame's request for %s with %o is granted: %s, and opens %j", (permission, details, isGranted, opened) => {
  openExternal.mockClear();
  const setPermissionRequestHandler = vi.fn();
  const contents = { on: vi.fn(), setWindowOpenHandler: vi.fn(), session: { setPermissionRequestHandler } };
  guardPage(contents as unknown as WebContents);

  const grant = vi.fn();
  setPermissionRequestHandler.mock.lastCall?.[0](contents, permission, grant, details);
  expect(grant.mock.calls).toEqual([[isGranted]]);
  expect(openExternal.mock.calls.flat()).toEqual(opened);
});
