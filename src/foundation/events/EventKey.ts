/** What an ACTION_CALENDAR notice asks for. */
export enum EventKey {
  BACK_PRESS = "BACK_PRESS",
}
