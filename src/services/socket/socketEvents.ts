/** Subscriptions to pushed events. They stay until they are removed, also over reconnections and sign-outs. */

import { createSignal } from "@/foundation/events/createSignal";
import { EventEmitter } from "@/foundation/events/EventEmitter";
import { logFailure } from "@/foundation/logFailure";
import type { SocketEventPayloads } from "./SocketEventPayloads";

/** May return a promise. It is not awaited, but its failure is logged. */
type Handler<Payload> = (payload: Payload) => unknown;

export type SocketEventHandlers = { [Name in keyof SocketEventPayloads]?: Handler<SocketEventPayloads[Name]> };

export interface Registration {
  /**
   * Whether this is the first registration since the start or sign-in. Before later ones, pushes may have been missed.
   */
  isFirst: boolean;
}

const pushedEvents = new EventEmitter<Record<string, unknown>>();
const registrations = createSignal<Registration>();

/** Catches errors, so that a failing handler does not prevent the others from getting the event. */
const guard =
  <Payload>(name: string, handler: Handler<Payload>) =>
  async (payload: Payload): Promise<void> => {
    try {
      await handler(payload);
    } catch (error) {
      logFailure("CheckSignal onSocket", error, name);
    }
  };

const subscribe = (name: string, handler: Handler<never>) =>
  pushedEvents.on(name, guard(name, handler as Handler<unknown>));

/** Returns the function that removes this one handler. */
export const onSocketEvent = <Name extends keyof SocketEventPayloads>(
  name: Name,
  handler: Handler<SocketEventPayloads[Name]>,
): (() => void) => subscribe(name, handler);

/** Adds handlers that are never removed. */
export function registerListener(handlers: SocketEventHandlers): void {
  for (const [name, handler] of Object.entries(handlers)) if (handler) subscribe(name, handler);
}

/** Called after every successful "Register" of a signed-in user. Returns the function that removes the listener. */
export const onRegistered = (listener: Handler<Registration>): (() => void) =>
  registrations.subscribe(guard("Register", listener));

export const dispatchSocketEvent = (name: string, payload: unknown): void => pushedEvents.emit(name, payload ?? {});

export const announceRegistration = (registration: Registration): void => registrations.next(registration);
