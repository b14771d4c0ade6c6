export enum DatePickerMode {
  datepicker,
  calendar,
  monthYear,
  time,
  calendarBooking,
  time_minute,
  number_only,
  calendarTakeaway,
  rentByHour,
  rentOneNight,
  rentManyDays,
  holidayPayPicker,
  registerQueue,
}

const oneOf =
  (...modes: DatePickerMode[]) =>
  (mode: DatePickerMode) =>
    modes.includes(mode);

/** A field opens these as a screen of their own, the others as a modal. */
export const isCalendarLikeMode = oneOf(
  DatePickerMode.datepicker,
  DatePickerMode.calendar,
  DatePickerMode.calendarBooking,
  DatePickerMode.calendarTakeaway,
  DatePickerMode.registerQueue,
);

/** Values are "HH:mm" texts, not dates. */
export const isTimeTextMode = oneOf(DatePickerMode.time, DatePickerMode.time_minute);

export const isWheelOnlyMode = oneOf(DatePickerMode.time, DatePickerMode.time_minute, DatePickerMode.number_only);

export const isGridAndWheelMode = oneOf(DatePickerMode.datepicker, DatePickerMode.calendarTakeaway);

export const isSlotMode = oneOf(DatePickerMode.calendarBooking, DatePickerMode.rentByHour);

export const isRentMode = oneOf(DatePickerMode.rentByHour, DatePickerMode.rentOneNight, DatePickerMode.rentManyDays);
