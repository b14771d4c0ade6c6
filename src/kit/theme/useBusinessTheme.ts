import { useMemo } from "react";
import { createPort } from "@/foundation/createPort";
import { useTheme } from "./ThemeProvider";
import type { Theme } from "./themes";

type Sparse<Value> = Value extends string | unknown[] ? Value : { [Key in keyof Value]?: Sparse<Value[Key]> };

/** The colours that a business has chosen for itself. */
export type BusinessTheme = Sparse<Theme>;

export const businessThemePort = createPort<{ useOwnTheme(businessId: string): BusinessTheme | undefined }>({
  useOwnTheme: () => undefined,
});

const isGroup = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** `own` comes from the service: it may replace colours, but never the structure that screens rely on. */
function mergeTheme(base: unknown, own: unknown): unknown {
  if (!isGroup(base)) return own && typeof own === typeof base ? own : base;
  if (!isGroup(own)) return base;
  return Object.fromEntries(Object.entries(base).map(([key, value]) => [key, mergeTheme(value, own[key])]));
}

export function useBusinessTheme(businessId?: string): Theme {
  const theme = useTheme();
  const own = businessThemePort.current.useOwnTheme(businessId ?? "");
  return useMemo(() => mergeTheme(theme, own) as Theme, [theme, own]);
}
