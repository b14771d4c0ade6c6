/*
 * Keeps the latest suggestions in state, and returns a search function that replaces them once its
 * answer has arrived.
 */
import { useCallback, useRef, useState } from "react";
import type { PlannerItemPatch } from "@/database/records/PlannerItem";
import { attempt } from "@/foundation/attempt";
import { CalendarService } from "@/services/api/CalendarService";
import { AnswerOrder } from "@/services/requests/AnswerOrder";

/** Searches the user's earlier items for a text. Stale answers are dropped. */
export function useEventSuggestion() {
  const [eventSearchList, setEventSearchList] = useState<readonly PlannerItemPatch[]>([]);
  // In a ref, so that all searches of a mounted component are ordered against each other.
  const answers = useRef(new AnswerOrder());

  const searchEventByTitle = useCallback(async (title: string) => {
    // Begun before the request, so that the order of the calls counts and not that of the answers.
    const read = answers.current.beginRead("search");
    await attempt("searchEventByTitle", async () => {
      const found = await CalendarService.cagendarEventSuggestion({ title });
      if (read.isLatest()) setEventSearchList(found);
    });
  }, []);

  return { eventSearchList, searchEventByTitle };
}
