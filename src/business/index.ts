export { business } from "./feature";
export { DeepLinkType, parseQueryString } from "./vocabulary/links";
export { UPDATE_APP_VERSION } from "./vocabulary/orderEvents";
export { SHIPPING_NOTE_TEXT, ShippingNoteKind } from "./vocabulary/shippingNotes";
