import { create } from "zustand";
import { createJSONStorage, persist } from "zustand/middleware";
import { PRIORITIES_SHAPE, type PriorityLevel, STATUS_SHAPE, type TaskStatus } from "@/database/records/PlannerItem";
import { fit, type Shape } from "@/database/schema/Shape";
import { appStorage } from "@/foundation/storage/appStorage";
import { StorageKey } from "@/foundation/storage/StorageKey";
import type { CagendarSetting, PlannerPriorities } from "@/services/api/CalendarService";
import { AnswerOrder } from "@/services/requests/AnswerOrder";

interface CagendarState {
  /** The signed-in user's own statuses. Those of other people come with their items. */
  statuses: readonly TaskStatus[];
  cagendarSetting: CagendarSetting;
  /** A date, a "YYYY-MM-DD" text or, after a restart, an ISO text. Use `dateValue` to read it. */
  dateSelected: Date | string;
  updateAtByRange: Readonly<Record<string, string>>;
  /** Empty until the first fetch. */
  priorities: PlannerPriorities;
}

const INITIAL_STATE: CagendarState = {
  statuses: [],
  cagendarSetting: { holidays_of_countries: {}, id: "", is_show_holidays: false },
  dateSelected: new Date(),
  updateAtByRange: {},
  priorities: {},
};

const NO_LEVELS: readonly PriorityLevel[] = [];

/** Earlier versions of the app have saved what the service sent unchecked. */
const SAVED_SHAPE: Shape = { statuses: [STATUS_SHAPE], priorities: PRIORITIES_SHAPE };

/** Planner data other than items that survives a restart. Only the main window changes it. */
export const useCagendarStore = create<CagendarState>()(
  persist(() => INITIAL_STATE, {
    name: StorageKey.PLANNER_STORE,
    merge: (saved, initial) => Object.assign({}, initial, fit(saved, SAVED_SHAPE)),
    storage: createJSONStorage(() => ({
      getItem: (key) => appStorage.getString(key) ?? null,
      setItem: (key, text) => appStorage.set(key, text),
      removeItem: (key) => appStorage.delete(key),
    })),
  }),
);

export const selectStatuses = (state: CagendarState): readonly TaskStatus[] => state.statuses;

export const selectEventPriorities = ({ priorities }: CagendarState): readonly PriorityLevel[] =>
  Array.isArray(priorities.event_priorities) ? priorities.event_priorities : NO_LEVELS;

const change = (fields: Partial<CagendarState>): void => void useCagendarStore.setState(fields);

export const getStatuses = (): readonly TaskStatus[] => useCagendarStore.getState().statuses;

export const statusAnswers = new AnswerOrder();

/** For a fetched list. Use `updateStatuses` for the user's changes, which makes pending answers stale. */
export const storeFetchedStatuses = (statuses: readonly TaskStatus[]): void => change({ statuses });

export function updateStatuses(statuses: readonly TaskStatus[]): void {
  statusAnswers.noteChange();
  change({ statuses });
}

/** Inserts the status before the last two, and adjusts the position of the last one. */
export function addStatus(status: TaskStatus): void {
  const statuses = getStatuses().toSpliced(-2, 0, status);
  const position = (status.position ?? 0) + 1;
  updateStatuses(statuses.map((each, index) => (index === statuses.length - 1 ? { ...each, position } : each)));
}

/** Compares ids as texts, because the service sends the same id sometimes as a number. */
const hasSameId = (one: Pick<TaskStatus, "id">, other: Pick<TaskStatus, "id">) => String(one.id) === String(other.id);

export const updateStatus = (status: TaskStatus): void =>
  updateStatuses(getStatuses().map((each) => (hasSameId(each, status) ? status : each)));

export const deleteStatus = (status: Pick<TaskStatus, "id">): void =>
  updateStatuses(getStatuses().filter((each) => !hasSameId(each, status)));

export const insertCagendarSetting = (cagendarSetting: CagendarSetting): void => change({ cagendarSetting });

export const setDateSelected = (dateSelected: Date | string): void => change({ dateSelected });

export const setUpdateAtByRange = (from: string, to: string, value: string): void =>
  change({ updateAtByRange: { ...useCagendarStore.getState().updateAtByRange, [`${from}_${to}`]: value } });

export const setPriorityList = (priorities: PlannerPriorities): void => change({ priorities });

export function resetCagendarStore(): void {
  useCagendarStore.setState(INITIAL_STATE, true);
  useCagendarStore.persist.clearStorage();
}
