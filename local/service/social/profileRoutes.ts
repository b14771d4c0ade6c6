import type { Routes } from "@local/service/http/Route";
import { findPerson, toProfile } from "./Person";

export const profileRoutes: Routes = {
  "account/profile": ({ state, body, me }) => toProfile(body.has("uid") ? findPerson(state, body.text("uid")) : me, me),

  "account/update-target-language"({ body, me }) {
    me.targetLanguage = body.text("target_language");
    return toProfile(me, me);
  },
};
