/*
 * Renders `MyTabView` in the light theme and checks, for mouse and keys, which tab ends up
 * selected and what the owner is told. The table tries one press per set of options, and the test
 * after it shows how a local selection and `filterTag` take turns.
 */
import { render, screen } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { MyTabView } from "./MyTabView";

const wrapper = ({ children }: { children: ReactNode }) => <ThemeProvider theme={lightTheme}>{children}</ThemeProvider>;
/**
 * The types are 0, 1 and 2, so the first tab has a falsy type that must still count as a
 * selection.
 */
const TAGS = ["Pictures", "Files", "Links"].map((name, type) => ({ type, name }));
const selected = () => screen.queryByRole("tab", { selected: true })?.textContent;

test.each([
  [{}, "Pictures", [[0]], "Pictures"],
  [{ filterTag: 0 }, "Pictures", [], "Pictures"],
  [{ filterTag: 0, distinctTab: false }, "Pictures", [[0]], "Pictures"],
  [{ filterTag: 0 }, "Links", [[2]], "Links"],
  [{ filterTag: 0, onTabPress() {} }, "Links", [], "Pictures"],
  [{ filterTag: 9, disabled: true }, "Links", [], undefined],
])("with %o a press on %s reports %j and leaves %s selected", async (options, name, reports, shown) => {
  const report = vi.fn();
  render(<MyTabView filterTags={TAGS} onTabSelected={report} {...options} />, { wrapper });
  await userEvent.click(screen.getByRole("tab", { name }));
  expect([report.mock.calls, selected()]).toEqual([reports, shown]);
});

test("the keys select a tab, and a change by the owner wins over them", async () => {
  const { rerender } = render(<MyTabView filterTags={TAGS} filterTag={1} />, { wrapper });
  // Files is the one tab in the tab order, the arrow moves on to Links, and Enter clicks it.
  await userEvent.keyboard("{Tab}{ArrowRight}{Enter}");
  // The same `filterTag` again is no change, so Links stays selected.
  rerender(<MyTabView filterTags={TAGS} filterTag={1} />);
  expect(selected()).toBe("Links");
  rerender(<MyTabView filterTags={TAGS} filterTag={0} />);
  expect(selected()).toBe("Pictures");
});
