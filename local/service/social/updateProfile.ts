import { markChanged } from "@local/service/chat/Chat";
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import { toProfile } from "./Person";

/** In the easternmost time zone, a day begins 14 hours earlier than in UTC. */
const EARLIEST_ZONE_MILLISECONDS = 14 * 60 * 60 * 1000;

/** Changes the fields that the request contains; when one is refused, none is changed. */
export function updateProfile({ state, body, me }: Call) {
  const name = body.carries("name") ? (body.has("name") ? body.text("name").trim() : "") : me.name;
  if (!name) throw new Refusal(400, "Please enter a name.");
  if (body.time("birthday") > Date.now() + EARLIEST_ZONE_MILLISECONDS) {
    throw new Refusal(400, "A birthday cannot lie in the future.");
  }
  Object.assign(me, {
    name,
    gender: body.has("gender") ? body.integer("gender") : me.gender,
    birthday: body.has("birthday") ? body.text("birthday") : me.birthday,
    address: body.has("address") ? body.record("address") : me.address,
    avatar: body.has("avatar") ? body.text("avatar") : me.avatar,
  });
  for (const chat of state.chats.values()) if (chat.members.has(me.id)) markChanged(state, chat);
  return toProfile(state, me, me);
}
