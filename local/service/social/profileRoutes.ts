import type { Call, Routes } from "@local/service/http/Route";
import { findPerson, toProfile } from "./Person";
import { updateProfile } from "./updateProfile";

const TRANSLATION_LANGUAGES = [
  { language: "en", name: "English", code: "US" },
  { language: "ko", name: "한국어", code: "KR" },
  { language: "vi", name: "Tiếng Việt", code: "VN" },
  { language: "cn", name: "中文", code: "CN" },
  { language: "ja", name: "日本語", code: "JP" },
];

export const answerProfile = ({ state, body, me }: Call) =>
  toProfile(state, body.has("uid") ? findPerson(state, body.text("uid")) : me, me);

export const profileRoutes: Routes = {
  "translation/target-translation-languages": () => ({ languages: TRANSLATION_LANGUAGES }),

  "account/profile": answerProfile,

  "account/profile/update": updateProfile,

  "account/update-target-language"({ state, body, me }) {
    me.targetLanguage = body.text("target_language");
    return toProfile(state, me, me);
  },
};
