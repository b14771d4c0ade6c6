import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { DatePicker } from "./DatePicker";
import type { PickerSettings } from "./PickerSettings";

/** The picker for a day, a range, a time, a month or a number, in the colours of the business. */
export function MyCalendarPicker(settings: PickerSettings) {
  return (
    <BusinessThemeProvider businessId={settings.businessId}>
      <DatePicker {...settings} />
    </BusinessThemeProvider>
  );
}
