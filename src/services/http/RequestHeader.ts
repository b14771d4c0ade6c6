export enum RequestHeader {
  CLIENT_TYPE = "x-client-type",
  LANGUAGE = "Accept-Language",
  TIME_ZONE = "x-client-tz",
  APP_TYPE = "x-app-type",
  APP_VERSION = "x-app-ver",
  DEVICE_ID = "x-device-id",
  ACCESS_TOKEN = "x-access-token",
}

/** The service's number for the desktop app. */
export const DESKTOP_APP_TYPE = 5;
