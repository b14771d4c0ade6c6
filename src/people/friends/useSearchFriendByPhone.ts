import { useEffect, useState } from "react";
import { PERSON_SHAPE } from "@/database/records/contentColumn";
import type { ProfilePatch } from "@/database/records/Profile";
import { fit, type Shape } from "@/database/schema/Shape";
import { logFailure } from "@/foundation/logFailure";
import { SocialService } from "@/services/api/SocialService";
import { getErrorMessage } from "@/services/http/ApiError";
import { isRefusal } from "@/services/http/failureKinds";

/** The person is shown without passing through the database, which would check the row. */
const FOUND_SHAPE: Shape = { user: { ...PERSON_SHAPE, id: "text", phone: "text" } };

interface Outcome {
  friend?: ProfilePatch;
  /** The message of a failure. If there is neither a failure nor a friend, nobody has that number. */
  failure?: string;
}

async function searchFriends(phone: string): Promise<Outcome> {
  try {
    const [answered] = [await SocialService.searchFriends({ phone })].flat();
    const friend = fit(answered, FOUND_SHAPE) as ProfilePatch | undefined;
    return friend?.user?.id ? { friend } : {};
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
