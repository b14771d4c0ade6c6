import { EventEmitter } from "node:events";
import { readAsMarkup } from "./readAsMarkup";

interface NotificationOptions {
  title: string;
  body: string;
  icon?: string;
}

/** Printed on the terminal. */
export class Notification extends EventEmitter<{ click: []; failed: [event: object, reason: string] }> {
  readonly title: string;
  readonly body: string;

  constructor({ title, body }: NotificationOptions) {
    super();
    this.title = title;
    this.body = body;
  }

  show(): void {
    const body = process.platform === "linux" ? readAsMarkup(this.body) : this.body;
    console.log(`[notification] ${this.title}: ${body}`);
  }

  /** A printed line cannot be removed. */
  close(): void {}
}
