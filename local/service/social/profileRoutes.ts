/*
 * Answers requests about profiles and settings. A profile is looked up among the anonymous ones
 * first and then among people, and without a `uid` it is the caller's own. Changes go straight
 * into the caller's person, which the next answer then reflects.
 */
import type { Call, Routes } from "@local/service/http/Route";
import { toAnonymousUser } from "@local/service/openChats/AnonymousProfile";
import { findPerson, toProfile } from "./Person";
import { updateProfile } from "./updateProfile";

const TRANSLATION_LANGUAGES = [
  { language: "en", name: "English", code: "US" },
  { language: "ko", name: "한국어", code: "KR" },
  { language: "vi", name: "Tiếng Việt", code: "VN" },
  { language: "cn", name: "中文", code: "CN" },
  { language: "ja", name: "日本語", code: "JP" },
];

export function answerProfile({ state, body, me }: Call) {
  const userId = body.has("uid") ? body.text("uid") : me.id;
  // An id with an anonymous profile is answered by that alone, so `findPerson` is not asked for
  // it.
  const anonymous = state.anonymousProfiles.get(userId);
  return anonymous ? { id: userId, user: toAnonymousUser(anonymous) } : toProfile(state, findPerson(state, userId), me);
}

export const profileRoutes: Routes = {
  "translation/target-translation-languages": () => ({ languages: TRANSLATION_LANGUAGES }),

  "account/profile": answerProfile,

  "account/profile/update": updateProfile,

  "account/setting/update": ({ body, me }) => Object.assign(me.settings, body.all()),

  "account/update-target-language"({ state, body, me }) {
    me.targetLanguage = body.text("target_language");
    return toProfile(state, me, me);
  },
};
