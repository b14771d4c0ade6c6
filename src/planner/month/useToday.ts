import { useClock } from "@/foundation/hooks/useClock";
import { toMarkingFormat } from "./calendarDates";

/** The local day as "YYYY-MM-DD". It follows midnight, also after the machine has slept. */
export const useToday = (): string => useClock(() => toMarkingFormat(Date.now()));
