/*
 * Assigns to each PIN screen type the text keys for its modal title, the lines around the field
 * and the button, and says whether a link for a forgotten PIN is shown. As the table is a `Record`
 * over all types, a new type does not compile until it has an entry here.
 */
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import type { TextKey } from "@/locales/translator";

interface PinCodeKind {
  title: TextKey;
  textAbove?: TextKey;
  /** "OK" by default. */
  confirmTitle?: TextKey;
  /**
   * Set where an existing PIN is needed to go on, in payment and validation. `TYPE_CHANGE` asks
   * for the existing PIN too, but has no link.
   */
  hasForgotLink?: boolean;
  textBelow?: TextKey;
}

/**
 * Shared by the two types that follow a forgotten PIN, which differ only in their title.
 */
const AFTER_FORGETTING = {
  textAbove: "title_client_pin_code_setup_forget_description",
  textBelow: "title_client_pin_code_setup_detail_description",
} as const;

/** The texts of the screen and its modal for each type. */
export const PIN_CODE_KINDS: Record<PinCodeScreenType, PinCodeKind> = {
  [PinCodeScreenType.TYPE_SETUP]: {
    title: "title_client_pin_code_setup",
    textAbove: "title_client_pin_code_setup_description",
    textBelow: "title_client_pin_code_setup_detail_description",
  },
  [PinCodeScreenType.TYPE_PAYMENT]: {
    title: "title_client_pin_code_setup_payment",
    textAbove: "title_client_pin_code_setup_payment_description",
    hasForgotLink: true,
  },
  [PinCodeScreenType.TYPE_FORGET]: { title: "title_client_pin_code_forget", ...AFTER_FORGETTING },
  [PinCodeScreenType.TYPE_FORGET_FOR_PAYMENT]: { title: "title_client_pin_code_setup_forget", ...AFTER_FORGETTING },
  [PinCodeScreenType.TYPE_CHANGE]: {
    title: "title_client_pin_code_setup_change",
    textAbove: "title_client_pin_code_setup_change_description",
    confirmTitle: "btn_client_pin_code_setup_continue",
  },
  [PinCodeScreenType.TYPE_CHANGE_NEW]: {
    title: "title_client_pin_code_setup_change",
    textAbove: "title_client_pin_code_setup_change_new_description",
  },
  [PinCodeScreenType.TYPE_VALIDATE]: { title: "title_client_pin_code_setup_validate", hasForgotLink: true },
};
