import { useSyncExternalStore } from "react";
import { appStorage } from "./appStorage";

/** Follows the raw text under one key. */
export const useStoredString = (key: string): string | undefined =>
  useSyncExternalStore(appStorage.addListener, () => appStorage.getString(key));
