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

/** The modes that a field opens as a full page. All others are opened as a modal. */
export const isCalendarLikeMode = oneOf(
  DatePickerMode.datepicker,
  DatePickerMode.calendar,
  DatePickerMode.calendarBooking,
  DatePickerMode.calendarTakeaway,
  DatePickerMode.registerQueue,
);

/** The modes whose values are "HH:mm" texts instead of dates. */
export const isTimeTextMode = oneOf(DatePickerMode.time, DatePickerMode.time_minute);

export const isWheelOnlyMode = oneOf(DatePickerMode.time, DatePickerMode.time_minute, DatePickerMode.number_only);

export const isGridAndWheelMode = oneOf(DatePickerMode.datepicker, DatePickerMode.calendarTakeaway);

export const isSlotMode = oneOf(DatePickerMode.calendarBooking, DatePickerMode.rentByHour);

export const isRentMode = oneOf(DatePickerMode.rentByHour, DatePickerMode.rentOneNight, DatePickerMode.rentManyDays);
