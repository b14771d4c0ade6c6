import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { ActionSheetProperties } from "./MyActionSheet";

/** The action sheet for entries with texts as ids. It hands back the entries that it was given, so they keep their type. */
export const openActionSheet = <Id extends string>(sheet: ActionSheetProperties<Id>): void =>
  modalManager.open(ModalName.MY_ACTION_SHEET, sheet as ActionSheetProperties as ActionSheetProperties<number>);
