import type { AppEventPayloads } from "./AppEvent";
import { EventEmitter } from "./EventEmitter";

/** One per window. It keeps no history: a notice that nobody hears is lost. */
export const eventBus = new EventEmitter<AppEventPayloads>();
