/*
 * Registers people and recovers accounts by one-time codes. A first call stores a code under the
 * phone number, and a second redeems it and begins a session. Recovery has a third step,
 * `password/setup`, which accepts only the access token that the second one returned. The code
 * helpers also serve the change of a phone number.
 */
import { randomInt, randomUUID } from "node:crypto";
import { Refusal } from "@local/service/http/Refusal";
import type { OpenRoutes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { addPerson, findByAccount, type Person, withPlus } from "@local/service/social/Person";

export function sendCode(state: ServiceState, phone: string, salt: string) {
  // The upper bound is excluded, so the code runs from 100000 to 999999 and has six digits.
  const code = String(randomInt(100_000, 1_000_000));
  // A new request for the same phone replaces the earlier code, so only the latest one counts.
  state.oneTimeCodes.set(phone, { code, salt });
  state.print(`One-time code for ${phone}: ${code}`);
  return { salt, verify_code: randomUUID() };
}

export function redeemCode(state: ServiceState, phone: string, code: string) {
  const sent = state.oneTimeCodes.get(phone);
  // If no code was sent, `sent` is undefined and differs from any text, so this refuses too.
  if (sent?.code !== code) throw new Refusal(400, "The code is incorrect.");
  state.oneTimeCodes.delete(phone);
  return sent;
}

/**
 * Returns the number in the form under which its code is stored. Both steps must go through here,
 * or the second would not find the code.
 */
export function unusedPhone(state: ServiceState, account: string): string {
  if (findByAccount(state, account)) throw new Refusal(409, "This phone number is already registered.");
  return withPlus(account);
}

/**
 * The name is compared only if given: the first step of recovery passes it, the second does not.
 * Case and outer spaces in the typed name do not matter, so " MINA " matches "Mina".
 */
function personToRecover(state: ServiceState, account: string, name?: string): Person {
  const person = findByAccount(state, account);
  if (!person || (name !== undefined && name.trim().toLowerCase() !== person.name.toLowerCase())) {
    throw new Refusal(404, "No account matches these details.");
  }
  return person;
}

function beginRecovery(state: ServiceState, account: string, name: string) {
  const { phone, salt } = personToRecover(state, account, name);
  return sendCode(state, phone, salt);
}

export const registrationRoutes: OpenRoutes = {
  register: ({ state, body }) => sendCode(state, unusedPhone(state, body.text("account")), randomUUID()),

  "register/validate"({ state, body }) {
    const phone = unusedPhone(state, body.text("account"));
    // Read before the code is redeemed, so that a failure here does not use it up.
    const details = { id: randomUUID(), phone, name: body.text("name"), passwordDigest: body.text("password") };
    const deviceId = body.text("device_id");
    // The salt must be the one sent with the code, as the client was given it before it sent the
    // password.
    const { salt } = redeemCode(state, phone, body.text("token"));
    addPerson(state, { ...details, salt, avatar: "", email: "", country: "" });
    return { ...state.sessions.begin(details.id, deviceId), salt };
  },

  "password/forgot": ({ state, body }) => beginRecovery(state, body.text("target"), body.text("name")),

  "forgot-password": ({ state, body }) => beginRecovery(state, body.text("account"), body.text("name")),

  "forgot-password/validate"({ state, body }) {
    const person = personToRecover(state, body.text("account"));
    const deviceId = body.text("device_id");
    redeemCode(state, person.phone, body.text("token"));
    const tokens = state.sessions.begin(person.id, deviceId);
    // Ties the permission to set a password to this one access token. Other sessions of the person
    // do not get it.
    state.recoveryTokens.set(tokens.token, person);
    return { ...tokens, salt: person.salt };
  },

  "password/setup"({ state, body, token }) {
    const person = state.recoveryTokens.get(token);
    if (!person) throw new Refusal(403, "Please ask for a new code.");
    person.passwordDigest = body.text("password");
    // One recovery allows one new password.
    state.recoveryTokens.delete(token);
  },
};
