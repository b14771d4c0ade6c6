/*
 * Replaces the theme in the surrounding context with one that has the business's colours merged
 * in.
 */
import { type ReactNode, useContext, useMemo } from "react";
import { ThemeContext } from "./ThemeProvider";
import { useBusinessTheme } from "./useBusinessTheme";

/** Gives everything inside the colours of the business. */
export function BusinessThemeProvider({ businessId, children }: { businessId?: string; children: ReactNode }) {
  const outer = useContext(ThemeContext);
  const theme = useBusinessTheme(businessId);
  // Keeps the outer setTheme and root; memoised so that consumers redraw only on a change.
  const themed = useMemo(() => outer && { ...outer, theme }, [outer, theme]);
  return <ThemeContext value={themed}>{children}</ThemeContext>;
}
