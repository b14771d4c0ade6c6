import { randomUUID } from "node:crypto";
import { findMembership, type Message } from "@local/service/chat/Chat";
import { sendMessage } from "@local/service/chat/sendMessage";
import { Fields } from "@local/service/http/Fields";
import { routes } from "@local/service/http/routes";
import { planAs } from "@local/service/planner/planAs";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson } from "@local/service/social/Person";

/** Acts as another member, with the same rules and pushes as over HTTP, but without recording and without faults. */
export function actAs(state: ServiceState, userId: string) {
  const me = findPerson(state, userId);

  function post(path: string, body: Record<string, unknown> = {}): unknown {
    const route = routes.get(path);
    if (!route) throw new Error(`The local service has no operation ${path}.`);
    return route({ state, body: new Fields(body), me });
  }
  const onMessage = (operation: string, groupId: string, messageId: number, more = {}) => {
    post(`/chat/v1/message/${operation}`, { group_id: groupId, message_id: messageId, ...more });
  };

  return {
    /** Calls any operation by its whole path. A refusal is thrown. */
    post,
    planner: planAs(state, userId),
    /** `fields` replace those of the message: `type`, `content`, `mentions`, `schedule_at`. */
    send(groupId: string, text: string, fields: Record<string, unknown> = {}): Message {
      const body = { id: randomUUID(), group_id: groupId, type: "TEXT", content: { message: text }, ...fields };
      return structuredClone(sendMessage({ state, body: new Fields(body), me }).message);
    },
    /** Marks messages as seen up to this number, or up to the newest. */
    see(groupId: string, messageId?: number) {
      onMessage("seen", groupId, messageId ?? findMembership(state, groupId, userId).chat.lastNumber);
    },
    react: (groupId: string, messageId: number, emoji: string) =>
      onMessage("react", groupId, messageId, { reaction_type: emoji }),
    edit: (groupId: string, messageId: number, text: string) =>
      onMessage("update", groupId, messageId, { content: { message: text } }),
    recall: (groupId: string, messageId: number) => onMessage("recall", groupId, messageId),
    requestFriendship(otherId: string) {
      post("/social/v1/friend/request", { uid: otherId });
    },
  };
}
