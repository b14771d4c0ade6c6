/*
 * Loads the real entry with a start record that is held back, and checks that the splash stands in
 * until the record arrives and the app is rendered.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import type { StartRecord } from "@/bridge/records";

/**
 * `vi.mock` is moved above the imports, so the function it uses must be hoisted as well.
 */
const { renderApp } = vi.hoisted(() => ({ renderApp: vi.fn(async () => undefined) }));
vi.mock("./renderApp", () => ({ renderApp }));
vi.mock("@/database/session/openDatabase", () => ({ openDatabase: async () => ({}) }));

test("the splash covers the window while the system asks for the key ring's password", async () => {
  let answer: (record: StartRecord) => void = () => undefined;
  const record = new Promise<StartRecord>((resolve) => {
    answer = resolve;
  });
  vi.stubGlobal("desktopBridge", { getStartRecord: () => record });
  document.body.innerHTML = '<div id="root"></div>';
  await import("./main");
  // `findByRole` keeps looking for a second by default, which outlasts the splash's delay of 300
  // milliseconds.
  await screen.findByRole("img", { name: "Quillet" });
  expect(renderApp).not.toHaveBeenCalled();

  answer({ sessionKey: "00".repeat(32), spareKeys: [], version: "1.0.0" });
  await waitFor(() => expect(screen.queryByRole("img")).toBeNull());
  expect(renderApp).toHaveBeenCalledOnce();
});
