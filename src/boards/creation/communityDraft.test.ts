/*
 * Checks which fields are reported for single changes to a valid draft, and that an unused
 * password stays out of the request.
 */
import { expect, test } from "vitest";
import {
  type CommunityDraft,
  createCommunityDraft,
  type EntrancePasswords,
  findDraftProblems,
  NO_PASSWORDS,
  toCreateRequest,
} from "./communityDraft";

/**
 * In NFD, accents and Hangul syllables are split into several code points. Such a name has to pass
 * like a composed one.
 */
const sound: CommunityDraft = { ...createCommunityDraft(), name: "Cà phê 모임 2".normalize("NFD") };
const protectedBy = (password: string, rePassword: string) => ({
  settings: { is_has_password: true },
  password,
  rePassword,
});

test.each<[Partial<CommunityDraft & EntrancePasswords>, string[]]>([
  [{}, []],
  [{ name: "  " }, ["name"]],
  [{ name: "Run-club" }, ["name"]],
  [{ info: { ...sound.info, max_member: -1 } }, ["limit"]],
  [protectedBy("short", "short"), ["password"]],
  [protectedBy("secret", "Secret"), ["rePassword"]],
  [protectedBy("secret", "secret"), []],
  [{ password: "x" }, []],
])("a draft with %j is wrong in %j", (fields, wrong) => {
  // A row may change the draft, the passwords or both, so its fields are spread into both
  // arguments; each side reads only its own keys.
  const problems = Object.entries(findDraftProblems({ ...sound, ...fields }, { ...NO_PASSWORDS, ...fields }, true));
  expect(problems.filter(([, problem]) => problem).map(([field]) => field)).toEqual(wrong);
});

test("a password that was typed and then switched off is not sent", () => {
  const request = toCreateRequest(sound, "secret", "profile", "picture");
  expect(JSON.stringify(request)).not.toMatch(/"password"|secret/);
});
