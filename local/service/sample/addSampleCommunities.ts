/*
 * Adds the open communities and gives Mina and Daniel anonymous profiles. It completes an open
 * chat that the sample chats have made, so those have to be added first. The number of chats so
 * far serves as the seed for each new community and decides its picture, its members and its age.
 * Adding or removing earlier chats therefore changes how all the communities turn out.
 */
import { addPost } from "@local/service/boards/Board";
import { appendMessage, createMessage } from "@local/service/chat/appendMessage";
import { type Chat, type ChatDetails, findChat, findMembership } from "@local/service/chat/Chat";
import { addAnonymousProfile } from "@local/service/openChats/AnonymousProfile";
import type { ServiceState } from "@local/service/ServiceState";
import { beginChat, markRead } from "./addChat";
import { sampleChatIds } from "./addSampleChats";
import { type CommunityRow, PLAIN_COMMUNITIES, SPECIAL_COMMUNITIES } from "./sampleCommunities";
import { daniel, mina, sampleAccounts } from "./samplePeople";

const DAY_MS = 24 * 60 * 60_000;

/** Draws hills in a different hue for each community, so that neighbours in the list do not look alike. */
function addHills(state: ServiceState, seed: number): string {
  // Neighbouring seeds lie 67 degrees apart: seed 5 gives 335, and seed 6 gives 402 - 360 = 42. As
  // 67 and 360 have no common factor, a hue returns only after 360 seeds.
  const hue = (seed * 67) % 360;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="400" viewBox="0 0 120 80">
<path fill="hsl(${hue} 70% 88%)" d="M0 0h120v80H0z"/>
<circle cx="${35 + ((seed * 23) % 50)}" cy="28" r="9" fill="#fffaf0"/>
<path fill="hsl(${hue} 50% 66%)" d="M0 56Q${20 + ((seed * 13) % 40)} 26 70 50t50-6v36H0z"/>
<path fill="hsl(${hue} 45% 44%)" d="M0 62q30 12 60-2t60 4v16H0z"/>
</svg>`;
  const content = Buffer.from(svg);
  // The size is the number of bytes in the buffer. The ratio goes with the 600 by 400 of the
  // drawing, as a percentage of width to height, and must change with it.
  return state.media.add({ name: "Hills.svg", mediaType: "image/svg+xml", content, size: content.length, ratio: 150 })
    .url;
}

/**
 * Skips the name at the head of the row, which is kept on the chat itself.
 */
const toInfo = ([, country, description, topic, sub_topic]: CommunityRow) => ({
  country,
  description,
  topic,
  sub_topic,
  max_member: 100,
  allow_anonymous_account: true,
});

function say(state: ServiceState, chat: Chat, userId: string, message: string, time: number) {
  appendMessage(state, chat, createMessage(chat, userId, "TEXT", { message }, time));
  markRead(chat);
}

/** Their members are the people who cannot sign in, so every sample account can join them. */
function addCommunity(state: ServiceState, row: CommunityRow, memberCount: number, details: Partial<ChatDetails> = {}) {
  // Read before the chat is created, so each community raises the seed for the next one by one.
  const seed = state.chats.size;
  const people = [...state.people.keys()].filter((id) => !sampleAccounts.some((account) => account.id === id));
  const first = seed % people.length;
  // Turns the list round so that communities begin with different people. With ten people and seed
  // 13 it starts at the fourth and wraps round. Nobody appears twice, and a count above the number
  // of people gives them all.
  const memberIds = [...people.slice(first), ...people.slice(0, first)].slice(0, memberCount);
  // Type, name, picture and members stand after the spread and cannot be overridden. Info and
  // settings are merged, and there the given details win.
  const chat = beginChat(state, {
    ...details,
    type: "OPEN_CHAT",
    name: row[0],
    avatar: addHills(state, seed),
    info: { ...toInfo(row), ...details.info },
    settings: { allow_view_old_message_on_join: true, ...details.settings },
    memberIds,
    createdAt: Date.now() - seed * DAY_MS,
  });
  say(state, chat, memberIds[0] ?? "", row[2], chat.createdAt + 60_000);
}

/** Adds Daniel under an anonymous profile, by which not even his friends can recognise him. */
function completeSketchers(state: ServiceState) {
  const chat = findChat(state, sampleChatIds.openChat);
  chat.info = toInfo([chat.name, "KR", "We draw the city, one corner each Sunday.", "HOBBY", "OTHER"]);
  const { member } = findMembership(state, chat.id, daniel.id);
  member.profile = addAnonymousProfile(state, daniel.id, "Night Heron", addHills(state, 3));
  // Six hours ago falls after Emma's question in this chat, which began eight hours ago.
  say(state, chat, daniel.id, "I am. I'll be by the pond with a green sketchbook.", Date.now() - DAY_MS / 4);
  const content_list = [{ content: "Bring a stool: the benches by the pond are taken by ten." }];
  addPost(state, chat, { creator_id: daniel.id, title: "Sunday in the palace garden", content_list });
}

export function addSampleCommunities(state: ServiceState) {
  addAnonymousProfile(state, mina.id, "Paper Crane", addHills(state, 5));
  completeSketchers(state);
  // Sizes shrink slowly down the list: places 0 and 1 ask for 34 members, place 5 for 30. Place 43
  // would ask for none.
  for (const [place, row] of PLAIN_COMMUNITIES.entries()) addCommunity(state, row, 34 - Math.floor(place * 0.8));
  for (const special of SPECIAL_COMMUNITIES) addCommunity(state, ...special);
}
