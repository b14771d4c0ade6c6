/** The real messaging feature, database and socket with a local service, without a page. Import it first. */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { beforeEach, expect, vi } from "vitest";
import type { DesktopNotification } from "@/bridge/records";
import type { Group } from "@/database/records/Group";
import { type Message, MessageModel } from "@/database/records/Message";
import type { UnsentMessage } from "@/database/records/messageBuilders";
import { compareMessages } from "@/database/records/messageOrder";
import { getGroup } from "@/database/repositories/groups";
import { getMessage } from "@/database/repositories/messageQueries";
import { messaging } from "@/messaging/feature";
import { submitMessage } from "@/messaging/sending/submitMessage";
import { getChatStore } from "@/messaging/store/chatStore";
import { featureClearingPort } from "@/services/session/clearSession";
import { connectSocket } from "@/services/socket/socketClient";
import { onRegistered, registerListener } from "@/services/socket/socketEvents";
import { shortenTimeouts } from "@/services/timeouts";
import { setUpClientSession } from "./clientSession";

export const eventually = <Value>(read: () => Value) => expect.poll(read, { interval: 5 });

/** Returns "2 Hello", "SENDING Hello", "3 recalled" or "1 HISTORY". */
const describe = ({ state, message_id, is_recalled, content, type }: Message) =>
  `${state ?? message_id} ${is_recalled ? "recalled" : (content.message ?? type)}`;

/**
 * Before each test, Mina is signed in and online. Her first window shows a group with Daniel, in which the number 1 is
 * a history line.
 */
export function setUpMessaging() {
  const client = setUpClientSession();
  let catchUps = 0;

  registerListener(messaging.socketEvents ?? {});
  featureClearingPort.fill(messaging.clear ? [messaging.clear] : []);
  onRegistered(async (registration) => {
    await messaging.afterRegister?.(registration);
    catchUps += 1;
  });

  async function comeOnline(connect: () => void): Promise<void> {
    const before = catchUps;
    connect();
    await eventually(() => catchUps).toBeGreaterThan(before);
  }

  const chat = {
    id: "",
    notifications: [] as DesktopNotification[],
    signIn: client.signIn,
    get steer() {
      return client.steer;
    },
    get daniel() {
      return client.steer.as(daniel.id);
    },
    /** Acts as Mina on another device. */
    get elsewhere() {
      return client.steer.as(mina.id);
    },

    build: (text: string, scheduleAt?: Date): UnsentMessage =>
      MessageModel.generateTextMessage(chat.id, mina.id, text, undefined, [], scheduleAt),
    /** Enters a message and returns its unsent row. */
    async send(text: string, scheduleAt?: Date): Promise<Message> {
      const message = chat.build(text, scheduleAt);
      await submitMessage(message);
      return MessageModel.toRow(message);
    },

    rows: async (groupId?: string): Promise<Message[]> => (await getMessage(groupId ?? chat.id)).sort(compareMessages),
    /** The stored messages, without history lines. */
    lines: async (groupId?: string): Promise<string[]> =>
      (await chat.rows(groupId)).map(describe).filter((line) => !line.endsWith(" HISTORY")),
    group: (): Promise<Group | null> => getGroup(chat.id),
    requests: (path: string) => client.steer.requests(path).map(({ body }) => body),

    /**
     * Nothing is pushed until the returned function is called. Its promise resolves when the app has fetched
     * everything.
     */
    cutSocket(): () => Promise<void> {
      const restore = client.steer.suspendSocket();
      return () => comeOnline(restore);
    },
  };

  beforeEach(async () => {
    chat.notifications = [];
    vi.stubGlobal("window", {
      desktopBridge: { sendNotification: (shown: DesktopNotification) => chat.notifications.push(shown) },
    });
    vi.spyOn(console, "warn").mockImplementation(() => {});
    shortenTimeouts({ firstReconnection: 10, longestReconnection: 20, socketCheck: 20, fetchRetry: 20 });
    await client.signIn(mina.id);
    messaging.clear?.();
    chat.id = client.steer.addChat({ memberIds: [mina.id, daniel.id], name: "Studio", messages: 0 });
    getChatStore().setSelectedGroups([chat.id]);
    await comeOnline(connectSocket);
    return () => vi.restoreAllMocks();
  });

  return chat;
}
