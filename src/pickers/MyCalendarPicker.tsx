import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { DatePicker } from "./DatePicker";
import type { PickerSettings } from "./PickerSettings";

/** The one picker for a day, a range, a time, a month or a number. It wears the colours of its business. */
export function MyCalendarPicker(settings: PickerSettings) {
  return (
    <BusinessThemeProvider businessId={settings.businessId}>
      <DatePicker {...settings} />
    </BusinessThemeProvider>
  );
}
