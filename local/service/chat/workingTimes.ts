import { isRecord } from "@local/service/http/Fields";

const DAY_MINUTES = 24 * 60;

function shift(time: unknown, hours: number): unknown {
  const [, hour, minute] = /^(\d\d):(\d\d)$/.exec(String(time)) ?? [];
  if (!hour) return time;
  const minutes = (Number(hour) * 60 + Number(minute) + Math.round(hours * 60) + 2 * DAY_MINUTES) % DAY_MINUTES;
  return [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, "0")).join(":");
}

/** Adds each working time in the caller's time zone. When one of the two zones is unknown, it is not converted. */
export function withDisplayTimes(settings: Record<string, unknown>, utcOffset: number | undefined) {
  if (!Array.isArray(settings.working_times)) return settings;
  const working_times = settings.working_times.filter(isRecord).map((time) => {
    const hours = typeof time.tz === "number" && utcOffset !== undefined ? utcOffset - time.tz : 0;
    return {
      ...time,
      display_start_time: shift(time.start_time, hours),
      display_end_time: shift(time.end_time, hours),
    };
  });
  return { ...settings, working_times };
}
