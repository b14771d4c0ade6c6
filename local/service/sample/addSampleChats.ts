/*
 * Fills the service with personal chats, groups, folders, memos and an open chat, each written as
 * a small scene. A scene starts a chat and gets back functions that share one clock, so the order
 * of the calls is the order of the messages. Marking as read in the middle of a scene covers what
 * has been written so far, and later messages stay beyond the mark. The long book club is
 * generated instead of written. At the end everybody in the state gets a welcome, so the people
 * have to be there before.
 */
import { appendMessage, createHistoryLine, createMessage } from "@local/service/chat/appendMessage";
import { type ChatDetails, type Member, type Message, personalChatId } from "@local/service/chat/Chat";
import { MUTED_FOREVER } from "@local/service/chat/groupRoutes";
import { removeMember } from "@local/service/chat/removeMember";
import type { ServiceState } from "@local/service/ServiceState";
import { notify } from "@local/service/social/notifications";
import { addSampleAlbums } from "./addAlbum";
import { addChat, beginChat, markRead } from "./addChat";
import { addFolder, type FolderPlan } from "./addFolder";
import { memoIconOf } from "./memoIcons";
import { makeSampleCards } from "./sampleCards";
import { addSampleDish, addSampleDocument, addSamplePicture, addSampleVideo } from "./sampleFiles";
import { type Account, daniel, emma, jihoon, linh, mina, minh } from "./samplePeople";

/**
 * The fixed ids let other code find these chats again; the board and the open chat's later
 * additions rely on that. The scenes for personal chats pass no id, and the first three entries
 * are computed from the two people.
 */
export const sampleChatIds = {
  minaAndDaniel: personalChatId(mina.id, daniel.id),
  minaAndJihoon: personalChatId(mina.id, jihoon.id),
  minaAndLinh: personalChatId(mina.id, linh.id),
  studio: "sample-studio",
  hike: "sample-hike",
  bookClub: "sample-book-club",
  market: "sample-market",
  memo: "sample-memo",
  lockedMemo: "sample-locked-memo",
  openChat: "sample-open-chat",
};

const MINUTE_MS = 60_000;
/**
 * Counted in minutes, as is the day below, and not in milliseconds. A day and an hour make 1500,
 * which is turned into milliseconds only when a time is worked out.
 */
const HOUR = 60;
const DAY = 24 * HOUR;
const ago = (minutes: number) => Date.now() - minutes * MINUTE_MS;
const ids = (...accounts: Account[]) => accounts.map(({ id }) => id);
/**
 * Gives a fragment to spread into the content of a reply. It needs a message that has been written
 * already, since it copies that message's id and creator.
 */
const quote = ({ message_id, creator_id }: Message) => ({ quoteMessage: { message_id, creator_id } });

/**
 * Builds new objects and keeps the reactions that are there. After 👍 from three people and ❤ from
 * a fourth, there are two emojis and four latest reactions. Calling it again with the same emoji
 * replaces the list of people for that emoji instead of adding to it.
 */
function react(message: Message, emoji: string, ...accounts: Account[]) {
  const { reactions, last_react } = message.reactions;
  message.reactions = {
    reactions: { ...reactions, [emoji]: ids(...accounts) },
    last_react: { ...last_react, ...Object.fromEntries(accounts.map(({ id }) => [id, emoji])) },
  };
}

/** Writes a chat that began `minutesAgo`, with one message every three minutes. */
function script(state: ServiceState, minutesAgo: number, details: ChatDetails, forMina: Partial<Member> = {}) {
  // The clock of the scene, shared by the functions returned below. It starts at the creation of
  // the chat and moves on before each message, so the first one is dated three minutes after the
  // beginning.
  let time = ago(minutesAgo);
  const chat = beginChat(state, { ...details, createdAt: time });
  // Changes only Mina's own membership, such as her pin, mute or lock, and nothing for the other
  // members. If she is not in the chat, the values go to a throwaway object and are lost.
  Object.assign(chat.members.get(mina.id) ?? {}, forMina);
  const send = (who: Account, type: string, content: Message["content"]) => {
    time += 3 * MINUTE_MS;
    // Files get the date of their message, not the start of the service.
    if (Array.isArray(content.files)) for (const file of content.files) file.created_at = new Date(time).toISOString();
    return appendMessage(state, chat, createMessage(chat, who.id, type, content, time));
  };
  return {
    chat,
    send,
    // Takes the person out of the chat and then writes the line that says so. The clock does not
    // move, so the line has the same time as the message before it.
    leave(who: Account) {
      const member = chat.members.get(who.id);
      if (member) removeMember(state, chat, member);
      appendMessage(state, chat, createHistoryLine(chat, who.id, "GROUP_MEMBER_LEFT", [], time));
    },
    say: (who: Account, message: string, more = {}) => send(who, "TEXT", { message, ...more }),
    // Sets the clock to an absolute point, counted back from now and not from the last message.
    // After a skip to 25 the next message is 22 minutes old. Nothing stops the clock from going
    // backwards, so the number has to be smaller than the age already reached.
    skipTo(laterMinutesAgo: number) {
      time = ago(laterMinutesAgo);
    },
    // The mark is the last message number at the moment of the call, so where it stands in a scene
    // decides what is left unread.
    readByAll: () => markRead(chat),
  };
}

