/*
 * Shows the picker form field in its layouts, for a time and for a date. Two sets of shared props
 * are spread into the fields, and props written after a spread override it. Fields that share a
 * value change together when one of them is edited.
 */
import { Specimen } from "@local/gallery/Specimen";
import { useState } from "react";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import { MyCalendarPickerForm } from "@/pickers/MyCalendarPickerForm";
import { SettingFieldType } from "@/pickers/SettingFieldType";

export function PickerFields() {
  // The setter is named after the prop it fills, so it can go into `time` by shorthand.
  const [value, onTimePickerChange] = useState("09:30");
  const [day, setDay] = useState("1990-03-12");
  // Seven fields show this one value. The "Not set" field overrides it with an empty string, so a
  // choice made there shows up in the others but not in itself.
  const time = { mode: DatePickerMode.time, label: "Opens at", value, onTimePickerChange } as const;
  // Disabled by default. The first date field turns that off and edits `day`, the second shows the
  // same day locked, and the third has no value and falls back to `defaultValue`.
  const birthday = { mode: DatePickerMode.calendar, label: "Date of birth", isDisable: true } as const;
  return (
    <>
      <Specimen title="One line">
        <MyCalendarPickerForm {...time} isRequired />
        <MyCalendarPickerForm {...time} value="" placeholder="Not set" />
        <MyCalendarPickerForm {...birthday} isDisable={false} value={day} onTimePickerChange={setDay} />
        <MyCalendarPickerForm {...birthday} value={day} />
      </Specimen>
      <Specimen title="Two lines">
        <MyCalendarPickerForm {...time} settingType={SettingFieldType.TwoLine} isTimeIcon />
        <MyCalendarPickerForm {...time} settingType={SettingFieldType.TwoLine} leftIcon={<ClockIcon size={20} />} />
        <MyCalendarPickerForm {...birthday} settingType={SettingFieldType.TwoLine} defaultValue="No information" />
      </Specimen>
      <Specimen title="Buttons and filters">
        <MyCalendarPickerForm {...time} settingType={SettingFieldType.SecondaryButton} />
        <MyCalendarPickerForm {...time} settingType={SettingFieldType.TextButton} icon={<ClockIcon size={16} />} />
        <MyCalendarPickerForm {...time} settingType={SettingFieldType.FilterAdminBooking} />
        <MyCalendarPickerForm {...time} settingType={SettingFieldType.FilterAdminBill} />
      </Specimen>
    </>
  );
}
