/** The modes, tabs and actions of the screens of a business. */

export enum ScreenMode {
  MANAGER = "MANAGER",
  SELECT = "SELECT",
}

export enum ViewEditMode {
  VIEW = "VIEW",
  EDIT = "EDIT",
}

export enum ItemAction {
  COPY = "COPY",
  EDIT = "EDIT",
  DELETE = "DELETE",
  SHARE = "SHARE",
}

export enum PeriodType {
  WEEK = "WEEK",
  MONTH = "MONTH",
  YEAR = "YEAR",
  OTHER = "OTHER",
}

export enum BusinessFlowSource {
  CREATE_BUSINESS = "CREATE_BUSINESS",
  OTHER = "OTHER",
}

export enum BusinessDetailTab {
  HOME = "HOME",
  MENU = "MENU",
  PRODUCT = "PRODUCT",
  FACILITY = "FACILITY",
  FESTIVAL = "FESTIVAL",
  REVIEW = "REVIEW",
  INFO = "INFO",
}

/**
 * Both texts also occur in BusinessDetailTab, but the two enum types are not interchangeable.
 */
export enum BusinessSectionKind {
  FACILITY = "FACILITY",
  FESTIVAL = "FESTIVAL",
}

export enum BusinessSettingTab {
  /**
   * Numbered from 0 by position, so a member inserted before Capacity shifts Capacity from 1 and
   * Utilities from 2.
   */
  WorkingTime,
  Capacity,
  Utilities,
}

export enum ProductDetailKind {
  PRODUCT_DETAIL = "PRODUCT_DETAIL",
  MENU_DETAIL = "MENU_DETAIL",
  BUSINESS_DETAIL = "BUSINESS_DETAIL",
}

export enum ProductFormMode {
  /**
   * This is 0 and therefore falsy, so a truthiness check cannot tell it from a missing mode.
   */
  CREATE,
  UPDATE,
  DUPLICATE,
}

export enum KioskAdminAction {
  ACTIVE_KIOSK = "ACTIVE_KIOSK",
}