export function addSampleChats(state: ServiceState) {
  addPersonalChats(state);
  addStudio(state);
  addHike(state);
  addMarket(state);
  addMemoAndOpenChat(state);
  addFolders(state);
  // The first member counts as the owner, so the line that opens the book club is in Emma's name.
  const memberIds = ids(emma, mina, daniel, jihoon, linh);
  // 1200 messages at seven minutes each take 8400 minutes, or 5 days and 20 hours. As the last one
  // is two days old, the chat begins 7 days and 20 hours ago. No unread count is given, so all of
  // it is read.
  addChat(state, { id: sampleChatIds.bookClub, name: "Book club", memberIds, messages: 1200, endsAt: ago(2 * DAY) });
  for (const id of state.people.keys()) notify(state, id, "Welcome to Quillet", "Your chats are ready.");
}

function addPersonalChats(state: ServiceState) {
  const withDaniel = script(state, DAY + HOUR, { type: "PERSONAL", memberIds: ids(mina, daniel) });
  withDaniel.say(daniel, "Are you in the studio tomorrow?");
  withDaniel.say(mina, "From ten. Shall we go through the poster together?");
  // Saying something returns the message, so a reaction can be put on it in the same step.
  react(withDaniel.say(daniel, "Yes please. I'll bring the paper samples."), "👍", mina);
  withDaniel.skipTo(25);
  const lunch = withDaniel.say(mina, "Lunch afterwards? The noodle place has opened again.");
  // Daniel's next two messages come after the mark, which leaves them unread for Mina. Moving this
  // line down would clear them.
  withDaniel.readByAll();
  // The quote needs the message itself, which is why the question about lunch was kept.
  withDaniel.say(daniel, "Finally! 12:30?", quote(lunch));
  withDaniel.say(daniel, "Here is their menu: https://noodles.example/menu", {
    webContent: {
      url: "https://noodles.example/menu",
      title: "This week's menu",
      description: "Hand-pulled daily.",
      image: addSampleDish(state, ["bowl", "#d9822b"]).url,
    },
  });

  const withJihoon = script(state, 5 * HOUR, { type: "PERSONAL", memberIds: ids(mina, jihoon) });
  withJihoon.say(jihoon, "미나 씨, 어제 보내 주신 시안 잘 봤어요.");
  withJihoon.say(mina, "감사합니다! 색은 괜찮았나요?");
  withJihoon.say(jihoon, "네, 두 번째 안이 특히 좋았어요. 내일 인쇄소에 맡길게요.");
  withJihoon.say(mina, "좋아요. 오늘 안에 최종 파일 보낼게요 ^^");
  withJihoon.readByAll();

  // Only Linh's last message follows the mark, so this chat ends with one unread message, while
  // the one with Jihoon above has none.
  const withLinh = script(state, DAY + 3 * HOUR, { type: "PERSONAL", memberIds: ids(mina, linh) });
  withLinh.say(linh, "Chào Mina! Mình vừa về tới Đà Lạt.");
  react(withLinh.send(linh, "MEDIA", { files: [addSamplePicture(state, 1)] }), "❤", mina);
  withLinh.say(mina, "What a view! Enjoy your week off.");
  withLinh.readByAll();
  withLinh.say(linh, "Cảm ơn nhé, hẹn gặp lại thứ Hai!");
}

