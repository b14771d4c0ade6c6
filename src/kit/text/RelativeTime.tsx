import type { OptionalDate } from "@/formats/dates/dateValue";
import { formatRelativeTime } from "@/formats/dates/formatRelativeTime";
import { useClock } from "@/foundation/hooks/useClock";

/** A text such as "3 minutes ago", which is updated while it is shown. */
export function RelativeTime({ date }: { date: OptionalDate }) {
  return useClock(() => formatRelativeTime(date));
}
