/*
 * Sets, changes and checks a person's PIN, which is kept as a digest. Someone who forgot it gives
 * the account's password to `pincode/forgot`, which allows that one session to call
 * `pincode/setup` again.
 */
import { randomUUID } from "node:crypto";
import { Refusal } from "@local/service/http/Refusal";
import type { Routes } from "@local/service/http/Route";
import type { Person } from "@local/service/social/Person";
import type { Session } from "./Sessions";

export interface Pin {
  digest: string;
  /** The sessions that may set a new PIN, because they have given the account's password since this one was set. */
  forgottenBy: Set<Session | undefined>;
}

/**
 * Replaces the whole PIN, so the permissions collected in the old `forgottenBy` end with it.
 */
export function setPin(person: Person, digest: string) {
  person.pin = { digest, forgottenBy: new Set() };
}

/**
 * A missing PIN throws, while a wrong one gives `false`. `pincode/validate` passes that on as its
 * answer, and `requirePin` turns it into a refusal.
 */
function isPinOf({ pin }: Person, digest: string): boolean {
  if (!pin) throw new Refusal(400, "You have not set a PIN code yet.");
  return pin.digest === digest;
}

export function requirePin(person: Person, digest: string) {
  if (!isPinOf(person, digest)) throw new Refusal(400, "The PIN code is incorrect.");
}

export const pinRoutes: Routes = {
  "pincode/setup"({ body, me, session }) {
    if (me.pin && !me.pin.forgottenBy.has(session)) throw new Refusal(400, "You have set a PIN code already.");
    setPin(me, body.text("pincode"));
    return true;
  },

  "pincode/change"({ body, me }) {
    requirePin(me, body.text("old_pincode"));
    setPin(me, body.text("new_pincode"));
    return true;
  },

  "pincode/validate": ({ body, me }) => isPinOf(me, body.text("pincode")),

  "pincode/forgot"({ body, me, session }) {
    if (body.text("password") !== me.passwordDigest) throw new Refusal(400, "The password is incorrect.");
    // Without a PIN there is nothing to mark, and `pincode/setup` is open anyway.
    me.pin?.forgottenBy.add(session);
    return { verify_code: randomUUID() };
  },
};
