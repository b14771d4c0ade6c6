/** Keeps the interface language and the profile's target language the same. The latest choice on any device counts. */
import type { ProfilePatch } from "@/database/records/Profile";
import { insertOrUpdateProfiles } from "@/database/repositories/people";
import { logFailure } from "@/foundation/logFailure";
import { accessorsOf } from "@/foundation/storage/entries";
import { getStoredLanguage, setStoredLanguage } from "@/foundation/storage/language";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { hasToken } from "@/foundation/storage/session";
import { coverWindow } from "@/kit/feedback/loading";
import { getBaseLanguage, getTargetLanguage, isInterfaceLanguage } from "@/locales/languages";
import { translator } from "@/locales/translator";
import { SocialService } from "@/services/api/SocialService";
import { AnswerOrder } from "@/services/requests/AnswerOrder";

/** A choice that was not sent successfully yet. It is kept after a restart, but not after a sign-out. */
const [getUnsentLanguage, setUnsentLanguage] = accessorsOf<string>(StorageKey.UNSENT_LANGUAGE);

/**
 * The language that the profile last named, and those sent since, whose answers may have been lost. If the profile
 * names another one, it was chosen on another device. Missing until the profile has been fetched once.
 */
const [getProfileLanguages, setProfileLanguages] = accessorsOf<string[]>(StorageKey.PROFILE_LANGUAGES);

let lastSending = Promise.resolve();
const answers = new AnswerOrder();

export const hasUnsentLanguage = (): boolean => Boolean(getUnsentLanguage());

async function updateTargetLanguage(language: string): Promise<void> {
  const known = getProfileLanguages();
  if (known) setProfileLanguages([...known, language]);
  const profile = await SocialService.updateTargetLanguage({ target_language: language });
  await insertOrUpdateProfiles([profile]);
}

async function sendChoice(): Promise<void> {
  const language = getUnsentLanguage();
  if (!language) return;
  await updateTargetLanguage(language);
  answers.noteChange();
  if (getUnsentLanguage() === language) setUnsentLanguage(undefined);
}

type FailureListener = (error: unknown) => void;

const logUnsentChoice: FailureListener = (error) => logFailure("updateTargetLanguage", error);

/** Never rejects. Requests are sent one after the other, so that an older choice cannot arrive last. */
function sendUnsentLanguage(onFailure = logUnsentChoice): Promise<void> {
  lastSending = lastSending.then(sendChoice).catch(onFailure);
  return lastSending;
}

/** Changes the language into which messages are translated. If the request fails, it is sent again later. */
export async function chooseTargetLanguage(language: string, onFailure?: FailureListener): Promise<void> {
  setUnsentLanguage(language);
  answers.noteChange();
  if (!hasToken()) return;
  const uncover = coverWindow();
  await sendUnsentLanguage(onFailure);
  uncover();
}

export async function showInLanguage(language: string): Promise<void> {
  setStoredLanguage(language);
  await translator.changeLanguage(language);
}

/** Changes the interface language even if the request fails. */
export async function chooseLanguage(language: string, onFailure?: FailureListener): Promise<void> {
  await Promise.all([showInLanguage(language), chooseTargetLanguage(language, onFailure)]);
}

async function followTargetLanguage(target: string | undefined): Promise<void> {
  const base = getBaseLanguage(getStoredLanguage());
  if (!target) return updateTargetLanguage(base);
  if (target === base || !isInterfaceLanguage(target)) return;
  await showInLanguage(target);
}

/**
 * Call it before fetching the user's own profile, and pass that profile to the returned function. If the user has
 * chosen a language during the fetch, the profile is stale and its language is ignored.
 */
export function prepareLanguageReconciling(): (ownProfile: ProfilePatch) => Promise<void> {
  const read = answers.beginRead();
  return async (ownProfile) => {
    const target = getTargetLanguage(ownProfile);
    const isChosenElsewhere = target && getProfileLanguages()?.includes(target) === false;
    if (isChosenElsewhere && read.isLatest()) setUnsentLanguage(undefined);
    setProfileLanguages([target ?? ""]);
    if (getUnsentLanguage()) await sendUnsentLanguage();
    else if (read.isLatest()) await followTargetLanguage(target);
  };
}