function addStudio(state: ServiceState) {
  // Mina comes first and so owns the group. Minh has to be in the list, although he leaves further
  // down, for the departure to have a member to remove.
  const memberIds = ids(mina, daniel, jihoon, linh, emma, minh);
  const details: ChatDetails = { id: sampleChatIds.studio, type: "NORMAL", name: "Design studio", memberIds };
  const { chat, say, send, leave, skipTo, readByAll } = script(state, 2 * DAY + 2 * HOUR, details, { pinned: 0 });
  // Possible only after the scene has begun, because the memberships do not exist before.
  Object.assign(chat.members.get(emma.id) ?? {}, { role: "ADMIN" });
  // Counts the picture variants up from the first one: 4 and 6 give variants 4 to 9. The calls
  // below go on from there with 10 to 14 and 15 to 23, so no variant is repeated between them.
  const sendPictures = (who: Account, first: number, count: number) =>
    send(who, "MEDIA", { files: Array.from({ length: count }, (_, index) => addSamplePicture(state, first + index)) });
  const share = (who: Account, url: string, title: string, description: string) =>
    say(who, url, { webContent: { url, title, description, image: addSamplePicture(state, 2).url } });

  say(mina, "Welcome, everyone. This is where we plan the spring exhibition.");
  // The albums need the id of the chat, so they can be made only once it exists.
  const albums = addSampleAlbums(state, chat.id);
  send(mina, "ALBUM", albums.scouting);
  send(daniel, "ALBUM", albums.posters);
  sendPictures(linh, 4, 6);
  sendPictures(jihoon, 10, 5);
  share(daniel, "https://gallery.example/hall", "The north hall", "Floor plan, light and opening hours.");
  send(jihoon, "DOCUMENT", { files: [addSampleDocument(state, "Budget")] });
  // Seven messages have been sent by now, so the departure is dated 21 minutes after the start.
  leave(minh);
  skipTo(DAY + 2 * HOUR);
  sendPictures(mina, 15, 9);
  send(linh, "MEDIA", { files: [addSampleVideo(state)] });
  share(emma, "https://paper.example/recycled", "Recycled papers", "Weights and shades for posters.");
  send(emma, "DOCUMENT", { files: [addSampleDocument(state, "Exhibition plan")] });
  const question = say(emma, "The plan is above. Can we have the poster by Friday?");
  say(jihoon, "금요일까지 가능합니다.", quote(question));
  // The drafts come at 57 minutes ago and the last message of the scene at 45.
  skipTo(HOUR);
  const drafts = send(daniel, "MEDIA", { files: [0, 2, 3].map((variant) => addSamplePicture(state, variant)) });
  react(drafts, "👍", mina, jihoon, emma);
  react(drafts, "❤", linh);
  say(daniel, "Three drafts for the poster. Which one would you stop for?");
  say(mina, "The first. It still reads from across the street.").is_edited = true;
  readByAll();
  say(linh, "The first for me too.");
  // The text shows the name, while the list of mentions holds the id. Both are needed to tie the
  // words to the person.
  say(emma, `@${mina.name} could you send it to the printer today?`).mentions = ids(mina);
}

function addHike(state: ServiceState) {
  // The last argument mutes the chat for Mina alone. Daniel is first in the list and so owns the
  // group.
  const { say, send, readByAll } = script(
    state,
    3 * HOUR,
    {
      id: sampleChatIds.hike,
      type: "NORMAL",
      name: "Weekend hike",
      avatar: addSamplePicture(state, 1).url,
      settings: {
        has_check_working_time: true,
        working_times: [
          { start_time: "07:00", end_time: "22:00", days_of_week: [0, 1, 2, 3, 4, 5, 6], tz: 9, country_code: "KR" },
        ],
      },
      memberIds: ids(daniel, mina, jihoon, emma),
    },
    { muteUntil: MUTED_FOREVER },
  );
  say(daniel, "Saturday looks dry. North ridge?");
  react(say(mina, "I'm in. No sunrise start this time, please."), "😆", daniel, emma);
  send(daniel, "EXTEND_MESSAGE", {
    title: "What to pack",
    message: "Water, a warm layer and something to sit on. The route: https://trails.example/north-ridge",
    files: [addSampleDocument(state, "Bus times"), addSamplePicture(state, 1)],
  });
  // Three messages follow this mark, so even the muted chat has something unread.
  readByAll();
  say(jihoon, "김밥은 제가 준비할게요!");
  say(emma, "I'll bring tea and the good map.");
  say(daniel, "Nine o'clock at the trailhead, then.");
}

