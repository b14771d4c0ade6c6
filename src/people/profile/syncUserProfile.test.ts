/*
 * Checks what a profile sync does to the language, the stored country and the slice. The two
 * service calls are replaced by spies, while the store, the storage and the translator are shared
 * by all tests and therefore set back before each one. A typical test shows a language, lets the
 * fetch answer with a profile that names a target language, and then compares the shown and stored
 * language and the languages sent to the service.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { beforeEach, expect, test, vi } from "vitest";
import type { ProfilePatch } from "@/database/records/Profile";
import { appStore, readState, rootReducer } from "@/foundation/state/appStore";
import { getStoredLanguage, setStoredLanguage } from "@/foundation/storage/language";
import { getMyCountry } from "@/foundation/storage/profile";
import { translator } from "@/locales/translator";
import { chooseLanguage } from "@/people/language/languageChoice";
import { SocialService } from "@/services/api/SocialService";
import { fetchGeneralSuccess, LOGOUT, updateVersionCode } from "@/services/session/actions";
import { profileSlice, selectOwnProfile } from "./profileSlice";
import { syncUserProfile } from "./syncUserProfile";

// The selectors read the slice from the root state, so it has to be injected before the tests use
// them.
rootReducer.inject(profileSlice);

const fetchProfile = vi.spyOn(SocialService, "fetchUserProfile");
const updateTarget = vi.spyOn(SocialService, "updateTargetLanguage");

/**
 * The id is also in `user`, because the sync tells by `user.id` whether a profile is the user's
 * own.
 */
const profileOf = (id: string, target_language: string): ProfilePatch => ({
  id,
  country: "KR",
  user: { id, target_language },
});
/**
 * Lists the languages in the order of the calls, including calls that were refused.
 */
const sentLanguages = () => updateTarget.mock.calls.map(([request]) => request.target_language);
const languages = () => ({ shown: translator.language, stored: getStoredLanguage() });

/**
 * Sets both places, because `languages` reads both and the tests expect them to agree.
 */
async function showIn(language: string) {
  setStoredLanguage(language);
  await translator.changeLanguage(language);
}

beforeEach(async () => {
  // A reset also drops implementations and one-time answers that an earlier test has left.
  fetchProfile.mockReset();
  // Unless a test says otherwise, the service accepts a language and answers with a profile that
  // names it.
  updateTarget.mockReset().mockImplementation(async (request) => profileOf("me", request.target_language));
  await signInToEmptyDatabase("me");
  // The store outlives each test, so the sign-out empties the slice of the last test's profile.
  appStore.dispatch(LOGOUT());
  await showIn("en");
});

// A target of "vi" fits the shown "vi_dev", so nothing changes. An empty target is filled from the
// shown language, with "ko_dev" sent as "ko". The target "fr" is neither taken over nor
// overwritten: "ko" stays and nothing is sent.
test.each([
  { shown: "en", target: "vi", after: "vi", sent: [] },
  { shown: "vi_dev", target: "vi", after: "vi_dev", sent: [] },
  { shown: "ko_dev", target: "", after: "ko_dev", sent: ["ko"] },
  { shown: "en", target: "jp", after: "jp", sent: [] },
  { shown: "en", target: "eg_dev", after: "eg_dev", sent: [] },
  { shown: "ko", target: "de", after: "de", sent: [] },
  { shown: "ko", target: "fr", after: "ko", sent: [] },
])("shown in $shown, a target language of '$target' leads to $after", async ({ shown, target, after, sent }) => {
  await showIn(shown);
  fetchProfile.mockResolvedValue(profileOf("me", target));
  await syncUserProfile();
  expect(languages()).toEqual({ shown: after, stored: after });
  expect(sentLanguages()).toEqual(sent);
});

test("somebody else's profile changes nothing of one's own", async () => {
  fetchProfile.mockResolvedValue(profileOf("ann", "vi"));
  await syncUserProfile("ann");
  expect([translator.language, getMyCountry(), readState(selectOwnProfile)]).toEqual(["en", undefined, {}]);
});

test("a refused choice is sent again, and once it is taken a choice made elsewhere is followed", async () => {
  // Only the first sending fails. The next one gets the accepting answer from the setup, which is
  // why "ko" is sent twice.
  updateTarget.mockRejectedValueOnce(new Error("refused"));
  await chooseLanguage("ko");
  fetchProfile.mockResolvedValue(profileOf("me", "en"));
  await syncUserProfile();
  expect(languages()).toEqual({ shown: "ko", stored: "ko" });
  expect(sentLanguages()).toEqual(["ko", "ko"]);

  // The profile still names "en", but the service has accepted "ko" in the meantime. So "en" now
  // counts as a newer choice and is followed.
  await syncUserProfile();
  expect(languages()).toEqual({ shown: "en", stored: "en" });
});

test("an unsent choice gives way to one made elsewhere since, but not to what the profile named before", async () => {
  fetchProfile.mockResolvedValue(profileOf("me", "en"));
  // This sync establishes "en" as the language that the profile named before the choices. The next
  // answer with "en" is therefore old news and does not undo "ko".
  await syncUserProfile();
  // Every sending fails from here on, so both choices below remain unsent.
  updateTarget.mockRejectedValue(new Error("offline"));
  await chooseLanguage("ko");
  await syncUserProfile();
  expect(languages()).toEqual({ shown: "ko", stored: "ko" });

  // The answer to the first choice was lost, so the profile names it. The second is newer all the same.
  await chooseLanguage("jp");
  fetchProfile.mockResolvedValue(profileOf("me", "ko"));
  await syncUserProfile();
  expect(languages()).toEqual({ shown: "jp", stored: "jp" });

  // "vi" is neither the earlier language of the profile nor one of the two choices, so it must
  // come from elsewhere. It replaces "jp", which is not sent any more.
  fetchProfile.mockResolvedValue(profileOf("me", "vi"));
  // Forgets the recorded calls but keeps the refusing implementation, so that the last expectation
  // covers this sync alone.
  updateTarget.mockClear();
  await syncUserProfile();
  expect(languages()).toEqual({ shown: "vi", stored: "vi" });
  expect(sentLanguages()).toEqual([]);
});

test("a profile that was under way does not undo a choice", async () => {
  // The choice falls between the start of the sync and its answer, which still names the old
  // language.
  fetchProfile.mockImplementation(async () => {
    await chooseLanguage("ko");
    return profileOf("me", "en");
  });
  await syncUserProfile();
  expect(languages()).toEqual({ shown: "ko", stored: "ko" });
});

test("the own profile is in the slice until the sign-out, which keeps only the version", async () => {
  appStore.dispatch(fetchGeneralSuccess({ version: 119 }));
  // Both actions write the same field, so the later 120 replaces 119, although it arrives as text.
  appStore.dispatch(updateVersionCode("120"));
  fetchProfile.mockResolvedValue(profileOf("me", "en"));
  await syncUserProfile();
  expect(readState(selectOwnProfile).id).toBe("me");
  expect(getMyCountry()).toBe("KR");

  appStore.dispatch(LOGOUT());
  expect(readState(profileSlice.selectSlice)).toEqual({
    profile: {},
    profileWithPhone: {},
    addressList: [],
    versionCode: 120,
  });
});
