import type { Reducer } from "@reduxjs/toolkit";
import type { ViewContribution } from "@/kit/ViewContribution";
import type { MainTabContribution } from "./MainTab";
import type { Registration, SocketEventHandlers } from "./socket/socketEvents";

/** What a feature adds to the app. Each has one, in its `feature.ts`; the frame puts them together. */
export interface Feature extends ViewContribution {
  /** Injected before the first action, so that none of them misses a sign-in. */
  slices?: { reducerPath: string; reducer: Reducer }[];
  /** Runs once per page before the first screen: fills the ports of lower layers and starts request handlers. */
  install?(): void;
  /** Its entries in the left menu. */
  mainTabs?: MainTabContribution[];
  /** Runs once per session, when the main screen opens and before any tab's content is drawn. */
  start?(): void;
  /** Handlers of pushed events. Several features may handle the same one. */
  socketEvents?: SocketEventHandlers;
  /** Fetches what was pushed while the line was down. Runs after every successful "Register" of a signed-in user. */
  afterRegister?(registration: Registration): unknown;
  /** Forgets what the feature holds of the user. Runs at sign-out, and once more when the next session begins. */
  clear?(): void;
}
