export { business } from "./feature";
export { getReportReasons, getReportTitle, OTHER_REPORT_REASON, ReportType } from "./reports/reportKinds";
export { DeepLinkType, parseQueryString } from "./vocabulary/links";
export { UPDATE_APP_VERSION } from "./vocabulary/orderEvents";
export { SHIPPING_NOTE_TEXT, ShippingNoteKind } from "./vocabulary/shippingNotes";
