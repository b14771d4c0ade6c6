/*
 * Renders the web screen and the HTML view under a light theme and inspects the iframe that comes
 * out. The first table guards which addresses may be loaded, the second what is added to a loaded
 * address, and the last two tests cover messages and redraws. The iframe is found by the title
 * "Web page", which the screen uses when its route brings no title.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { setStoredLanguage } from "@/foundation/storage/language";
import { RouteName } from "@/kit/navigation/RouteName";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { downloadPort } from "./downloadPort";
import { MyWebView } from "./MyWebView";
import { WebviewScreen } from "./WebviewScreen";

const wrapper = ({ children }: { children: ReactNode }) => <ThemeProvider theme={lightTheme}>{children}</ThemeProvider>;
const frame = () => screen.getByTitle<HTMLIFrameElement>("Web page");

afterEach(() => void vi.unstubAllGlobals());

test.each([
  ["https://example.com/a.pdf", true],
  ["HTTP://example.com/a.pdf", true],
  ["javascript:alert(1)//http://x", false],
  [" \tjavascript:alert('http://x')", false],
  ["data:text/html,http://x", false],
  ["file:///etc/passwd?http://x", false],
  ["ftp://example.com/a", false],
  ["/files/a.pdf", false],
  [undefined, false],
])("the screen frames %j and offers its download: %s", (url, isShown) => {
  const downloadWithShortName = vi.fn();
  downloadPort.fill({ downloadWithShortName });
  const route = { key: "web", name: RouteName.WEBVIEW, params: { url, isShowDownload: true } } as const;
  render(<WebviewScreen route={route} />, { wrapper });
  // A refused address has no download button, so there may be nothing to click.
  screen.queryByRole("button", { name: "Download" })?.click();
  expect(frame().hasAttribute("src")).toBe(isShown);
  expect(downloadWithShortName.mock.calls).toEqual(isShown ? [[url]] : []);
});

test.each([
  ["https://example.com/news", /^https:\/\/example.com\/news\?lang=vi&t=\d{13}$/],
  ["https://example.com/?a=1#top", /\/\?a=1&lang=vi&t=\d{13}#top$/],
])("%s is given the language", (url, expected) => {
  vi.stubGlobal("fetch", async () => ({}));
  // Only the base counts: "vi_dev" must arrive as "lang=vi".
  setStoredLanguage("vi_dev");
  render(<MyWebView url={url} />, { wrapper });
  expect(frame().src).toMatch(expected);
});

test("only messages of the own frame count", () => {
  const received: unknown[] = [];
  render(<MyWebView url="<p>News</p>" onMessageData={(data) => received.push(data)} />, { wrapper });
  for (const [data, source] of [
    ["own", frame().contentWindow],
    ["page", window],
    ["nobody", null],
  ] as const) {
    const event = new MessageEvent("message", { data });
    // An event's source is read-only, so an own property has to cover it.
    fireEvent(window, Object.defineProperty(event, "source", { value: source }));
  }
  expect(received).toEqual(["own"]);
});

test("a redraw keeps the page; another text gets a new frame", () => {
  const { rerender } = render(<MyWebView source={{ html: "one" }} />, { wrapper });
  const first = frame();
  // The object is new but its text is equal, which must not replace the iframe.
  rerender(<MyWebView source={{ html: "one" }} />);
  expect(frame()).toBe(first);
  rerender(<MyWebView source={{ html: "two" }} />);
  expect(frame()).not.toBe(first);
});
