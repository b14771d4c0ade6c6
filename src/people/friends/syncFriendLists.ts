import { ProfileType } from "@/database/records/ProfileType";
import { getDifferingProfiles, getRelatedProfileIds, insertOrUpdateProfiles } from "@/database/repositories/people";
import { storeFetched } from "@/database/repositories/storeFetched";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { logFailure } from "@/foundation/logFailure";
import { hasToken } from "@/foundation/storage/session";
import { SocialService } from "@/services/api/SocialService";

const LISTED_TYPES = [ProfileType.FRIEND, ProfileType.INVITATIONS, ProfileType.MY_REQUESTS, ProfileType.BLOCK];

interface Run {
  session: number;
  /** A relation has changed since the lists were asked for. */
  isOutdated: boolean;
}

let current: { run: Run; ended: Promise<void> } | undefined;

const isStale = (run: Run) => run.isOutdated || run.session !== getSessionNumber();

async function fetchAndStore(run: Run): Promise<void> {
  const { friends, invitations, requests, blocks } = await SocialService.fetchFriendAndRequestList();
  const relatedIds = await getRelatedProfileIds(LISTED_TYPES);
  if (isStale(run)) return;

  const lists = [friends, invitations, requests, blocks];
  const listed = lists.flatMap((list) => list ?? []);
  const listedIds = new Set(listed.map(({ id }) => id));
  // A list that is missing says nothing about who has left it.
  const departedIds = lists.every(Array.isArray) ? relatedIds.filter((id) => !listedIds.has(id)) : [];
  const changed = [...(await getDifferingProfiles(listed)), ...departedIds.map((id) => ({ id, type: null }))];
  // Asked for each portion, since what the user does meanwhile is written before it.
  await storeFetched(changed, async (portion) => isStale(run) || insertOrUpdateProfiles(portion));
}

async function runUntilCurrent(run: Run): Promise<void> {
  do {
    run.isOutdated = false;
    await fetchAndStore(run).catch((error) => logFailure("syncFriendLists", error));
  } while (run.isOutdated && run.session === getSessionNumber());
  if (current?.run === run) current = undefined;
}

/**
 * Makes the stored relations those of the service. Call it after every change of a relation: an answer that is under
 * way is then dropped and asked for again, once for any number of calls. Never rejects; a failure changes nothing.
 */
export async function syncFriendLists(): Promise<void> {
  if (!hasToken()) return;
  const session = getSessionNumber();
  if (current?.run.session === session) {
    current.run.isOutdated = true;
  } else {
    const run = { session, isOutdated: false };
    current = { run, ended: runUntilCurrent(run) };
  }
  await current.ended;
}
