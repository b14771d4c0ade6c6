/** Chats of any length, for long histories and measurements. */
import { appendMessage, createHistoryLine, createMessage } from "@local/service/chat/appendMessage";
import { type Chat, type ChatDetails, createChat, type GroupType, type Message } from "@local/service/chat/Chat";
import type { ServiceState } from "@local/service/ServiceState";
import { makeSampleCards } from "./sampleCards";
import { addSamplePicture } from "./sampleFiles";

export interface ChatPlan extends Omit<ChatDetails, "type" | "createdAt"> {
  type?: GroupType;
  /** How many messages follow the history line with which a group begins. Each text starts with "#" and its number. */
  messages?: number;
  /** "mixed": texts of very different heights, some of them replies. "cards": a text, then notes and cards. */
  content?: "mixed" | "short" | "pictures" | "cards";
  /** How many of the newest messages nobody has read; the last member wrote them. */
  unread?: number;
  endsAt?: number;
}

const SPACING_MS = 7 * 60_000;
const TEXTS = [
  "Sounds good.",
  "I finished the third chapter on the train this morning and nearly missed my stop.",
  "네, 좋아요!",
  "Three things for next time:\n1. bring the map\n2. book the back room\n3. agree on the next book",
  "Mình nghĩ đoạn kết hơi vội, nhưng nhân vật chính thì rất đáng nhớ.",
  "Yes!",
  "What stayed with me is how little happens on the surface. Two people walk along a river for a whole afternoon and talk about the weather, the ferry and the price of pears, and only on the way home do you notice that they have said goodbye to each other. I read it twice to see how it is done, and I still cannot point at the sentence.",
  "다음 모임은 토요일 오후가 어떨까요? 저는 두 시 이후면 언제든 괜찮습니다.",
  "Same here",
];

export function beginChat(state: ServiceState, details: ChatDetails): Chat {
  const chat = createChat(state, details);
  const [ownerId] = details.memberIds;
  if (ownerId && chat.type !== "PERSONAL") {
    appendMessage(state, chat, createHistoryLine(chat, ownerId, "GROUP_CREATED", [], chat.createdAt));
  }
  return chat;
}

export function markRead(chat: Chat, upTo = chat.lastNumber) {
  for (const member of chat.members.values()) {
    member.latestSeen = Math.max(member.latestSeen, upTo);
    member.latestReceived = chat.lastNumber;
  }
}

export function addChat(state: ServiceState, plan: ChatPlan): Chat {
  const { type = "NORMAL", memberIds, messages = 0, content = "mixed", unread = 0, endsAt = Date.now() } = plan;
  const name = plan.name ?? (type === "PERSONAL" ? "" : `Group ${state.chats.size + 1}`);
  const chat = beginChat(state, { ...plan, type, name, createdAt: endsAt - messages * SPACING_MS });
  const cards = content === "cards" ? makeSampleCards(state) : [];
  function compose(index: number): [string, Message["content"]] {
    if (content === "pictures") return ["MEDIA", { files: [addSamplePicture(state, index)] }];
    if (content !== "cards" || index === 1) return ["TEXT", textContent(chat, content !== "short")];
    // Counted from the end, so that chats of different lengths open on the same cards.
    const place = messages - index;
    const card = place % 2 === 1 ? cards[((place - 1) / 2) % cards.length] : undefined;
    return card ? [card[1], card[2]] : ["EXTEND_MESSAGE", { title: "Note", message: textContent(chat, false).message }];
  }
  for (let index = 1; index <= messages; index++) {
    const turn = index > messages - unread ? -1 : scatter(index, memberIds.length);
    const creatorId = memberIds.at(turn);
    if (!creatorId) throw new Error("A chat with messages needs members.");
    const time = chat.createdAt + index * SPACING_MS;
    appendMessage(state, chat, createMessage(chat, creatorId, ...compose(index), time));
  }
  markRead(chat, chat.lastNumber - unread);
  return chat;
}

/** Returns the groups' ids. "Group 1" is the newest. */
export const addGroups = (state: ServiceState, memberIds: string[], count: number): string[] =>
  Array.from({ length: count }, (_, index) => {
    const endsAt = Date.now() - (index + 1) * SPACING_MS;
    return addChat(state, { name: `Group ${index + 1}`, memberIds, messages: 1, endsAt }).id;
  });

function textContent(chat: Chat, isMixed: boolean) {
  const number = chat.lastNumber + 1;
  if (!isMixed) return { message: `#${number}` };
  const quoted = number % 17 === 0 ? chat.messages.at(-5) : undefined;
  return {
    message: `#${number} ${TEXTS[scatter(number, TEXTS.length)]}`,
    ...(quoted && { quoteMessage: { message_id: quoted.message_id, creator_id: quoted.creator_id } }),
  };
}

/** Returns a number that looks random but is the same in every run. */
const scatter = (seed: number, limit: number) => (Math.imul(seed, 2654435761) >>> 11) % limit;
