import { EventEmitter } from "node:events";
import { isUnderTest, onCommand, report } from "./testChannel";

interface NotificationOptions {
  title: string;
  body: string;
  icon?: string;
}

/** Linux desktops take the text for markup. */
const readAsMarkup = (text: string): string =>
  text
    .replace(/<[^>]*>?/g, "")
    .replaceAll("&lt;", "<")
    .replaceAll("&amp;", "&");

const shownToTest: Notification[] = [];
onCommand("click-notification", ({ id }) => shownToTest[id]?.emit("click"));

/** Printed on the terminal, or reported to the test. */
export class Notification extends EventEmitter<{ click: []; failed: [event: object, reason: string] }> {
  readonly #options: NotificationOptions;

  constructor(options: NotificationOptions) {
    super();
    this.#options = options;
  }

  show(): void {
    const { title } = this.#options;
    const body = process.platform === "linux" ? readAsMarkup(this.#options.body) : this.#options.body;
    if (isUnderTest) {
      report({ kind: "notification", id: shownToTest.push(this) - 1, title, body });
      return;
    }
    console.log(`[notification] ${title}: ${body}`);
  }

  /** Only reported to a test: a line on the terminal cannot be removed. */
  close(): void {
    report({ kind: "closed-notification", id: shownToTest.indexOf(this) });
  }
}
