/*
 * Checks where presses on a note's marked parts lead and which pieces of a list row are shown. The
 * mocks for navigation, links and alerts write to one shared log, so a test sees both what was
 * opened and that nothing else was.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { RouteName } from "@/kit/navigation/RouteName";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { MyHighlightText } from "./MyHighlightText";
import { MyListRow } from "./MyListRow";

/**
 * Vitest moves `vi.mock` calls above the imports, so the log their factories use has to be hoisted
 * as well.
 */
const opened = vi.hoisted((): unknown[] => []);
vi.mock("@/kit/navigation/navigation", () => ({ navigate: (...route: unknown[]) => opened.push(route) }));
vi.mock("@/kit/links/openLink", () => ({ openLink: (address: string) => opened.push(address) }));
vi.mock("@/kit/dialogs/showAlert", () => ({ showFeatureDevelopingAlert: () => opened.push("alert") }));

const wrapper = ({ children }: { children: ReactNode }) => <ThemeProvider theme={lightTheme}>{children}</ThemeProvider>;
const url = "https://example.com/terms";

test.each([
  [`@[Terms](${url})`, [RouteName.WEBVIEW, { title: "Terms", url }]],
  ["@[Terms]()", "alert"],
  [`link[Terms](${url})`, url],
])("a press on %s in a note opens %j", (title, expected) => {
  render(<MyHighlightText title={title} />, { wrapper });
  fireEvent.click(screen.getByRole("link", { name: "Terms" }));
  // `splice(0)` hands over the entries and empties the log, so that the next case starts from
  // nothing.
  expect(opened.splice(0)).toEqual([expected]);
});

// `textContent` joins the pieces without a space: the title "Requests" and the badge "+99" read
// "Requests+99".
test.each([
  [{ badge: 150 }, "Requests+99"],
  [{ badge: 0, secondaryText: "See all" }, "Requests"],
  [{ secondaryText: "See all", hideSecondaryComponent: false }, "RequestsSee all"],
])("a list row with %o reads %s", (options, text) => {
  expect(render(<MyListRow primaryText="Requests" {...options} />, { wrapper }).container.textContent).toBe(text);
});
