/** Changes the password or the phone number of a signed-in person, and deletes the account. */
import { randomUUID } from "node:crypto";
import { isActive } from "@local/service/chat/Chat";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { redeemCode, sendCode, unusedPhone } from "./registrationRoutes";

function requirePassword({ body, me }: Call) {
  if (body.text("password") !== me.passwordDigest) throw new Refusal(400, "The password is incorrect.");
}

/** The owner of a folder cannot delete the account, since nobody would be left to answer the customers. */
const ownsFolder = ({ state, me }: Call) =>
  [...state.chats.values()].some(({ folderTerms, members }) => {
    const member = members.get(me.id);
    return folderTerms && isActive(member) && member.role === "OWNER";
  });

export const credentialRoutes: Routes = {
  "password/validate"(call) {
    requirePassword(call);
    call.me.verifyCode = randomUUID();
    return { verify_code: call.me.verifyCode };
  },

  "password/change"(call) {
    requirePassword(call);
    call.me.passwordDigest = call.body.text("new_password");
    return true;
  },

  "change-phone/request": ({ state, body, me }) => sendCode(state, unusedPhone(state, body.text("account")), me.salt),

  "change-phone/validate"({ state, body, me }) {
    const phone = unusedPhone(state, body.text("account"));
    redeemCode(state, phone, body.text("token"));
    me.phone = phone;
    return true;
  },

  "account/check-can-delete-account": (call) => ({ can_delete: !ownsFolder(call) }),

  "account/add-delete-reason"({ state, body, me }) {
    state.print(`${me.name} wants to leave: ${body.text("reason")}`);
    return true;
  },

  /** Keeps the person without a name, as the sender of their messages. */
  "account/delete"(call) {
    const { state, body, me } = call;
    if (body.text("verify_code") !== me.verifyCode) throw new Refusal(403, "Please confirm your password first.");
    if (ownsFolder(call)) throw new Refusal(400, "Hand your folders over or delete them first.");
    Object.assign(me, { name: "Deleted account", phone: "", email: "", avatar: "" });
    for (const session of state.sessions.of(me.id)) {
      state.sessions.end(session);
      state.connections.unregister(session);
    }
    return true;
  },
};
