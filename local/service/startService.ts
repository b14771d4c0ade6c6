import { once } from "node:events";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { answerRequest } from "./http/answerRequest";
import { openSlowLine } from "./openSlowLine";
import { createState } from "./ServiceState";
import { addSampleBelongings } from "./sample/addSampleBelongings";
import { addSampleBoard } from "./sample/addSampleBoard";
import { addSampleBusinesses } from "./sample/addSampleBusinesses";
import { addSampleChats } from "./sample/addSampleChats";
import { addSampleCommunities } from "./sample/addSampleCommunities";
import { addSampleFriends } from "./sample/addSampleFriends";
import { addSamplePlanner } from "./sample/addSamplePlanner";
import { addMemoIcons } from "./sample/memoIcons";
import { PROTECTED_COMMUNITY } from "./sample/sampleCommunities";
import { addSamplePeople, sampleAccounts } from "./sample/samplePeople";
import { attachSocket } from "./socket/attachSocket";
import { createSteering, type Steering } from "./steering/createSteering";

export interface ServiceOptions {
  /** False for tests that create their own chats: the service then starts with sample people and businesses only. */
  sampleChats?: boolean;
  /** Gets the one-time codes, which a real service would send by text message. */
  print?: (line: string) => void;
  /** By how many milliseconds all that it sends is late. `npm test -- --delay` sets it for the whole-app tests. */
  delay?: number;
}

export interface LocalService {
  /** The origin, without a trailing slash. Media are under `/media/`, flags under `/template/icon/flag/`. */
  url: string;
  accounts: typeof sampleAccounts;
  /** The sample community that asks for a password. */
  community: typeof PROTECTED_COMMUNITY;
  steer: Steering;
  close(): Promise<void>;
}

/** Starts an independent back end on a free loopback port. `close` ends it and forgets its state. */
export async function startService({
  sampleChats = true,
  print = console.log,
  delay = Number(process.env.QUILLET_DELAY ?? 0),
}: ServiceOptions = {}) {
  const state = createState(print);
  addSamplePeople(state);
  addSampleBusinesses(state);
  addMemoIcons(state);
  if (sampleChats) addSampleBelongings(state);
  if (sampleChats) addSampleChats(state);
  if (sampleChats) addSampleBoard(state);
  if (sampleChats) addSampleFriends(state);
  if (sampleChats) addSampleCommunities(state);
  if (sampleChats) addSamplePlanner(state);

  const server = createServer({ requestTimeout: 0 }, (request, response) => {
    void answerRequest(state, request, response);
  });
  // Idle connections are never closed, since the client might be sending a request at that very moment.
  server.keepAliveTimeout = 0;
  const sockets = attachSocket(state, server);
  await once(server.listen(0, "127.0.0.1"), "listening");
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const slowLine = delay > 0 ? await openSlowLine(url, delay) : undefined;

  const service: LocalService = {
    url: slowLine?.url ?? url,
    accounts: sampleAccounts,
    community: PROTECTED_COMMUNITY,
    steer: createSteering(state),
    async close() {
      for (const timer of state.deliveryTimers.values()) clearTimeout(timer);
      state.connections.cut();
      const closed = sockets.close();
      server.closeAllConnections();
      await closed;
      await slowLine?.close();
      await state.media.remove();
    },
  };
  return service;
}
