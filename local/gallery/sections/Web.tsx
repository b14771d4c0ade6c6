/*
 * Exercises the web view with inline HTML, with an address that fails to load, and inside the full
 * screen component. A message posted by the inline page travels through onMessageData into state
 * and is printed under the view.
 */
import { Specimen } from "@local/gallery/Specimen";
import { useState } from "react";
import { RouteName } from "@/kit/navigation/RouteName";
import { TextSm } from "@/kit/text/variants";
import { MyWebView } from "@/kit/web/MyWebView";
import { WebviewScreen } from "@/kit/web/WebviewScreen";

const NEWS = `<body style="font-family: sans-serif">
  <h3>What is new</h3><ul><li>Chats open faster.</li><li>새로운 기능</li></ul>
  <button onclick="parent.postMessage('Hello from the text', '*')">Send a message</button>`;
/** Browsers refuse this port without asking anyone. */
const UNREACHABLE = "http://127.0.0.1:1/";
const BOX = { height: 440 };

export function Web() {
  // Typed unknown because a page can post any value; String() makes it printable.
  const [message, setMessage] = useState<unknown>("No message yet");
  const params = {
    title: "An attachment that is no web address",
    url: "javascript:alert(1)//http://x",
    isShowDownload: true,
  };
  return (
    <>
      <Specimen title="HTML text" style={BOX}>
        <MyWebView source={{ html: NEWS }} onMessageData={setMessage} />
        <TextSm role="status">{String(message)}</TextSm>
      </Specimen>
      <Specimen title="A page that cannot be loaded" style={BOX}>
        <MyWebView url={UNREACHABLE} />
      </Specimen>
      <Specimen title="Screen" style={{ ...BOX, padding: 0 }}>
        <WebviewScreen route={{ key: "web", name: RouteName.WEBVIEW, params }} />
      </Specimen>
    </>
  );
}
