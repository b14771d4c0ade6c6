/*
 * Signs people in and out. A password sign-in takes two calls: `login` stores a challenge and
 * returns it with the salt, then `login/validate` uses up that challenge and begins a session. The
 * other routes trade a Zentu token for a session, renew the tokens of a session or end it.
 */
import { randomInt, randomUUID } from "node:crypto";
import type { Fields } from "@local/service/http/Fields";
import { Refusal, Unauthorized } from "@local/service/http/Refusal";
import type { OpenRoutes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { findByAccount } from "@local/service/social/Person";
import { digest } from "./digest";

const WRONG_SIGN_IN = "The phone number or the password is incorrect.";

/**
 * The key uses the phone number of the person found, not the account as typed, so both steps of a
 * login reach the same challenge. Each device has its own.
 */
function readAttempt(state: ServiceState, body: Fields) {
  const person = findByAccount(state, body.text("account"));
  if (!person) throw new Refusal(400, WRONG_SIGN_IN);
  const deviceId = body.text("device_id");
  return { person, deviceId, key: `${person.phone} ${deviceId}` };
}

export const loginRoutes: OpenRoutes = {
  login({ state, body }) {
    const { person, key } = readAttempt(state, body);
    const verifyCode = randomUUID();
    state.loginChallenges.set(key, verifyCode);
    return { salt: person.salt, verify_code: verifyCode };
  },

  "login/validate"({ state, body }) {
    const { person, deviceId, key } = readAttempt(state, body);
    const verifyCode = state.loginChallenges.get(key);
    // Removed before the check, so a challenge serves one attempt, right or wrong. The next
    // attempt must start with `login` again.
    state.loginChallenges.delete(key);
    // For a stored digest P and a challenge C, the client must send digest(digest(P) + C).
    if (!verifyCode || body.text("password") !== digest(digest(person.passwordDigest) + verifyCode)) {
      throw new Refusal(400, WRONG_SIGN_IN);
    }
    // The session begins and its tokens go out even if approval is required. It is then marked as
    // waiting until `decideApprovals` settles it.
    const answer = { ...state.sessions.begin(person.id, deviceId, state.requiresApproval), salt: person.salt };
    if (!state.requiresApproval) return answer;
    // `randomInt` excludes its upper bound, so the number is from 10 to 99.
    return {
      ...answer,
      has_pending_login_request: true,
      login_request: { correct_number: randomInt(10, 100), user_id: person.id },
    };
  },

  "login-with-zentu"({ state, body }) {
    const token = body.text("token");
    const person = state.zentuTokens.get(token);
    if (!person) throw new Refusal(400, "This sign-in has expired.");
    state.zentuTokens.delete(token);
    return { ...state.sessions.begin(person.id, body.text("device_id")), salt: person.salt };
  },

  "token/refresh"({ state, token }) {
    // Here `token` is a refresh token: `renew` searches the sessions for it.
    const tokens = state.sessions.renew(token);
    if (!tokens) throw new Unauthorized();
    return tokens;
  },

  logout({ state, token }) {
    // An expired access token finds no session here, so it cannot sign out until it is renewed.
    const session = state.sessions.authorize(token);
    if (!session) throw new Unauthorized();
    state.sessions.end(session);
    state.connections.unregister(session);
  },
};
