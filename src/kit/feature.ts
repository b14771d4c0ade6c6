import { MyAlertDialog } from "./dialogs/MyAlertDialog";
import { ModalName } from "./modals/ModalName";
import type { ViewContribution } from "./ViewContribution";

export const kit: ViewContribution = {
  screens: {},
  modals: {
    // Not on demand: it must be there before the navigation that follows it, and when loading fails.
    [ModalName.ALERT]: MyAlertDialog,
  },
};
