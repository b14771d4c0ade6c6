import type { ViewContribution } from "./ViewContribution";

export const kit: ViewContribution = {
  screens: {},
  modals: {},
};
