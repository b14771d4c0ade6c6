import { type CSSProperties, memo, useEffect, useRef, useState } from "react";
import { parseWebAddress } from "@/formats/mediaAddresses";
import { ErrorView } from "@/kit/empty/ErrorView";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { CenterView, FillView } from "@/kit/layout/views";
import { getBaseLanguage } from "@/locales/languages";
import { useTranslator } from "@/locales/translator";
import { Frame } from "./Frame";
import textFrameAddress from "./textFrame.html?url&no-inline";

/** Never with allow-same-origin: the text's scripts would reach the bridge and the stored tokens. */
const TEXT_SANDBOX = "allow-scripts allow-popups";

type WebSource = { html: string } | { uri: string };

interface MyWebViewProperties {
  /** A web address, to which the interface language is added, or an HTML text. */
  url?: string;
  /** Shown instead of `url`, without any change. */
  source?: WebSource;
  onMessageData?(data: unknown): void;
  onLoadEnd?(): void;
  style?: CSSProperties;
}

function sourceOf(url: string, createdAt: number): WebSource {
  const address = parseWebAddress(url);
  if (!address) return { html: url };
  address.search += `${address.search ? "&" : ""}lang=${getBaseLanguage()}&t=${createdAt}`;
  return { uri: address.href };
}

function Page({ source, onMessageData, onLoadEnd }: MyWebViewProperties & { source: WebSource }) {
  const { t } = useTranslator();
  const frame = useRef<HTMLIFrameElement>(null);
  const [stage, setStage] = useState<"loading" | "shown" | "failed">("loading");
  const isText = "html" in source;
  const address = isText ? undefined : parseWebAddress(source.uri)?.href;
  const hasFailed = stage === "failed";

  useEffect(() => {
    const receive = (event: MessageEvent<unknown>) => {
      if (event.source && event.source === frame.current?.contentWindow) onMessageData?.(event.data);
    };
    addEventListener("message", receive);
    return () => removeEventListener("message", receive);
  }, [onMessageData]);

  // An iframe also fires "load" for the browser's error page, so a separate request checks the address.
  useEffect(() => {
    if (!address || hasFailed) return;
    const attempt = new AbortController();
    fetch(address, { method: "HEAD", mode: "no-cors", cache: "no-store", signal: attempt.signal }).catch(() => {
      if (!attempt.signal.aborted) setStage("failed");
    });
    return () => attempt.abort();
  }, [address, hasFailed]);

  function finishLoading() {
    // Later "load" events come from the text itself and from pages that its links open.
    if (stage !== "loading") return;
    if (isText) frame.current?.contentWindow?.postMessage(source.html, "*");
    setStage("shown");
    onLoadEnd?.();
  }

  if (hasFailed) return <ErrorView message={t("error_webview_loading_page")} onRetry={() => setStage("loading")} />;
  return (
    <>
      <Frame
        ref={frame}
        title={t("title_webview_page")}
        sandbox={isText ? TEXT_SANDBOX : undefined}
        src={isText ? textFrameAddress : address}
        onLoad={finishLoading}
      />
      {stage === "loading" && (
        <CenterView style={{ position: "absolute", inset: 0 }}>
          <LoadingSpinner size={24} />
        </CenterView>
      )}
    </>
  );
}

/** Fills its parent. The page is loaded anew only when its address or text changes. */
export const MyWebView = memo(function MyWebView({ url = "", source, style, ...handlers }: MyWebViewProperties) {
  const [createdAt] = useState(Date.now);
  const shown = source ?? sourceOf(url, createdAt);
  return (
    <FillView style={{ position: "relative", width: "100%", height: "100%", ...style }}>
      <Page key={JSON.stringify(shown)} source={shown} {...handlers} />
    </FillView>
  );
});
