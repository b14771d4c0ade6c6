/*
 * Checks that session secrets are sealed in the store, which keys can open them, and when a stored
 * token counts as a sign-in. The sealing key is module state that outlives a test, so it is set
 * anew before each one, after the store has been cleared.
 */
import { beforeEach, expect, test } from "vitest";
import { appStorage } from "./appStorage";
import { clearStorageOnLogout } from "./clearStorageOnLogout";
import { setLocalStorageItem } from "./entries";
import { StorageKey } from "./StorageKey";
import { setSealingKey } from "./sealing";
import * as session from "./session";

/**
 * Joins the raw texts, without parsing or unsealing them.
 */
const everythingStored = () => appStorage.getAllKeys().map(appStorage.getString).join();

beforeEach(() => {
  clearStorageOnLogout();
  // 32 times two hexadecimal digits make the 32 bytes that the cipher needs. Leaving out the
  // second argument also drops the spare keys of an earlier test.
  setSealingKey("ab".repeat(32));
});

test("tokens read back, are not readable in the store, and never look the same twice", () => {
  session.saveLoginResponse({ token: "secret-access", refresh_token: "secret-refresh", uid: "ann" });
  session.setTempToken("secret-temporary");
  const firstSealing = appStorage.getString(StorageKey.KEMA_TOKEN);
  session.setToken("secret-access");

  expect(session.getRequestToken("login")).toBe("secret-access");
  expect(session.getRequestToken("password/setup")).toBe("secret-temporary");
  expect(session.getRefreshToken()).toBe("secret-refresh");
  expect(everythingStored()).not.toContain("secret");
  // Sealed texts are written in hexadecimal digits, so a secret that was merely converted and not
  // encrypted would pass the check above.
  expect(everythingStored()).not.toContain(Buffer.from("secret").toString("hex"));
  // The same secret was sealed twice; a random nonce for each sealing makes the texts differ.
  expect(appStorage.getString(StorageKey.KEMA_TOKEN)).not.toBe(firstSealing);
});

test("a plain token of an older version is sealed at its first reading", () => {
  // Bypasses setToken, which would have sealed it.
  setLocalStorageItem(StorageKey.KEMA_TOKEN, "secret-access");
  expect(session.getToken()).toBe("secret-access");
  expect(everythingStored()).not.toContain("secret");
  expect(session.getToken()).toBe("secret-access");
});

// The first two make unseal return undefined: the wrong key fails authentication, and "sealed1:0"
// has an odd number of digits. In the third the token stays readable, but the awaited request
// outweighs it. The last one empties the token entry.
test.each([
  ["is sealed with another key", () => setSealingKey("cd".repeat(32))],
  ["is damaged", () => setLocalStorageItem(StorageKey.KEMA_TOKEN, "sealed1:0")],
  ["awaits approval", () => session.setAwaitedLoginRequest("request")],
  ["was replaced by an anonymous one", () => session.saveLoginResponse({ token: "guest" }, true)],
])("a token that %s signs nobody in", (_, change) => {
  session.saveLoginResponse({ token: "access" });
  expect(session.hasToken()).toBe(true);
  change();
  expect(session.hasToken()).toBe(false);
});

test("a token that was sealed while the usual key was locked still signs in, and is then sealed with that key", () => {
  setSealingKey("cd".repeat(32));
  session.saveLoginResponse({ token: "access" });
  // The keys are tried in order: "ab" and "ef" fail, "cd" opens the token. Reading does not seal
  // it anew; the next setToken does, after which the spare keys can go.
  setSealingKey("ab".repeat(32), ["ef".repeat(32), "cd".repeat(32)]);
  expect(session.getToken()).toBe("access");
  session.setToken("renewed");
  setSealingKey("ab".repeat(32));
  expect(session.getToken()).toBe("renewed");
});

test("an answer without refresh token, user id or salt keeps the stored ones", () => {
  session.saveLoginResponse({ token: "first", refresh_token: "refresh", uid: "ann", salt: "salt" });
  // An empty refresh token is treated like the absent id and salt, while the token itself is
  // replaced in any case.
  session.saveLoginResponse({ token: "second", refresh_token: "" });
  expect([session.getToken(), session.getRefreshToken(), session.getUid(), session.getSalt()]).toEqual([
    "second",
    "refresh",
    "ann",
    "salt",
  ]);
});

test("while nobody is signed in, a missing id is not mine", () => {
  // getUid() is undefined here too, so a bare comparison would say true.
  expect(session.isMyUid(undefined)).toBe(false);
});