function addMarket(state: ServiceState) {
  const { say, send, readByAll } = script(state, 5 * DAY, {
    id: sampleChatIds.market,
    type: "NORMAL",
    name: "Print market",
    memberIds: ids(daniel, mina, linh),
  });
  say(daniel, "Let's keep everything for our stall in here.");
  // A card is a tuple of sender, type and content in the order in which the function takes them,
  // so it can be spread into the call.
  for (const card of makeSampleCards(state)) send(...card);
  readByAll();
}

/** A folder with one chat, in which the customer asks the first of its greetings and the owner answers. */
function addShop(
  state: ServiceState,
  plan: Omit<FolderPlan, "customerIds">,
  customer: Account,
  answer: [Account, string],
) {
  // The empty list keeps the folder from getting its usual chats of three numbered messages, as
  // the scene below supplies the only one. The staff list is still needed for the folder's own
  // members.
  const parentId = addFolder(state, { ...plan, customerIds: [] });
  // The customer goes first, as in the chats that a folder makes by itself. The first member is
  // also the one in whose name the chat's opening line is written.
  const memberIds = [customer.id, ...plan.staffIds];
  const { say, readByAll } = script(state, 6 * HOUR, { type: "SUPPORT_FOLDER", parentId, memberIds });
  // A folder without suggestions still gets a question, through the fallback.
  say(customer, plan.suggestions?.[0] ?? "Hello!");
  say(...answer);
  readByAll();
}

function addFolders(state: ServiceState) {
  const aboutPrints = ["How long does a print take?", "Can I choose the paper?"];
  const aboutCourses = ["When is the next course?", "Do I bring my own brushes?"];
  addShop(
    state,
    { name: "Prints", feeType: "FREE", suggestions: aboutPrints, staffIds: ids(mina, jihoon, emma) },
    linh,
    [mina, "Two working days, three with a frame."],
  );
  addShop(
    state,
    { name: "Courses", feeType: "PAID", suggestions: aboutCourses, staffIds: ids(mina, daniel, linh) },
    emma,
    [mina, "On Saturday at ten. Two seats are left."],
  );
  addShop(
    state,
    { name: "Frames", feeType: "FREE", suggestions: ["Do you have oak frames?"], staffIds: ids(emma, mina) },
    jihoon,
    [emma, "Yes, in three widths."],
  );
}

function addMemoAndOpenChat(state: ServiceState) {
  // Mina is the only member, yet the memo begins with a creation line like any group, because only
  // personal chats go without one.
  const memo = script(state, 3 * DAY, {
    id: sampleChatIds.memo,
    type: "MYSELF_FOLDER",
    name: "Ideas",
    avatar: memoIconOf(state, "Ideas"),
    memberIds: ids(mina),
  });
  memo.send(mina, "EXTEND_MESSAGE", {
    title: "Autumn series",
    message: "Four moods of one hill.\nPaper: https://paper.example/cotton\nFrames: https://frames.example/oak",
    webContent: {
      url: "https://paper.example/cotton",
      title: "Cotton papers",
      description: "Matt, 310 g.",
      image: addSamplePicture(state, 3).url,
    },
    files: [addSampleDocument(state, "Print sizes"), addSamplePicture(state, 0), addSamplePicture(state, 3)],
  });
  memo.say(mina, "Ask the printer about recycled paper.");
  memo.send(mina, "EXTEND_MESSAGE", {
    title: "Exhibition",
    message: "Hang the small prints by the window.",
    files: [],
  });

  const diary: ChatDetails = {
    id: sampleChatIds.lockedMemo,
    type: "MYSELF_FOLDER",
    name: "Diary",
    avatar: memoIconOf(state, "Diary"),
    memberIds: ids(mina),
  };
  // The lock is set on Mina's membership and not on the chat.
  script(state, 4 * DAY, diary, { isLocked: true }).say(mina, "Daniel's present is behind the plan chest.");

  // Emma's question is answered later by Daniel, when the communities are added. He has to stay in
  // this list, and the scene has to end before his answer, which is dated six hours ago.
  const { say, readByAll } = script(state, 8 * HOUR, {
    id: sampleChatIds.openChat,
    type: "OPEN_CHAT",
    name: "Seoul sketchers",
    avatar: addSamplePicture(state, 2).url,
    memberIds: ids(jihoon, mina, daniel, emma),
  });
  say(jihoon, "Everybody is welcome, whatever you draw with.");
  say(emma, "Is anyone going to the palace garden on Sunday?");
  readByAll();
}
