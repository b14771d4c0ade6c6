import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { ActionSheetProperties } from "./MyActionSheet";

/** The action sheet for entries with texts as ids. The callbacks get the given entries, so their type is kept. */
export const openActionSheet = <Id extends string>(sheet: ActionSheetProperties<Id>): void =>
  modalManager.open(ModalName.MY_ACTION_SHEET, sheet as ActionSheetProperties as ActionSheetProperties<number>);
