import type { AppEventPayloads } from "./AppEvent";
import { EventEmitter } from "./EventEmitter";

/** Each window has its own. Notices are not stored: without a listener, they are lost. */
export const eventBus = new EventEmitter<AppEventPayloads>();
