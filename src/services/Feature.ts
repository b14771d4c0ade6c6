import type { Reducer } from "@reduxjs/toolkit";
import type { ViewContribution } from "@/kit/ViewContribution";
import type { MainTabContribution } from "./MainTab";
import type { Registration, SocketEventHandlers } from "./socket/socketEvents";

/** What a feature adds to the app. Each has one, in its `feature.ts`; the frame puts them together. */
export interface Feature extends ViewContribution {
  /** Added to the store before the first action, so that no slice misses a sign-in. */
  slices?: { reducerPath: string; reducer: Reducer }[];
  /** Runs once per page before the first screen: fills the ports of lower layers and starts request handlers. */
  install?(): void;
  /** The feature's entries in the left menu. */
  mainTabs?: MainTabContribution[];
  /** Runs once per session, when the main screen opens and before any tab's content is drawn. */
  start?(): void;
  /** Handlers of pushed events. Several features may handle the same one. */
  socketEvents?: SocketEventHandlers;
  /** Fetches what was pushed during a disconnection. Runs after every successful "Register" of a signed-in user. */
  afterRegister?(registration: Registration): unknown;
  /** Deletes the user's data from the feature's memory. Runs at sign-out, and again when the next session begins. */
  clear?(): void;
}
