/** The additional settings of an open chat. */

export enum OpenChatTopic {
  /** Only used as a filter; no community has this value. */
  ALL = "ALL",
  FANDOM = "FANDOM",
  HEALTHY = "HEALTHY",
  TRAVEL = "TRAVEL",
  SPORT = "SPORT",
  GAME = "GAME",
  CAREER = "CAREER",
  ENTERTAINMENT = "ENTERTAINMENT",
  FRIENDSHIP = "FRIENDSHIP",
  BEAUTY_FASHION = "BEAUTY_FASHION",
  FOOD = "FOOD",
  LOVE = "LOVE",
  BUSINESS = "BUSINESS",
  REGION = "REGION",
  COMMUNICATION = "COMMUNICATION",
  HOBBY = "HOBBY",
  EDUCATION = "EDUCATION",
  POLITICS = "POLITICS",
  OTHER = "OTHER",
}

export enum HobbySubTopic {
  BADMINTON = "BADMINTON",
  TENNIS = "TENNIS",
  TABLE_TENNIS = "TABLE_TENNIS",
  FOOTBALL = "FOOTBALL",
  BASKETBALL = "BASKETBALL",
  VOLLEYBALL = "VOLLEYBALL",
  BASEBALL = "BASEBALL",
  GOLF = "GOLF",
  RIDING = "RIDING",
  RUNNING = "RUNNING",
  FISHING = "FISHING",
  SWIMMING = "SWIMMING",
  CLIMBING = "CLIMBING",
  OTHER = "OTHER",
}

export enum RoomView {
  ACTIVITY = "ACTIVITY",
  CHAT = "CHAT",
  POST = "POST",
}

export enum OpenChatProfileType {
  ANONYMOUS = "ANONYMOUS",
  DEFAULT = "DEFAULT",
}

export interface OpenChatInfo {
  /** A country's code, or "WORLD". */
  country?: string;
  max_member?: number;
  topic?: OpenChatTopic;
  /** Can only be chosen for the topic HOBBY, but is kept when the topic changes. */
  sub_topic?: HobbySubTopic;
  allow_anonymous_account?: boolean;
  enable_location?: boolean;
  origin_location?: { input_name?: string };
  /** The view that a member sees first on a phone. */
  default_room_view?: RoomView;
  description?: string;
  display_description?: string;
  notification_new_message?: boolean;
  /** Whether members have to take part under their own profile instead of an anonymous one. */
  is_default_profile?: boolean;
}

export interface OpenChatSettings {
  /** The MD5 digest of the entrance password. It is only sent to the service and never stored. */
  password?: string;
  is_has_password?: boolean;
  allow_view_old_message_on_join?: boolean;
  member_need_to_approve?: boolean;
  is_holiday?: boolean;
}
