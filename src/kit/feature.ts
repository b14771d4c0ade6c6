/*
 * Gathers the screens and modals that the kit contributes to the app, keyed by route name and
 * modal name, together with one step to run at installation. Most components are wrapped in
 * `onDemand` with a dynamic import, so their code is requested when the import function is called
 * and not when this module loads.
 */
import { MyAlertDialog } from "./dialogs/MyAlertDialog";
import { installScrollBar } from "./layout/scrollBar";
import { ModalName } from "./modals/ModalName";
import { RouteName } from "./navigation/RouteName";
import { onDemand } from "./onDemand";
import type { ViewContribution } from "./ViewContribution";

/**
 * `install` only refers to `installScrollBar`; importing this module does not run it. `satisfies`
 * checks the object against the contribution type but keeps its exact shape, so `kit.install` can
 * be called without a test for undefined.
 */
export const kit = {
  screens: {
    [RouteName.CHOOSE_COUNTRY]: onDemand(() => import("./country/ChooseCountryScreen"), "ChooseCountryScreen"),
    [RouteName.WEBVIEW]: onDemand(() => import("./web/WebviewScreen"), "WebviewScreen"),
  },
  modals: {
    // Not loaded on demand: an alert must appear before a navigation that follows it, and also when loading code fails.
    [ModalName.ALERT]: MyAlertDialog,
    [ModalName.MY_ACTION_SHEET]: onDemand(() => import("./dialogs/MyActionSheet"), "MyActionSheet"),
    [ModalName.MY_MENU_MODAL]: onDemand(() => import("./dialogs/MyMenuModal"), "MyMenuModal"),
    [ModalName.MY_INPUT_MODAL]: onDemand(() => import("./dialogs/MyInputModal"), "MyInputModal"),
    [ModalName.MY_DOUBLE_INPUT_MODAL]: onDemand(() => import("./dialogs/MyDoubleInputModal"), "MyDoubleInputModal"),
    [ModalName.WHEEL_PICKER]: onDemand(() => import("./dialogs/WheelPickerModal"), "WheelPickerModal"),
    [ModalName.PRIMARY_POPUP]: onDemand(() => import("./dialogs/PrimaryPopup"), "PrimaryPopup"),
    [ModalName.MY_CUSTOM_SUCCESS]: onDemand(() => import("./dialogs/MyCustomSuccessModal"), "MyCustomSuccessModal"),
    [ModalName.CHOOSE_COUNTRY_MODAL]: onDemand(() => import("./country/ChooseCountryModal"), "ChooseCountryModal"),
    [ModalName.CHOOSE_TIME_ZONE_COUNTRY_MODAL]: onDemand(
      () => import("./country/ChooseTimeZoneCountryModal"),
      "ChooseTimeZoneCountryModal",
    ),
  },
  install: installScrollBar,
} satisfies ViewContribution & { install(): void };
