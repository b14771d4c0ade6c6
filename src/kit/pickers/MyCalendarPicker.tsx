import { useContext, useMemo } from "react";
import { ThemeContext } from "@/kit/theme/ThemeProvider";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { DatePicker } from "./DatePicker";
import type { PickerSettings } from "./PickerSettings";

/** The one picker for a day, a range, a time, a month or a number. It wears the colours of its business. */
export function MyCalendarPicker(settings: PickerSettings) {
  const outer = useContext(ThemeContext);
  const theme = useBusinessTheme(settings.businessId);
  const themed = useMemo(() => outer && { ...outer, theme }, [outer, theme]);
  return (
    <ThemeContext value={themed}>
      <DatePicker {...settings} />
    </ThemeContext>
  );
}
