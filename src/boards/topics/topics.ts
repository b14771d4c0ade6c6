/*
 * Holds the name and icon of each topic and hobby, and the lists from which the chooser makes its
 * chips. One map gives the look of a topic, both for showing a community's topic and for building
 * the offered entries, so the two agree. Names are kept as translation keys and become text only
 * when a component or `getOpenChatTopicName` translates them.
 */
import type { ComponentType } from "react";
import { HobbySubTopic, OpenChatTopic } from "@/database/records/OpenChat";
import { BriefcaseIcon } from "@/kit/icons/BriefcaseIcon";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { FlagIcon } from "@/kit/icons/FlagIcon";
import { GlobeIcon } from "@/kit/icons/GlobeIcon";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import type { TextKey, Translate } from "@/locales/translator";
import {
  BasketballIcon,
  BicycleIcon,
  FishIcon,
  FootballIcon,
  HeartIcon,
  MortarboardIcon,
  PaddleIcon,
  PaletteIcon,
  RunnerIcon,
  ShuttlecockIcon,
  TennisBallIcon,
} from "./topicIcons";

/**
 * What is needed to show a topic, without the topic itself, so that several topics can share one
 * look.
 */
interface TopicLook {
  nameKey: TextKey;
  Icon: ComponentType<IconProperties>;
}

export interface TopicEntry<Type> extends TopicLook {
  type: Type;
}

/**
 * The fallback of `getTopicLook`, also for a community without a topic.
 */
const OTHER: TopicLook = { nameKey: "title_open_chat_topic_other", Icon: MoreIcon };

/**
 * The key type includes undefined so that `get` accepts a missing topic. No entry has that key, so
 * the lookup ends at `OTHER`.
 */
const NAMED_TOPICS = new Map<OpenChatTopic | undefined, TopicLook>([
  [OpenChatTopic.LOVE, { nameKey: "title_open_chat_topic_love", Icon: HeartIcon }],
  [OpenChatTopic.BUSINESS, { nameKey: "title_open_chat_topic_business", Icon: BriefcaseIcon }],
  [OpenChatTopic.REGION, { nameKey: "title_open_chat_topic_region", Icon: LocationIcon }],
  [OpenChatTopic.COMMUNICATION, { nameKey: "title_open_chat_topic_communication", Icon: ChatIcon }],
  [OpenChatTopic.HOBBY, { nameKey: "title_open_chat_topic_hobby", Icon: PaletteIcon }],
  [OpenChatTopic.EDUCATION, { nameKey: "title_open_chat_topic_education", Icon: MortarboardIcon }],
  [OpenChatTopic.POLITICS, { nameKey: "title_open_chat_topic_politics", Icon: FlagIcon }],
]);

/** The service has more topics than are named here. All others are shown as "Other". */
export const getTopicLook = (topic: OpenChatTopic | undefined): TopicLook => NAMED_TOPICS.get(topic) ?? OTHER;

/**
 * The translator is passed in because this is a plain function, which cannot call the hook.
 */
export const getOpenChatTopicName = (topic: OpenChatTopic | undefined, t: Translate): string =>
  t(getTopicLook(topic).nameKey);

/**
 * Kept out of the map and of `OFFERED_TOPICS`, because it stands for no single topic.
 * `getTopicLook` would therefore show it as "Other".
 */
export const ALL_TOPICS: TopicEntry<OpenChatTopic> = {
  type: OpenChatTopic.ALL,
  nameKey: "title_open_chat_all_topic",
  Icon: GlobeIcon,
};

/**
 * The order here is the order of the chips. Region, communication, education and politics have a
 * look but are not offered, so a community with one of them shows its name elsewhere while no chip
 * is selected in the chooser. `OpenChatTopic.OTHER` is not in the map and gets its look from the
 * fallback.
 */
export const OFFERED_TOPICS = [
  OpenChatTopic.LOVE,
  OpenChatTopic.BUSINESS,
  OpenChatTopic.HOBBY,
  OpenChatTopic.OTHER,
].map((type): TopicEntry<OpenChatTopic> => ({ type, ...getTopicLook(type) }));

/**
 * Hobbies carry their looks directly, as no lookup by hobby exists here. The last entry has its
 * own text key, so it does not reuse `OTHER`. A new hobby needs an entry here to get a chip.
 */
export const OFFERED_HOBBIES: readonly TopicEntry<HobbySubTopic>[] = [
  { type: HobbySubTopic.BADMINTON, nameKey: "title_open_chat_topic_hobby_badminton", Icon: ShuttlecockIcon },
  { type: HobbySubTopic.TENNIS, nameKey: "title_open_chat_topic_hobby_tennis", Icon: TennisBallIcon },
  { type: HobbySubTopic.TABLE_TENNIS, nameKey: "title_open_chat_topic_hobby_pingpong", Icon: PaddleIcon },
  { type: HobbySubTopic.RIDING, nameKey: "title_open_chat_topic_hobby_cycling", Icon: BicycleIcon },
  { type: HobbySubTopic.RUNNING, nameKey: "title_open_chat_topic_hobby_running", Icon: RunnerIcon },
  { type: HobbySubTopic.FOOTBALL, nameKey: "title_open_chat_topic_hobby_football", Icon: FootballIcon },
  { type: HobbySubTopic.BASKETBALL, nameKey: "title_open_chat_topic_hobby_basketball", Icon: BasketballIcon },
  { type: HobbySubTopic.FISHING, nameKey: "title_open_chat_topic_hobby_fishing", Icon: FishIcon },
  { type: HobbySubTopic.OTHER, nameKey: "title_open_chat_topic_hobby_other", Icon: MoreIcon },
];
