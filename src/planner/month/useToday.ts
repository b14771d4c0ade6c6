import { useClock } from "@/foundation/hooks/useClock";
import { toMarkingFormat } from "./calendarDates";

/** The present local day as "YYYY-MM-DD". Changes at midnight, also if the computer has slept. */
export const useToday = (): string => useClock(() => toMarkingFormat(Date.now()));
