/*
 * Checks the order of the tabs with folders given out of order: places 0 and 2 come first, then
 * 2025 before 2026, and the folder without `pinned` is dropped.
 */
import { expect, it } from "vitest";
import { buildFolderTabs } from "./buildFolderTabs";

it("orders pinned folders by their place and the others by age, behind the friend and open chat tabs", () => {
  const folders = [
    { id: "young", pinned: -1, created_at: "2026-02-01" },
    { id: "INDEX", pinned: 2 },
    { id: "old", pinned: -1, created_at: "2025-02-01" },
    { id: "without a place" },
    { id: "first", pinned: 0 },
  ];
  const types = buildFolderTabs(folders, true, true).map((tab) => tab.type);
  expect(types).toEqual(["FRIEND", "OPEN_CHAT", "first", "INDEX", "old", "young"]);
});
