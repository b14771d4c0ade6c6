import { type CSSProperties, createContext, type ReactNode, useContext, useMemo, useState } from "react";
import type { Theme } from "./themes";

interface ThemeSettings {
  theme: Theme;
  /** `styles` are defaults for every styled component. */
  root?: { styles?: CSSProperties };
  /** For components that read it from the context. The outline itself is an option of `styled`. */
  useDebugStyles?: boolean;
}

interface ThemeContextValue extends ThemeSettings {
  setTheme(theme: Theme): void;
}

export const ThemeContext = createContext<ThemeContextValue | undefined>(undefined);

/** `theme` is the initial theme; only `setTheme` changes it afterwards. */
export function ThemeProvider({
  theme: first,
  root,
  useDebugStyles = false,
  children,
}: ThemeSettings & { children: ReactNode }) {
  const [theme, setTheme] = useState(first);
  const value = useMemo(() => ({ theme, setTheme, root, useDebugStyles }), [theme, root, useDebugStyles]);
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useTheme(): Theme {
  const context = useContext(ThemeContext);
  if (!context) throw new Error("missing theme context, wrap your app in a ThemeProvider");
  return context.theme;
}
