/** Guards against stale answers: a profile that was asked for before a change would put the old value back. */
import { createSignal } from "@/foundation/events/createSignal";

const changes = createSignal<string | undefined>();

/** Call it once the service has taken a change of this person's profile, and before the change is stored. */
export const noteProfileChanged = (userId: string | undefined): void => changes.next(userId);

/** Asks again for as long as the person's profile changes while the answer is under way. */
export async function fetchUnchanged<Answer>(userId: string | undefined, ask: () => Promise<Answer>): Promise<Answer> {
  let isStale = false;
  const unsubscribe = changes.subscribe((changedId) => {
    isStale ||= changedId === userId;
  });
  const answer = await ask().finally(unsubscribe);
  return isStale ? fetchUnchanged(userId, ask) : answer;
}
