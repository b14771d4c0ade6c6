import { createContext, type ReactNode, useContext, useMemo, useState } from "react";
import type { Theme } from "./themes";

interface ThemeContextValue {
  theme: Theme;
  setTheme(theme: Theme): void;
}

export const ThemeContext = createContext<ThemeContextValue | undefined>(undefined);

/** `theme` is the theme to begin with; only `setTheme` changes it afterwards. */
export function ThemeProvider({ theme: first, children }: { theme: Theme; children: ReactNode }) {
  const [theme, setTheme] = useState(first);
  const value = useMemo(() => ({ theme, setTheme }), [theme]);
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useTheme(): Theme {
  const context = useContext(ThemeContext);
  if (!context) throw new Error("missing theme context, wrap your app in a ThemeProvider");
  return context.theme;
}
