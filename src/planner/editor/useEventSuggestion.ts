import { useCallback, useRef, useState } from "react";
import type { PlannerItemPatch } from "@/database/records/PlannerItem";
import { attempt } from "@/foundation/attempt";
import { CalendarService } from "@/services/api/CalendarService";

/** The user's earlier items that hold a text. Only the answer to the latest search counts. */
export function useEventSuggestion() {
  const [eventSearchList, setEventSearchList] = useState<readonly PlannerItemPatch[]>([]);
  const searches = useRef(0);

  const searchEventByTitle = useCallback(async (title: string) => {
    const search = ++searches.current;
    await attempt("searchEventByTitle", async () => {
      const found = await CalendarService.cagendarEventSuggestion({ title });
      if (search === searches.current) setEventSearchList(found);
    });
  }, []);

  return { eventSearchList, searchEventByTitle };
}
