import { create } from "zustand";
import { ProfileType } from "@/database/records/ProfileType";
import { getDifferingProfiles, getRelatedProfileIds, insertOrUpdateProfiles } from "@/database/repositories/people";
import { storeFetched } from "@/database/repositories/storeFetched";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { logFailure } from "@/foundation/logFailure";
import { hasToken } from "@/foundation/storage/session";
import { profileAnswers } from "@/people/profile/profileAnswers";
import { SocialService } from "@/services/api/SocialService";
import { AnswerOrder } from "@/services/requests/AnswerOrder";

const LISTED_TYPES = [ProfileType.FRIEND, ProfileType.INVITATIONS, ProfileType.MY_REQUESTS, ProfileType.BLOCK];

/** Tells whether the lists have to be fetched again. What is stale in an answer, `profileAnswers` tells by person. */
const rounds = new AnswerOrder();

/** The last session in which the lists were asked for and the answer, or a failure, has come. */
const useAnsweredSession = create<number | undefined>(() => undefined);

/** Until then, a list without people says nothing after a sign-in. */
export const useAreFriendListsAnswered = (): boolean => useAnsweredSession() === getSessionNumber();

let current: { session: number; ended: Promise<void> } | undefined;

async function fetchAndStore(): Promise<void> {
  const read = profileAnswers.beginRead();
  const { friends, invitations, requests, blocks } = await SocialService.fetchFriendAndRequestList();
  const relatedIds = await getRelatedProfileIds(LISTED_TYPES);

  const lists = [friends, invitations, requests, blocks];
  const listed = lists.flatMap((list) => list ?? []);
  const listedIds = new Set(listed.map(({ id }) => id));
  // Nobody is removed if one of the lists is missing.
  const departedIds = lists.every(Array.isArray) ? relatedIds.filter((id) => !listedIds.has(id)) : [];
  const changed = [...(await getDifferingProfiles(listed)), ...departedIds.map((id) => ({ id, type: null }))];
  // Checked for each portion, because relations can change in between.
  await storeFetched(changed, (portion) => insertOrUpdateProfiles(portion.filter(({ id }) => read.isLatest(id))));
}

async function runUntilCurrent(session: number): Promise<void> {
  const round = rounds.beginRead();
  await fetchAndStore().catch((error) => logFailure("syncFriendLists", error));
  if (session !== getSessionNumber()) return;
  if (!round.isLatest()) return runUntilCurrent(session);
  current = undefined;
  useAnsweredSession.setState(session, true);
}

/**
 * Updates the stored relations from the service. Call it after every change of a relation: the lists are then fetched
 * once more after a pending answer, for any number of calls. That answer still updates all people whose relation did
 * not change meanwhile. Never rejects; a failure changes nothing.
 */
export async function syncFriendLists(): Promise<void> {
  if (!hasToken()) return;
  const session = getSessionNumber();
  rounds.noteChange();
  if (current?.session !== session) current = { session, ended: runUntilCurrent(session) };
  await current.ended;
}
