/** The place where the courier leaves a delivery. */
export enum ShippingNoteKind {
  DELIVER = "DELIVER",
  PICK_UP = "PICK_UP",
  SECURITY_ROOM = "SECURITY_ROOM",
  MAIL_BOX = "MAIL_BOX",
  OTHER = "OTHER",
}

/** The text keys, in the order of the choices. */
export const SHIPPING_NOTE_TEXT = {
  [ShippingNoteKind.DELIVER]: "title_shipping_note_deliver",
  [ShippingNoteKind.PICK_UP]: "title_shipping_note_pick_up",
  [ShippingNoteKind.SECURITY_ROOM]: "title_shipping_note_security",
  [ShippingNoteKind.MAIL_BOX]: "title_shipping_note_mailbox",
  [ShippingNoteKind.OTHER]: "title_shipping_note_other",
} as const;
