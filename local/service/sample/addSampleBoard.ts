/*
 * Fills the board of the studio chat with categories, posts, likes and comments, and can also add
 * a run of plain numbered posts to any chat. The studio chat is looked up by its fixed id, so the
 * sample chats have to be added first. Categories are made before the posts, which refer to the
 * returned category objects, and comments hang on the posts that the local helper returns. Dates
 * are counted back from the present, so a smaller number of hours always means a newer entry.
 */
import { addCategory, addComment, addPost, type Permission, type PostDetails } from "@local/service/boards/Board";
import { type Chat, findChat } from "@local/service/chat/Chat";
import { toRole } from "@local/service/chat/records";
import type { ServiceState } from "@local/service/ServiceState";
import { sampleChatIds } from "./addSampleChats";
import { makeSampleCards } from "./sampleCards";
import { addSampleDocument, addSamplePicture } from "./sampleFiles";
import { type Account, daniel, emma, jihoon, linh, mina } from "./samplePeople";

const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
/**
 * A set keeps a person who is passed twice only once: the viewers of a post by Mina are who, mina
 * and emma, which comes to two ids.
 */
const idsOf = (...accounts: Account[]) => new Set(accounts.map(({ id }) => id));

/** Returns the posts' ids. "Post 1" is the newest. */
export const addPosts = (state: ServiceState, chat: Chat, creator_id: string, count: number): string[] =>
  Array.from({ length: count }, (_, index) => {
    // The index starts at 0, so the first post is number 1 and one hour old, and the third is
    // number 3 and three hours old. The returned ids therefore run from newest to oldest.
    const content_list = [{ content: `The text of post ${index + 1}.` }];
    return addPost(state, chat, {
      creator_id,
      title: `Post ${index + 1}`,
      content_list,
      created_at: hoursAgo(index + 1),
    }).id;
  });

/** The board of "Design studio", which Mina owns. */
export function addSampleBoard(state: ServiceState) {
  const chat = findChat(state, sampleChatIds.studio);
  chat.cover = addSamplePicture(state, 5).url;
  chat.settings.is_show_all_category = true;

  // Makes a list with a single entry, for the role of plain members. No entry is written for other
  // roles, so a category made with it says nothing about them.
  const forMembers = (permission: Permission) => [{ role_id: toRole(chat, "MEMBER").id, permission }];
  const gallery = addCategory(state, chat, { title: "Gallery", post_view_mode: "VIEW_MODE_2" });
  const market = addCategory(state, chat, { title: "Market", type: "MARKETPLACE" });
  // Members may read the notices, while the next category gives them no permission. The archive
  // after it gets no permissions here and is switched off through its display flag instead.
  const notices = addCategory(state, chat, { title: "Notices", permissions: forMembers("READ_ONLY") });
  const leads = addCategory(state, chat, { title: "Leads", permissions: forMembers("NO_PERMISSION") });
  const archive = addCategory(state, chat, { title: "Archive", is_display: false });

  // The extra details are spread last and so replace the defaults. Posts that bring their own
  // content list pass an empty text, because the list made from that text is dropped. Without a
  // list in the extras, the text becomes the only paragraph.
  const write = (who: Account, hours: number, title: string, text: string, more: Partial<PostDetails> = {}) =>
    addPost(state, chat, {
      creator_id: who.id,
      title,
      content_list: [{ content: text }],
      created_at: hoursAgo(hours),
      viewerIds: idsOf(who, mina, emma),
      ...more,
    });
  const pictured = (content: string, variant: number) => ({ content, image: addSamplePicture(state, variant) });

  const url = "https://gallery.example/hall";
  const plan = write(mina, 2, "Hanging plan for the spring exhibition", "", {
    is_pinned: true,
    likerIds: idsOf(daniel, jihoon, linh, emma),
    content_list: [
      pictured("The large prints go on the north wall, where the light is even all day.", 0),
      {
        content: `The hall: ${url}`,
        webContent: {
          url,
          title: "The north hall",
          description: "Floor plan and light.",
          image: addSamplePicture(state, 2).url,
        },
      },
    ],
    content: { images: [], attachment_files: [addSampleDocument(state, "Hanging plan")] },
  });
  // Kept in a constant because the next comment needs its id. The times must keep their order: the
  // post is 2 hours old, this question 1.5 and the answer 1.
  const question = addComment(plan, {
    creatorId: daniel.id,
    content: { content: "Do we need the long ladder?" },
    created_at: hoursAgo(1.5),
  });
  // The mention stands in the text as "@" with Daniel's id and again in the list of tagged ids, so
  // both have to change together. The question's id is given twice, once as the quote and once as
  // the comment replied to.
  addComment(plan, {
    creatorId: jihoon.id,
    content: { content: `@${daniel.id} 제가 가져갈게요.` },
    tag_user_ids: [daniel.id],
    quote_id: question.id,
    comment_reply_id: question.id,
    created_at: hoursAgo(1),
  });

  write(linh, 5, "Morning light in Đà Lạt", "", {
    category: gallery,
    likerIds: idsOf(mina, emma),
    content_list: [pictured("Six o'clock.", 1), pictured("Half an hour later.", 2), pictured("And at breakfast.", 3)],
  });

  // Kept for the loop below, whose comments are 20 hours old and so follow this post, which is 26
  // hours old.
  const press = write(daniel, 26, "Small etching press for sale", "", {
    category: market,
    transaction_status: "OPEN",
    content_list: [pictured("Ten years old and still true. This was printed on it.", 6), pictured("So was this.", 7)],
  });
  // Each card is a tuple of sender, type and content, of which only the data is taken. Cards of
  // other types are passed over, as are all those sent by Linh.
  for (const [who, type, { data }] of makeSampleCards(state)) {
    const isWanted = ["ADDRESS", "BANK_ACCOUNT", "BUSINESS_CARD"].includes(type) && who !== linh;
    if (isWanted)
      addComment(press, {
        creatorId: who.id,
        comment_type: type,
        content: { content: data },
        created_at: hoursAgo(20),
      });
  }

  write(jihoon, 30, "인쇄소 마감 일정", "포스터는 금요일 오전까지 넘겨야 합니다.", { can_join_group: true });
  write(emma, 50, "The studio is closed on Monday", "The floor is being oiled.", {
    category: notices,
    allow_comment: false,
  });
  write(mina, 70, "Budget for next year", "Let us go through it on Thursday.", { category: leads });
  // 900 hours are 37.5 days, which makes this by far the oldest post on the board.
  write(emma, 900, "Last autumn's opening", "Thank you all for coming.", { category: archive });
}
