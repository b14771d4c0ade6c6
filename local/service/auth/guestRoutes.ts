/** Sessions for people without an account. Each gets a new person, since what guests say of themselves is unproved. */
import { randomUUID } from "node:crypto";
import { findOpenFolder } from "@local/service/chat/folderLinks";
import type { OpenRoutes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { addPerson } from "@local/service/social/Person";

/**
 * Adds a person with a new id for every call, even if name and phone are the same as before, and
 * signs them in at once.
 */
function admitGuest(state: ServiceState, name: string, phone: string, deviceId: string) {
  const id = randomUUID();
  // The random digest is not returned, so the guest gets no password to sign in with later.
  const noPassword = { salt: "", passwordDigest: randomUUID() };
  addPerson(state, { id, name, phone, isGuest: true, ...noPassword, avatar: "", email: "", country: "" });
  return state.sessions.begin(id, deviceId);
}

export const guestRoutes: OpenRoutes = {
  "login/anonymous": ({ state, body }) => admitGuest(state, "Guest", "", body.text("device_id")),

  "login/web"({ state, body }) {
    // The result is not needed. If this throws, no person has been added yet.
    findOpenFolder(state, body.text("folder_id"));
    return admitGuest(state, body.text("name"), body.text("phone"), body.text("device_name"));
  },
};
