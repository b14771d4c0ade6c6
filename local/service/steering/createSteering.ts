import { randomUUID } from "node:crypto";
import { decideApprovals } from "@local/service/auth/decideApprovals";
import { findChat, findMessage, type Message } from "@local/service/chat/Chat";
import { deleteMessages } from "@local/service/chat/deleteMessages";
import { listOrders } from "@local/service/order/GroupOrder";
import type { RecordedRequest, ServiceState } from "@local/service/ServiceState";
import { type AlbumPlan, addAlbum } from "@local/service/sample/addAlbum";
import { addChat, addGroups, type ChatPlan } from "@local/service/sample/addChat";
import { addFolder, type FolderPlan } from "@local/service/sample/addFolder";
import { addPosts } from "@local/service/sample/addSampleBoard";
import { addFriends } from "@local/service/sample/addSampleFriends";
import { addSamplePicture } from "@local/service/sample/sampleFiles";
import { addPeople } from "@local/service/sample/samplePeople";
import { notify } from "@local/service/social/notifications";
import { findPerson } from "@local/service/social/Person";
import { actAs } from "./actAs";
import { matchesPath } from "./Faults";
import { steerAnswers } from "./steerAnswers";

export type Steering = ReturnType<typeof createSteering>;

/** What a test can make the service do. Without the optional user id, it concerns everybody. */
export const createSteering = (state: ServiceState) => ({
  ...steerAnswers(state.faults),
  ...steerSessions(state),
  ...steerSocket(state),
  ...steerContent(state),
  ...readState(state),
});

const steerSessions = (state: ServiceState) => ({
  /** The answer of a finished login, for tests that are not about signing in. */
  signIn: (userId: string, deviceId = "test-device") => ({
    ...state.sessions.begin(userId, deviceId),
    salt: findPerson(state, userId).salt,
  }),
  issueZentuToken(userId: string) {
    const token = randomUUID();
    state.zentuTokens.set(token, findPerson(state, userId));
    return token;
  },
  /** The one-time code that was last sent to this phone number. */
  sentCode: (phone: string) => state.oneTimeCodes.get(phone)?.code ?? "",
  expireAccessTokens: (userId?: string) => state.sessions.expireAccessTokens(userId),
  /** Refuses the refresh tokens issued so far. Those of a later sign-in work as usual. */
  refuseRefreshTokens: (userId?: string) => state.sessions.refuseRefreshTokens(userId),
  requireApproval(required = true) {
    state.requiresApproval = required;
  },
  /** The decision is only pushed to a registered socket, so wait for `isRegistered` first. */
  approveLogin: (userId: string) => decideApprovals(state, userId, true),
  rejectLogin: (userId: string) => decideApprovals(state, userId, false),
});

const steerSocket = ({ connections }: ServiceState) => ({
  isRegistered: (userId: string) => connections.of(userId).length > 0,
  cutSocket: (userId?: string) => connections.cut(userId),
  silenceSocket: (userId?: string) => connections.silence(userId),
  /** Cuts the socket and lets no client connect until the returned function is called. */
  suspendSocket(userId?: string) {
    connections.unreachable = true;
    connections.cut(userId);
    return () => {
      connections.unreachable = false;
    };
  },
  /** Drops the pushes that `act` causes, while all sockets stay open. */
  withholdPushes(act: () => void) {
    connections.losesPushes = true;
    try {
      act();
    } finally {
      connections.losesPushes = false;
    }
  },
  refuseNextHandshake() {
    connections.refusals += 1;
  },
  push(userId: string, event: string, payload?: unknown) {
    for (const socket of connections.of(userId)) socket.emit(event, payload);
  },
});

const steerContent = (state: ServiceState) => ({
  as: (userId: string) => actAs(state, userId),
  /** Returns the chat's id. Nothing is pushed, so the app learns of the chat by its next fetch of the group list. */
  addChat: (plan: ChatPlan) => addChat(state, plan).id,
  addGroups: (memberIds: string[], count: number) => addGroups(state, memberIds, count),
  addPeople: (count: number) => addPeople(state, count),
  addFriends: (userId: string, count: number) => addFriends(state, userId, count),
  addAlbum: (plan: AlbumPlan) => addAlbum(state, plan).id,
  addPosts: (groupId: string, creatorId: string, count: number) =>
    addPosts(state, findChat(state, groupId), creatorId, count),
  addFolder: (plan: FolderPlan) => addFolder(state, plan),
  /** Stores a picture that can then be sent in `content.files`. */
  addPicture: (variant = 0) => addSamplePicture(state, variant),
  deleteMessages(groupId: string, messageIds: number[]) {
    const chat = findChat(state, groupId);
    const messages = messageIds.map((messageId) => findMessage(chat, messageId));
    deleteMessages(state, chat, messages);
  },
  notify: (userId: string, title: string, body: string) => notify(state, userId, title, body),
  /** Announces an app version by a push to connected clients, and to others at their next start. */
  announceVersion(version: number, { required = false, message = "<p>Faster start and small fixes.</p>" } = {}) {
    state.release = { version, required, message };
    state.connections.push([...state.people.keys()], "UpdateAppVersion", {
      version,
      message,
      required_update: required,
    });
  },
  /** `Infinity` lifts the limit, also for uploads that are under way. */
  limitUploads(bytesPerSecond: number) {
    state.uploadBytesPerSecond = bytesPerSecond;
  },
  /** From now on, the service sets a message's `created_at` itself and ignores the sender's. */
  setOwnCreatedAt() {
    state.echoesCreatedAt = false;
  },
});

const readState = (state: ServiceState) => ({
  requests: (path?: string): RecordedRequest[] =>
    state.requests.filter((request) => path === undefined || matchesPath(request.path, path)),
  /** The delivered messages, oldest first. */
  messages: (groupId: string): Message[] => structuredClone(state.chats.get(groupId)?.messages ?? []),
  scheduledMessages: (groupId: string): Message[] => structuredClone(state.chats.get(groupId)?.scheduled ?? []),
  member: (groupId: string, userId: string) => structuredClone(findChat(state, groupId).members.get(userId)),
  /** The names of the album's pictures, newest first; nothing when the album does not exist. */
  albumPictures: (albumId: string) => state.albums.get(albumId)?.images.map(({ name }) => name),
  /** All orders by group order, oldest first. The first one is the tea at Mina's table, from the sample data. */
  orders: () => structuredClone(listOrders(state)),
  /** The files of complete uploads, oldest first. */
  uploads: () => state.media.uploads(),
  readUpload: (url: string) => state.media.read(url),
});
