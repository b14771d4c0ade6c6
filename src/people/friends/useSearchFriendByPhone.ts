import { useEffect, useState } from "react";
import type { ProfilePatch } from "@/database/records/Profile";
import { logFailure } from "@/foundation/logFailure";
import { SocialService } from "@/services/api/SocialService";
import { getErrorMessage } from "@/services/http/ApiError";
import { isRefusal } from "@/services/http/failureKinds";

interface Outcome {
  friend?: ProfilePatch;
  /** The message of a failure. If there is neither a failure nor a friend, nobody has that number. */
  failure?: string;
}

async function searchFriends(phone: string): Promise<Outcome> {
  try {
    const [found] = [await SocialService.searchFriends({ phone })].flat();
    return found?.user?.id ? { friend: found } : {};
  } catch (error) {
    logFailure("searchFriends", error);
    return isRefusal(error) ? {} : { failure: getErrorMessage(error) };
  }
}

/** Searches for the person with this international number. Stale answers are dropped. */
export function useSearchFriendByPhone(phone: string) {
  const [answer, setAnswer] = useState<{ phone: string; outcome: Outcome }>();
  const outcome = answer?.phone === phone ? answer.outcome : undefined;
  const isWaiting = !outcome;

  useEffect(() => {
    if (!isWaiting) return undefined;
    let isCurrent = true;
    void searchFriends(phone).then((outcome) => isCurrent && setAnswer({ phone, outcome }));
    return () => {
      isCurrent = false;
    };
  }, [phone, isWaiting]);

  return { ...outcome, isWaiting, retry: () => setAnswer(undefined) };
}
