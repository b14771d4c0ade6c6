/*
 * Supplies the theme and the store to a window, catches drawing errors beneath them, and keeps the
 * document's language in step with the translator's.
 */
import { type ReactNode, useLayoutEffect } from "react";
import { Provider } from "react-redux";
import { appStore } from "@/foundation/state/appStore";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { toLanguageTag } from "@/locales/toLanguageTag";
import { useTranslator } from "@/locales/translator";
import { ScreenBoundary } from "./failure/ScreenBoundary";

/** The React providers of both types of windows. */
export function Providers({ children }: { children: ReactNode }) {
  const { language } = useTranslator();
  // A layout effect, so that the language is set before the browser paints.
  useLayoutEffect(() => {
    document.documentElement.lang = toLanguageTag(language);
  }, [language]);

  // The boundary is innermost because its failure view needs the theme.
  return (
    <ThemeProvider theme={lightTheme}>
      <Provider store={appStore}>
        <ScreenBoundary>{children}</ScreenBoundary>
      </Provider>
    </ThemeProvider>
  );
}
