/*
 * Loads the slots of a product for one day and covers the window meanwhile. Each change of
 * product, business or day ends the previous wait and starts a new request.
 */
import { useEffect, useState } from "react";
import { formatDate } from "@/formats/dates/formatDate";
import { DATE_FORMAT } from "@/formats/dates/patterns";
import { coverWindow } from "@/kit/feedback/loading";
import type { BookingTableTimes } from "@/services/api/business/records";
import { OrderService } from "@/services/api/OrderService";
import { showActionFailure } from "@/services/requests/actionFailure";

/** Returns the slots of the day, and nothing until they have been fetched; never those of the previous day. */
export function useBookingTableTimes(productId: string | undefined, businessId: string | undefined, day: string) {
  const [answer, setAnswer] = useState<BookingTableTimes>();

  useEffect(() => {
    let isAwaited = true;
    const uncover = coverWindow();
    // Called both when the request settles and on cleanup; the flag makes sure that the cover is
    // lifted once.
    const stopWaiting = () => {
      if (isAwaited) uncover();
      isAwaited = false;
    };
    void OrderService.fetchBookingTableTimes({
      table_id: productId,
      business_id: businessId,
      arrival_date: formatDate(day, DATE_FORMAT),
    })
      .catch((error: unknown) => {
        if (isAwaited) showActionFailure("fetchBookingTableTimes", error);
        // A failure counts as an answer without slots, so the caller can show its text for an
        // empty day.
        return { table_use_time: 0 };
      })
      .then((times) => isAwaited && setAnswer(times))
      .finally(stopWaiting);
    return () => {
      // Must come before the reset: it clears the flag, so a late answer is ignored.
      stopWaiting();
      setAnswer(undefined);
    };
  }, [productId, businessId, day]);

  return answer;
}
