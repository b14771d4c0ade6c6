/** Some profiles and the translation languages, in memory only, until the session ends. */
import { create } from "zustand";
import { getUid, isMyUid } from "@/foundation/storage/session";
import type { ProfilePatch, ProfileSettings } from "./records/Profile";
import type { ProfileType } from "./records/ProfileType";
import type { TranslationLanguage } from "./records/TranslationLanguage";
import { databaseClearSignals } from "./signals";

/**
 * Keyed by profile id. The entries are patches, so fields can be missing.
 */
type ProfilesById = Readonly<Record<string, ProfilePatch>>;

interface SocialState {
  profiles: { byId: ProfilesById };
  translationLanguages: readonly TranslationLanguage[];
}

export interface SocialStore extends SocialState {
  reset(): void;
  /** With `isOverriding`, the present profiles of the given `types` are removed first, except the user's own. */
  insertOrUpdateProfiles(
    profiles: readonly ProfilePatch[],
    options?: { isOverriding?: boolean; types?: readonly ProfileType[] },
  ): void;
  deleteProfiles(ids: readonly string[]): void;
  /**
   * Replaces the settings as a whole, because profiles are merged only one level deep: `{ a }`
   * followed by `{ b }` leaves `{ b }`.
   */
  updateSetting(settings: ProfileSettings): void;
  updateHasPinCode(): void;
  updateTranslationLanguages(languages: readonly TranslationLanguage[]): void;
}

const INITIAL_STATE: SocialState = { profiles: { byId: {} }, translationLanguages: [] };

export const useSocialStore = create<SocialStore>()((set, get) => {
  // Builds a new object each time, so callers can add to it without changing the state that
  // subscribers hold.
  const heldWithout = (isUnwanted: (profile: ProfilePatch) => boolean) =>
    Object.fromEntries(Object.entries(get().profiles.byId).filter(([, profile]) => !isUnwanted(profile)));

  function changeOwnProfile(change: Partial<ProfilePatch>) {
    const own = get().profiles.byId[getUid() ?? ""];
    // Without a held own profile the change is dropped and not kept for later.
    if (own) get().insertOrUpdateProfiles([{ ...own, ...change }]);
  }

  return {
    ...INITIAL_STATE,
    // Zustand merges this into the state, so the methods survive the reset.
    reset: () => set(INITIAL_STATE),
    insertOrUpdateProfiles(profiles, { isOverriding = false, types = [] } = {}) {
      // `isOverriding` without `types` removes nothing, since no profile matches an empty list.
      const byId = heldWithout(({ id, type }) => isOverriding && !isMyUid(id) && types.some((each) => each === type));
      // Fields that a patch lacks keep their value. If an id occurs twice, the later entry wins
      // field by field.
      for (const profile of profiles) byId[profile.id] = { ...byId[profile.id], ...profile };
      set({ profiles: { byId } });
    },
    deleteProfiles: (ids) => set({ profiles: { byId: heldWithout(({ id }) => ids.includes(id)) } }),
    updateSetting: (settings) => changeOwnProfile({ settings }),
    updateHasPinCode: () => changeOwnProfile({ has_set_pincode: true }),
    updateTranslationLanguages: (translationLanguages) => set({ translationLanguages }),
  };
});

export const getSocialStore = (): SocialStore => useSocialStore.getState();

// Subscribed once, when the module loads, so profiles of one user do not reach the next.
databaseClearSignals.clearRequested$.subscribe(() => getSocialStore().reset());
