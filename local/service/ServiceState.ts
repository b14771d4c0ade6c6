import type { Album } from "./albums/Album";
import { Sessions } from "./auth/Sessions";
import type { Category, Post } from "./boards/Board";
import type { Business } from "./business/Business";
import type { Chat } from "./chat/Chat";
import { MediaStore } from "./files/MediaStore";
import type { AnonymousProfile } from "./openChats/AnonymousProfile";
import type { GroupOrder } from "./order/GroupOrder";
import type { Item } from "./planner/Item";
import type { Planner } from "./planner/Planner";
import type { MemoIcon } from "./sample/memoIcons";
import type { Notification } from "./social/notifications";
import type { Person } from "./social/Person";
import { Connections } from "./socket/Connections";
import { Faults } from "./steering/Faults";

export interface RecordedRequest {
  /** The whole HTTP path, or the name of a request over the socket. */
  path: string;
  body: Record<string, unknown>;
  headers: Record<string, string | string[] | undefined>;
  userId: string | undefined;
}

export interface Release {
  version: number;
  required: boolean;
  message: string;
}

/** A registration or recovery that waits for the code sent to its phone. */
export interface OneTimeCode {
  code: string;
  salt: string;
}

/** Everything that one running service knows. */
export interface ServiceState {
  people: Map<string, Person>;
  anonymousProfiles: Map<string, AnonymousProfile>;
  chats: Map<string, Chat>;
  albums: Map<string, Album>;
  categories: Map<string, Category>;
  posts: Map<string, Post>;
  notifications: Map<string, Notification[]>;
  businesses: Map<string, Business>;
  groupOrders: Map<string, GroupOrder>;
  /** By user id. Read them with `plannerOf`, which creates a missing one. */
  planners: Map<string, Planner>;
  plannerItems: Map<string, Item>;
  sessions: Sessions;
  /** By phone number and device: the challenge that the second step of the login must answer. */
  loginChallenges: Map<string, string>;
  oneTimeCodes: Map<string, OneTimeCode>;
  recoveryTokens: Map<string, Person>;
  /** Tokens of the Zentu account service. Each is valid for one sign-in. */
  zentuTokens: Map<string, Person>;
  deliveryTimers: Map<string, NodeJS.Timeout>;
  media: MediaStore;
  memoIcons: MemoIcon[];
  connections: Connections;
  faults: Faults;
  requests: RecordedRequest[];
  release: Release;
  requiresApproval: boolean;
  uploadBytesPerSecond: number;
  /** Whether a message keeps the `created_at` that its sender gave it. Otherwise it gets the time of its arrival. */
  echoesCreatedAt: boolean;
  print(line: string): void;
  /** Returns the present time, but never the same one twice, so that no change can be missed by a fetch cursor. */
  stamp(): number;
}

export function createState(print: (line: string) => void): ServiceState {
  let lastStamp = 0;
  return {
    people: new Map(),
    anonymousProfiles: new Map(),
    chats: new Map(),
    albums: new Map(),
    categories: new Map(),
    posts: new Map(),
    notifications: new Map(),
    businesses: new Map(),
    groupOrders: new Map(),
    planners: new Map(),
    plannerItems: new Map(),
    sessions: new Sessions(),
    loginChallenges: new Map(),
    oneTimeCodes: new Map(),
    recoveryTokens: new Map(),
    zentuTokens: new Map(),
    deliveryTimers: new Map(),
    media: new MediaStore(),
    memoIcons: [],
    connections: new Connections(),
    faults: new Faults(),
    requests: [],
    release: { version: 0, required: false, message: "" },
    requiresApproval: false,
    uploadBytesPerSecond: Number.POSITIVE_INFINITY,
    echoesCreatedAt: true,
    print,
    stamp() {
      lastStamp = Math.max(Date.now(), lastStamp + 1);
      return lastStamp;
    },
  };
}
