import { createRoot } from "react-dom/client";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { SplashPicture } from "./SplashPicture";

/** Covers the window before the app itself can load, and returns the function that ends it. */
export function drawEarlySplash(): () => void {
  const layer = document.createElement("div");
  layer.style.cssText = "position: fixed; inset: 0; display: flex";
  document.body.append(layer);
  const root = createRoot(layer);
  root.render(
    <ThemeProvider theme={lightTheme}>
      <SplashPicture />
    </ThemeProvider>,
  );
  return () => {
    root.unmount();
    layer.remove();
  };
}
