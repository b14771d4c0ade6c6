import { randomUUID } from "node:crypto";
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";

/** Another name and picture under which a person takes part in open chats. */
export interface AnonymousProfile {
  id: string;
  ownerId: string;
  name: string;
  avatar: string;
}

export function addAnonymousProfile(state: ServiceState, ownerId: string, name: string, avatar = ""): AnonymousProfile {
  const profile = { id: randomUUID(), ownerId, name, avatar };
  state.anonymousProfiles.set(profile.id, profile);
  return profile;
}

/** Returns nothing for the caller's own profile, which is used when the request has no `profile_id`. */
export function namedProfile({ state, body, me }: Call): AnonymousProfile | undefined {
  if (!body.has("profile_id") || body.text("profile_id") === me.id) return undefined;
  const profile = state.anonymousProfiles.get(body.text("profile_id"));
  if (profile?.ownerId !== me.id) throw new Refusal(403, "This is not your profile.");
  return profile;
}

export const toAnonymousUser = ({ id, name, avatar }: AnonymousProfile) => ({ id, name, avatar, is_default: false });
