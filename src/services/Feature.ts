import type { Reducer } from "@reduxjs/toolkit";
import type { ViewContribution } from "@/kit/ViewContribution";
import type { MainTabContribution } from "./MainTab";

/** What a feature adds to the app. Each has one, in its `feature.ts`; the frame puts them together. */
export interface Feature extends ViewContribution {
  /** Injected before the first action, so that none of them misses a sign-in. */
  slices?: { reducerPath: string; reducer: Reducer }[];
  /** Runs once per page before the first screen: fills the ports of lower rooms and starts request handlers. */
  install?(): void;
  /** Its entries in the left menu. */
  mainTabs?: MainTabContribution[];
  /** Runs once per session, when the main screen opens and before any tab's content is drawn. */
  start?(): void;
  /** Forgets what the feature holds of the user who signs out. */
  clear?(): void;
}
