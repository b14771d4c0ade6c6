/*
 * Takes the store through merging, an overriding list and a change of user.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { expect, test } from "vitest";
import { ProfileType } from "./records/ProfileType";
import { getSocialStore } from "./SocialStore";

test("profiles are merged, an overriding list spares the user's own, and the next user finds none", async () => {
  await signInToEmptyDatabase("me");
  const type = ProfileType.FRIEND;
  const store = getSocialStore();
  // No own profile is held yet, so this changes nothing, and the expected profile has no
  // `has_set_pincode`.
  store.updateHasPinCode();
  store.insertOrUpdateProfiles([{ id: "me", type }, { id: "ann", type }, { id: "stranger" }]);
  store.updateSetting({ enable_translation_support: true });
  // Ann is a friend missing from the new list and goes. The stranger has no type and stays.
  store.insertOrUpdateProfiles([{ id: "bob", type }], { isOverriding: true, types: [type] });
  expect(getSocialStore().profiles.byId).toEqual({
    me: { id: "me", type, settings: { enable_translation_support: true } },
    stranger: { id: "stranger" },
    bob: { id: "bob", type },
  });

  await signInToEmptyDatabase("next");
  expect(getSocialStore().profiles.byId).toEqual({});
});
