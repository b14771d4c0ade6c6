import type { CSSProperties, ReactNode } from "react";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

export interface MenuItem {
  name: string;
  icon?: ReactNode;
  nameStyle?: CSSProperties;
  /** Given for each item of a menu that is a choice. */
  isChosen?: boolean;
}

export interface MenuProperties<Item extends MenuItem = MenuItem> {
  /** Window coordinates. The menu moves as far as it must to stay inside the window. */
  left: number;
  top: number;
  /** The width of a button that begins at `left`: the menu then ends where the button does. */
  width?: number;
  datas: readonly Item[];
  onPress?(item: Item): void;
  footerComponent?: ReactNode;
  isShowBorder?: boolean;
  /** For a press that has left the keyboard in a text field: the browser then takes the menu for one opened by a key. */
  isPointed?: boolean;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MY_MENU_MODAL]: MenuProperties;
  }
}

/** `onPress` gets the item back with whatever fields the caller has put on it. */
export function openMenu<Item extends MenuItem>(menu: MenuProperties<Item>): void {
  modalManager.open(ModalName.MY_MENU_MODAL, menu);
}
