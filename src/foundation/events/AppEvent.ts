import type { KeyboardEvent } from "react";

/** The notices that travel on the event bus of one window. */
export enum AppEvent {
  ACTION_LOGOUT = "ACTION_LOGOUT",
  CLEAR_DATA_BASE = "CLEAR_DATA_BASE",
  FORCE_UPDATE_BADGE = "FORCE_UPDATE_BADGE",
  SHIPPING_ADDRESS_CHANGED = "SHIPPING_ADDRESS_CHANGED",
  ACTION_KIOSK = "ACTION_KIOSK",
  /** Travels as the `key` of ACTION_KIOSK. */
  ACTION_KIOSK_ORDER_CREATED = "ACTION_KIOSK_ORDER_CREATED",
  TOGGLE_CHANGE_LANGUAGE = "TOGGLE_CHANGE_LANGUAGE",
  CLOSE_MODAL = "CLOSE_MODAL",
  ACTION_CALENDAR = "ACTION_CALENDAR",

  GROUP_FOCUS = "GROUP_FOCUS",
  OPEN_CHAT = "OPEN_CHAT",
  CLOSE_CHAT = "CLOSE_CHAT",
  SCROLL_TO_GROUP = "SCROLL_TO_GROUP",
  FILTER_CHANGE = "FILTER_CHANGE",
  SWIPE_FINISHED = "onSwipeFinished",

  MESSAGE_SUBMITTED = "MESSAGE_SUBMITTED",
  MESSAGE_FAILED = "MESSAGE_FAILED",
  NEW_MESSAGE = "NEW_MESSAGE",
  SCROLL_TO_MESSAGE = "SCROLL_TO_MESSAGE",
  SCROLL_TO_UNREAD = "SCROLL_TO_UNREAD",
  BOUNCING_MESSAGE = "BOUNCING_MESSAGE",
  EDIT_MESSAGE = "EDIT_MESSAGE",
  REPLY_MESSAGE = "REPLY_MESSAGE",
  UPLOAD_ALBUM_ID = "UPLOAD_ALBUM_ID",

  VISIBLE_POST = "VISIBLE_POST",
  VISIBLE_POST_DETAIL = "VISIBLE_POST_DETAIL",
  REFRESH_EVENTS = "REFRESH_EVENTS",
  REFRESH_CATEGORY = "REFRESH_CATEGORY",

  DATE_SELECTED = "DATE_SELECTED",
  UPDATE_DATE_CAGENDAR_HEADER = "UPDATE_DATE_CAGENDAR_HEADER",
  UPDATE_HOLIDAY_SETTING = "UPDATE_HOLIDAY_SETTING",
  UPDATE_SYNC_GOOGLE_CALENDAR = "UPDATE_SYNC_GOOGLE_CALENDAR",
  UPDATE_WEATHER_LOCATION_SETTING = "UPDATE_WEATHER_LOCATION_SETTING",
}

/**
 * What each notice carries; `undefined` for nothing. A notice can be sent once its owner has added it:
 * `declare module "@/foundation/events/AppEvent" { interface AppEventPayloads { [AppEvent.NEW_MESSAGE]: Message } }`
 */
export interface AppEventPayloads {
  /** The service refused to renew the session. */
  [AppEvent.ACTION_LOGOUT]: { key: "LOGOUT" };
  [AppEvent.CLEAR_DATA_BASE]: undefined;
  [AppEvent.FORCE_UPDATE_BADGE]: undefined;
  /** After every navigation: whether the top screen is another one than the choice of language. */
  [AppEvent.TOGGLE_CHANGE_LANGUAGE]: boolean;
  /** A navigation has closed every modal. */
  [AppEvent.CLOSE_MODAL]: undefined;
  /** A key press inside a chat window, for the round that Tab makes through the windows. */
  [AppEvent.GROUP_FOCUS]: { event: KeyboardEvent };
}
