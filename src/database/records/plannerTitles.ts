/*
 * Chooses the text shown for a planner item: its own words if it has some, else the translated
 * title of its type.
 */
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import type { Translate } from "@/locales/translator";
import { EventType, type PlannerItemPatch } from "./PlannerItem";

export const isTaskType = (eventType: string | null | undefined): boolean => eventType === EventType.TASK;

export const getPlannerTypeTitle = (eventType: string | null | undefined, t: Translate): string =>
  t(isTaskType(eventType) ? "title_cagendar_task" : "title_cagendar_event");

/**
 * The first field that is not blank wins, so a blank `name` gives way to `title`.
 */
export const getPlannerItemTitle = (item: Partial<PlannerItemPatch> | undefined, t: Translate): string =>
  [item?.name, item?.title, item?.content].find(isNotNullOrEmpty) ?? getPlannerTypeTitle(item?.event_type, t);
