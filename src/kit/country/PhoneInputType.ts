/** The frame of a phone field. */
export enum PhoneInputType {
  NONE = 0,
  BORDER = 1,
  LINE = 2,
}
