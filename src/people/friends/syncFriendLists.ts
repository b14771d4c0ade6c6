import { ProfileType } from "@/database/records/ProfileType";
import { getDifferingProfiles, getRelatedProfileIds, insertOrUpdateProfiles } from "@/database/repositories/people";
import { storeFetched } from "@/database/repositories/storeFetched";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { logFailure } from "@/foundation/logFailure";
import { hasToken } from "@/foundation/storage/session";
import { SocialService } from "@/services/api/SocialService";
import { AnswerOrder, type Read } from "@/services/requests/AnswerOrder";

const LISTED_TYPES = [ProfileType.FRIEND, ProfileType.INVITATIONS, ProfileType.MY_REQUESTS, ProfileType.BLOCK];

const answers = new AnswerOrder();

let current: { session: number; ended: Promise<void> } | undefined;

async function fetchAndStore(read: Read): Promise<void> {
  const { friends, invitations, requests, blocks } = await SocialService.fetchFriendAndRequestList();
  const relatedIds = await getRelatedProfileIds(LISTED_TYPES);
  if (!read.isLatest()) return;

  const lists = [friends, invitations, requests, blocks];
  const listed = lists.flatMap((list) => list ?? []);
  const listedIds = new Set(listed.map(({ id }) => id));
  // Nobody is removed if one of the lists is missing.
  const departedIds = lists.every(Array.isArray) ? relatedIds.filter((id) => !listedIds.has(id)) : [];
  const changed = [...(await getDifferingProfiles(listed)), ...departedIds.map((id) => ({ id, type: null }))];
  // Checked for each portion, because the user's own changes may be written in between.
  await storeFetched(changed, async (portion) => !read.isLatest() || insertOrUpdateProfiles(portion));
}

async function runUntilCurrent(session: number): Promise<void> {
  const read = answers.beginRead();
  await fetchAndStore(read).catch((error) => logFailure("syncFriendLists", error));
  if (session !== getSessionNumber()) return;
  if (!read.isLatest()) return runUntilCurrent(session);
  current = undefined;
}

/**
 * Updates the stored relations from the service. Call it after every change of a relation: a pending answer is then
 * stale, and the lists are fetched again, once for any number of calls. Never rejects; a failure changes nothing.
 */
export async function syncFriendLists(): Promise<void> {
  if (!hasToken()) return;
  const session = getSessionNumber();
  answers.noteChange();
  if (current?.session !== session) current = { session, ended: runUntilCurrent(session) };
  await current.ended;
}
