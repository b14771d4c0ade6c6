/*
 * Names the tabs of two menu groups in order, and finds the contribution that features make for a
 * wanted tab.
 */
import type { Feature } from "@/services/Feature";
import { MainTab, type MainTabContribution } from "@/services/MainTab";

export const UPPER_TABS = [MainTab.MEMBER, MainTab.CHAT, MainTab.OPEN_CHAT, MainTab.CAGENDAR];
export const LOWER_TABS = [MainTab.NOTIFICATION, MainTab.SETTINGS];

/**
 * The first match wins; a feature without `mainTabs` counts as having none.
 */
export const findTab = (features: readonly Feature[], wanted: MainTab): MainTabContribution | undefined =>
  features.flatMap(({ mainTabs = [] }) => mainTabs).find(({ tab }) => tab === wanted);
