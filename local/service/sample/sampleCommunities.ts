/*
 * Supplies the communities as plain data and changes no state. Ordinary ones are bare rows without
 * a member count, so only their position tells their size. The special ones pair such a row with a
 * count and with the chat details that make them special: a password, a limit, a ban on anonymous
 * accounts, a location or an approval. The limit is already reached, with 30 members of at most
 * 30. The password's MD5 digest is computed once, when the module loads.
 */
import { createHash } from "node:crypto";
import type { ChatDetails } from "@local/service/chat/Chat";

/**
 * The country is a two-letter code, or "WORLD" for a community that belongs to no single one. In
 * the rows below a sub-topic goes with "HOBBY" and with no other topic, and each "HOBBY" row has
 * one. "OTHER" occurs in both positions, so the two must not be confused when a row is read by
 * place.
 */
export type CommunityRow = [name: string, country: string, description: string, topic: string, subTopic?: string];

/**
 * The special communities take both the name and the digest from here, so a change reaches the row
 * and its password together. The password is kept readable because the digest cannot be turned
 * back into it. The entry that uses it also sets `is_has_password`, and the two belong together.
 */
export const PROTECTED_COMMUNITY = { name: "Quiet readers", password: "open-sesame" };

/** Communities that everybody can join at once, the largest first. */
export const PLAIN_COMMUNITIES: CommunityRow[] = [
  ["Morning runners", "KR", "Five easy kilometres along the river before work.", "HOBBY", "RUNNING"],
  ["서울 맛집 탐방", "KR", "매주 한 곳씩 새로운 식당을 함께 찾아갑니다.", "LOVE"],
  ["Freelancers table", "WORLD", "Rates, contracts and the clients who pay late.", "BUSINESS"],
  ["Cầu lông Sài Gòn", "VN", "Giao lưu mỗi tối thứ Ba và thứ Năm.", "HOBBY", "BADMINTON"],
  ["Language exchange", "WORLD", "Half an hour in your language, half an hour in mine.", "EDUCATION"],
  ["Night owls", "US", "For those who are still awake.", "LOVE"],
  ["한강 자전거 모임", "KR", "초보도 환영합니다. 헬멧은 꼭 챙겨 오세요.", "HOBBY", "RIDING"],
  ["Small shop owners", "US", "What sells, what does not, and why.", "BUSINESS"],
  ["Hà Nội cuối tuần", "VN", "Đi đâu, ăn gì vào cuối tuần này?", "REGION"],
  ["上海摄影散步", "CN", "带上相机，一起慢慢走。", "HOBBY", "OTHER"],
  ["Sunday football", "GB", "Seven a side, whatever the weather.", "HOBBY", "FOOTBALL"],
  ["Balcony gardeners", "DE", "Tomatoes on two square metres.", "OTHER"],
  ["부산 바다 낚시", "KR", "물때와 조황을 나눕니다.", "HOBBY", "FISHING"],
  ["New in town", "WORLD", "Just moved? So have we.", "LOVE"],
  ["Tennis partners", "US", "Find somebody at your level.", "HOBBY", "TENNIS"],
  ["Khởi nghiệp trẻ", "VN", "Chia sẻ kinh nghiệm năm đầu tiên.", "BUSINESS"],
  ["東京の喫茶店", "JP", "静かな喫茶店を教え合いましょう。", "REGION"],
  ["Film club", "FR", "One film a week, no spoilers before Sunday.", "ENTERTAINMENT"],
  ["점심시간 탁구", "KR", "삼십 분이면 충분합니다.", "HOBBY", "TABLE_TENNIS"],
  ["Pickup basketball", "US", "Who has a ball, and which court is free?", "HOBBY", "BASKETBALL"],
  ["Town hall", "US", "Local matters, in a civil tone.", "POLITICS"],
  ["Home bakers", "WORLD", "Show your loaf, even the flat ones.", "FOOD"],
  ["스타트업 디자이너", "KR", "혼자 일하는 디자이너들의 피드백 방입니다.", "BUSINESS"],
  ["Bạn bốn phương", "VN", "Làm quen và trò chuyện mỗi ngày.", "LOVE"],
  ["Slow travel", "WORLD", "Trains, ferries and long stays.", "TRAVEL"],
  ["北京羽毛球", "CN", "周末约球，水平不限。", "HOBBY", "BADMINTON"],
  ["Daily small talk", "WORLD", "How was your day?", "COMMUNICATION"],
  ["Board game nights", "DE", "We bring the games and explain the rules.", "GAME"],
  ["Amigos de Madrid", "ES", "Planes sencillos para conocer gente.", "LOVE"],
  ["아침 영어 공부", "KR", "하루 한 문장씩 인증합니다.", "EDUCATION"],
  ["Chạy bộ Đà Nẵng", "VN", "Năm giờ sáng ở bờ biển.", "HOBBY", "RUNNING"],
  ["Remote work", "WORLD", "Desks, habits and time zones.", "CAREER"],
  ["Cat people", "JP", "Pictures are required.", "OTHER"],
  ["제주 한 달 살기", "KR", "숙소와 동네 정보를 나눕니다.", "REGION"],
  ["Gravel riders", "IT", "Routes away from the traffic.", "HOBBY", "RIDING"],
  ["外贸交流", "CN", "物流、报关和展会消息。", "BUSINESS"],
  ["Pen pals", "WORLD", "Long letters, slow answers.", "LOVE"],
  ["Lake anglers", "US", "Catch, photograph, release.", "HOBBY", "FISHING"],
  ["Học vẽ màu nước", "VN", "Mỗi tuần một bài tập nhỏ.", "HOBBY", "OTHER"],
];

/** Communities with a condition for joining, and one that has a location. */
export const SPECIAL_COMMUNITIES: [row: CommunityRow, memberCount: number, details: Partial<ChatDetails>][] = [
  [
    [PROTECTED_COMMUNITY.name, "WORLD", "We read for an hour, then we talk.", "HOBBY", "OTHER"],
    31,
    {
      settings: { is_has_password: true },
      passwordDigest: createHash("md5").update(PROTECTED_COMMUNITY.password).digest("hex"),
    },
  ],
  [["Supper for thirty", "KR", "One long table, once a month.", "LOVE"], 30, { info: { max_member: 30 } }],
  [["Founders circle", "US", "Real names only, please.", "BUSINESS"], 29, { info: { allow_anonymous_account: false } }],
  [
    ["망원동 이웃들", "KR", "동네 소식과 나눔.", "REGION"],
    32,
    { info: { enable_location: true, origin_location: { input_name: "망원동" } }, distanceKm: 1.204 },
  ],
  [
    ["Chamber choir", "GB", "The conductor admits new voices.", "OTHER"],
    12,
    { settings: { member_need_to_approve: true } },
  ],
];
