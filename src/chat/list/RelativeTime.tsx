import { useClock } from "@/chat/conversation/useClock";
import { formatRelativeTime } from "@/formats/dates/formatRelativeTime";

/** "3 minutes ago", kept true while it stands there. */
export function RelativeTime({ date }: { date: string | null }) {
  return useClock(() => formatRelativeTime(date));
}
