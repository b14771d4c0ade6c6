import { create } from "zustand";
import { createJSONStorage, persist } from "zustand/middleware";
import { appStorage } from "@/foundation/storage/appStorage";
import { StorageKey } from "@/foundation/storage/StorageKey";
import type { PlannerPriorities } from "@/services/api/CalendarService";

interface CagendarState {
  /** Empty until the service has answered once. */
  priorities: PlannerPriorities;
}

const INITIAL_STATE: CagendarState = { priorities: {} };

/** What the planner keeps between runs besides its items. Only the main window changes it. */
export const useCagendarStore = create<CagendarState>()(
  persist(() => INITIAL_STATE, {
    name: StorageKey.PLANNER_STORE,
    storage: createJSONStorage(() => ({
      getItem: (key) => appStorage.getString(key) ?? null,
      setItem: (key, text) => appStorage.set(key, text),
      removeItem: (key) => appStorage.delete(key),
    })),
  }),
);

export const setPriorityList = (priorities: PlannerPriorities): void => void useCagendarStore.setState({ priorities });

export function resetCagendarStore(): void {
  useCagendarStore.setState(INITIAL_STATE, true);
  useCagendarStore.persist.clearStorage();
}
