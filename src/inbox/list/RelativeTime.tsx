import { formatRelativeTime } from "@/formats/dates/formatRelativeTime";
import { useClock } from "@/foundation/hooks/useClock";

/** "3 minutes ago", kept true while it stands there. */
export function RelativeTime({ date }: { date: string | null }) {
  return useClock(() => formatRelativeTime(date));
}
