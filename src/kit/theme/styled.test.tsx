/*
 * Renders styled components and reads back the button's inline style, to check which source wins
 * when several set the same property. The last test checks how a business's colours are merged
 * into a theme, by filling the shared businessThemePort that the hook reads. The wrapper supplies
 * darkTheme, so the expected colours are those of that theme.
 */
import { render, renderHook, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { expect, test } from "vitest";
import { styled } from "./styled";
import { ThemeProvider } from "./ThemeProvider";
import { darkTheme } from "./themes";
import { type BusinessTheme, businessThemePort, useBusinessTheme } from "./useBusinessTheme";

const wrapper = ({ children }: { children: ReactNode }) => <ThemeProvider theme={darkTheme}>{children}</ThemeProvider>;

test("the caller's style wins over the own, an outer component over an inner, forced properties over all", () => {
  const Inner = styled.button<{ $wide: boolean }>(({ theme, $wide }) => [
    { color: theme.color.primary, width: 1, height: 1, top: 1 },
    $wide && { width: 2 },
  ]);
  // Outer hands its merged style to Inner as any caller would: its height 3 beats Inner's 1, and
  // the test's top 4 beats Outer's 3.
  const Outer = styled(Inner, { height: 3, top: 3 }, { attrs: { title: "forced" } });
  render(<Outer $wide title="given" style={{ top: 4 }} />, { wrapper });

  const button = screen.getByRole("button");
  expect(button.style).toMatchObject({ color: "rgb(250, 210, 0)", width: "2px", height: "3px", top: "4px" });
  // "$wide" passes through Outer, whose element is a component, and is dropped at the DOM button.
  expect(button.getAttributeNames().sort()).toEqual(["style", "title", "type"]);
  expect(button.title).toBe("forced");
});

test("the root's styles lie under all others, the debug style over them, and a fixed child replaces the caller's", () => {
  // Inner applies its debug style last, so left 4 beats the 3 that comes from Outer.
  const Inner = styled.button({ top: 2 }, { children: "Fixed", useDebugStyles: { left: 4 } });
  const Outer = styled(Inner, { left: 3 });
  render(
    <ThemeProvider theme={darkTheme} root={{ styles: { width: 1, top: 1, left: 1 } }}>
      <Outer>Given</Outer>
    </ThemeProvider>,
  );
  expect(screen.getByRole("button", { name: "Fixed" }).style).toMatchObject({ width: "1px", top: "2px", left: "4px" });
});

test("a business changes the colours that it names and cannot break the others", () => {
  // A string in place of the text group and a null colour are both refused, so the base values
  // stay.
  const own = { color: { primary: "#123456", text: "red", accents: { primary: null } } } as unknown as BusinessTheme;
  businessThemePort.fill({ useOwnTheme: (id) => (id === "shop" ? own : undefined) });

  expect(renderHook(() => useBusinessTheme("shop"), { wrapper }).result.current).toEqual({
    color: { ...darkTheme.color, primary: "#123456" },
  });
  // Without an id the port returns undefined, and the merge hands back the base object itself.
  expect(renderHook(() => useBusinessTheme(), { wrapper }).result.current).toBe(darkTheme);
});
