import type { Measurement } from "./Measurement";
import { measureAlbum } from "./measureAlbum";
import { measureBoard, measureComments } from "./measureBoard";
import { measureBusySending, measurePushBurst } from "./measureBusyLine";
import { measureCards, measureConversation, measureMemory } from "./measureConversation";
import { measureDatabase } from "./measureDatabase";
import { measureFriends } from "./measureFriends";
import { measureList } from "./measureList";
import { measureMemberList } from "./measureMemberList";
import { measureMentionList } from "./measureMentionList";
import { measureLargeGroup, measureMessagePaint } from "./measureMessagePaint";
import { measurePanel, measureStorage } from "./measurePanel";
import { measurePictures } from "./measurePictures";
import { measurePlanner } from "./measurePlanner";
import { measureSharing } from "./measureSharing";
import { measureStart } from "./measureStart";

/** The measurements of `npm run bench`, in this order. */
export const measurements: Record<string, Measurement> = {
  start: measureStart,
  message: measureMessagePaint,
  group: measureLargeGroup,
  mention: measureMentionList,
  members: measureMemberList,
  send: measureBusySending,
  push: measurePushBurst,
  list: measureList,
  friends: measureFriends,
  database: measureDatabase,
  conversation: measureConversation,
  cards: measureCards,
  share: measureSharing,
  memory: measureMemory,
  pictures: measurePictures,
  album: measureAlbum,
  panel: measurePanel,
  storage: measureStorage,
  board: measureBoard,
  comments: measureComments,
  planner: measurePlanner,
};
