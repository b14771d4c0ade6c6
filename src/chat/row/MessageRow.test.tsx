/*
 * Tests one message row inside the real chat providers, on a fake IndexedDB. Each test calls draw,
 * which stores a group with its members, renders a row for message 5 and waits until the contexts
 * have loaded. The tests then read texts by selector or role, and some change the database or send
 * events afterwards to see how the row reacts. The cases cover texts and mentions, translations,
 * quotes, copying, history lines, anonymous profiles, rows that must not appear, and needless
 * redraws.
 */
import "fake-indexeddb/auto";
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { renderWithModals } from "@tests/support/renderWithModals";
import { sampleGroup, sampleMember, sampleMessage } from "@tests/support/sampleRows";
import { Profiler } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { getSelectableTexts } from "@/chat/bubbles/getSelectableTexts";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useMembersContext } from "@/chat/contexts/MembersProvider";
import { GroupType } from "@/database/records/GroupType";
import { BOT_SUPPORT_ID, MessageModel, type MessagePatch } from "@/database/records/Message";
import type { MessageContent } from "@/database/records/MessageContent";
import { MessageType } from "@/database/records/MessageType";
import { UserModel } from "@/database/records/User";
import { createOrUpdateGroups, updateLatestMessage } from "@/database/repositories/groups";
import { createOrUpdateMember, updateMemberSeenMessage } from "@/database/repositories/members";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { MediaType } from "@/formats/MediaType";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { ModalName } from "@/kit/modals/ModalName";
import { translator } from "@/locales/translator";
import { MessageRow } from "./MessageRow";

const GROUP = "group";
/**
 * The keys serve as user ids. "Kim" is the start of "Kim Minsu", which tests the choice between
 * overlapping names, and the last name has markup, brackets and a placeholder that must all come
 * out as plain characters.
 */
const NAMES = { me: "Mina", ann: "Ann", kim: "Kim", minsu: "Kim Minsu", work: "Lee (<b>Work</b>) %s2" };

// Whoever has the id "me" is the signed-in user in these tests, and no rows are left over from the
// test before.
beforeEach(() => signInToEmptyDatabase("me"));

/**
 * Draws a rule as a signal that the group and the members have loaded. The array calls both hooks
 * before looking at either result; joining the calls with || would skip the second hook on some
 * renders, which React forbids.
 */
function Loaded() {
  const isLoading = [useGroupContext(), useMembersContext()].some((context) => context.isLoading);
  return isLoading ? null : <hr />;
}

async function draw(
  fields: Partial<MessagePatch>,
  { searchKey = "", groupType = GroupType.NORMAL as GroupType | null, isStaff = false, maskedId = "" } = {},
) {
  // Everyone has seen up to message 5, the one that is drawn.
  const members = Object.entries(NAMES).map(([id, name]) =>
    sampleMember(GROUP, id, { latest_seen: 5, user: { id, original_id: id, name } }),
  );
  await createOrUpdateGroups([sampleGroup(GROUP, 0, { members, group_type: groupType, is_staff: isStaff })]);
  const mask = { profile_id: "mask", user: { id: "mask", name: "Heron", is_default: false } };
  // A second write for the same member, after the group's own, gives that person the profile named
  // Heron.
  if (maskedId) await createOrUpdateMember([sampleMember(GROUP, maskedId, mask)]);
  // The row is passed in directly and not stored, so the tests decide exactly what it holds.
  const row = MessageModel.toRow(sampleMessage(GROUP, 5, fields));
  // The creator's record says Ann whatever the id is. A different name for the writer must
  // therefore come from somewhere else, such as the stored members.
  const creator = UserModel.toRow({ id: row.creator_id ?? "", original_id: row.creator_id, name: "Ann" });
  const onRender = vi.fn();
  const { container } = renderWithModals(
    <ChatProviders groupId={GROUP} searchKey={searchKey}>
      <Profiler id="row" onRender={onRender}>
        <MessageRow message={{ ...row, creator }} />
      </Profiler>
      <Loaded />
    </ChatProviders>,
    { [ModalName.ALERT]: MyAlertDialog },
  );
  // An hr has the role "separator", so this waits for Loaded. Checks that something is absent
  // would otherwise pass too early.
  await screen.findByRole("separator");
  // Queries the page anew at each call, so a test can compare the texts before and after a change.
  const textsOf = (selector: string) => [...container.querySelectorAll(selector)].map((node) => node.textContent);
  return { container, textsOf, onRender };
}

test.each(["Lunch (bring cash)", "<b>loud</b> <red>and red</red>", "@[Kim](kim) and @Kim(kim)", "a_b **c** [d]"])(
  "%s is shown as it was typed",
  async (typed) => {
    const { textsOf } = await draw({ content: { message: typed } });
    expect(textsOf(".text-selectable")).toEqual([typed]);
    // No element inside the text means that nothing was read as markup or as a mention.
    expect(textsOf(".text-selectable *")).toEqual([]);
  },
);

test("a link cannot pose as another", async () => {
  const { textsOf } = await draw({ content: { message: "link[my bank](http://other.example/pay)" } });
  // The link is labelled with its real address, and the words in square brackets are not part of
  // it.
  expect(textsOf('[role="link"]')).toEqual(["other.example/pay"]);
});

test.each([
  ["@Kim, and @Ann", ["kim"], ["@Kim"]],
  ["@Kim Minsu and @Kim", ["kim", "minsu"], ["@Kim Minsu", "@Kim"]],
  ["@Kimberly", ["kim"], []],
  [`Ask @${NAMES.work}`, ["work"], [`@${NAMES.work}`]],
])("in %s only those who are mentioned stand out", async (message, mentions, shown) => {
  const { textsOf } = await draw({ content: { message }, mentions });
  expect(textsOf(".text-selectable > span")).toEqual(shown);
  // Marking the names must not lose or change a character of the message.
  expect(textsOf(".text-selectable")).toEqual([message]);
});

// The plus is an operator in regular expressions, so the key has to be taken literally: both "C++"
// and "c++" are marked, but "cc" is not.
test("what is searched for is marked, whatever its case and its signs", async () => {
  const { textsOf } = await draw({ content: { message: "C++ or c++, not cc" } }, { searchKey: "c++" });
  expect(textsOf("mark")).toEqual(["C++", "c++"]);
});

test.each([
  ["ann", ["Hello"], ["Hello", "Original: 안녕"]],
  ["me", ["안녕"], ["안녕", "Translation: Hello\nTranslation: Chào"]],
])("a translated message of %s shows the other language on request", async (creator_id, folded, expanded) => {
  // The user is listed under en and vi but not cn, so the Chinese text must not appear. Ann's
  // message is folded to "Hello" and unfolds to the original, while an own message stays in the
  // original and unfolds to both translations.
  const content = {
    message: "안녕",
    translation_message: { cn: "你好", en: "Hello", vi: "Chào" },
    translation_member: { cn: ["kim"], en: ["me"], vi: ["me"] },
  };
  const { textsOf } = await draw({ creator_id, content });
  expect(textsOf(".text-selectable")).toEqual(folded);
  fireEvent.click(screen.getByRole("button", { name: "Show original and translation" }));
  expect(textsOf(".text-selectable")).toEqual(expanded);
});

/**
 * Without a third argument the file's kind stays undefined, as in the cases that do not name one.
 */
const withFile = (type: MessageType, origin_name: string, file_type?: MediaType) => ({
  type,
  content: { files: [{ url: origin_name, origin_name, file_type }] },
});

// A line break becomes a space, the user appears as "Me", and a picture is named by its kind. A
// recalled document must not give away its file name, and a picture sent as a document keeps its
// name.
test.each<[Partial<MessagePatch>, string]>([
  [{ content: { message: "Two\nlines" } }, "Reply to Ann|Two lines"],
  [{ creator_id: "me", content: { message: "Mine" } }, "Reply to Me|Mine"],
  [withFile(MessageType.MEDIA, "view.jpg"), "Reply to Ann|Media"],
  [withFile(MessageType.DOCUMENT, "scan.jpg", MediaType.file), "Reply to Ann|scan.jpg"],
  [{ ...withFile(MessageType.DOCUMENT, "secret.pdf"), is_recalled: true }, "Reply to Ann|Message has been recalled."],
  [{ type: MessageType.CONTACT_MESSAGE, content: { contact: { name: "Bo" } } }, "Reply to Ann|[Contacts] Bo"],
])("quote %#", async (quoted, shown) => {
  const { textsOf } = await draw({ content: { message: "Yes", quoteMessage: { message_id: 2 } } });
  // The quoted message is stored after the row is on screen, so the quote has to fill itself in
  // when the message arrives. At first the row knows just its id.
  await act(() => createOrUpdateMessages([sampleMessage(GROUP, 2, quoted)]));
  await waitFor(() => expect(textsOf("button .text").join("|")).toBe(shown));
});

test("a note shows what was written, and counts a file of unknown kind as a document", async () => {
  // The file has no file_type, which makes its kind unknown despite the name's ending.
  const content = { title: "Fair", message: "Tape (cheap)\nand glue", files: [{ url: "a", origin_name: "plan.pdf" }] };
  const { textsOf } = await draw({ type: MessageType.EXTEND_MESSAGE, content }, { groupType: GroupType.MYSELF_FOLDER });
  expect(textsOf(".text")).toEqual([content.title, content.message]);
  // getByRole throws when nothing matches, so the call is itself the check.
  screen.getByRole("img", { name: `${translator.t("title_chat_option_group_files")} 1` });
});

test.each<Partial<MessagePatch>>([
  { type: MessageType.EXTEND_MESSAGE, content: { title: "Fair", message: "Tape" } },
  { type: MessageType.BOT_SUPPORT, content: { data: { message: "How can I help?", suggestions: ["Prices"] } } },
  { type: MessageType.CONTACT_MESSAGE, content: { contact: { name: "Bo", phone: "+821020000001" } } },
  { type: MessageType.PROFILE_MESSAGE, content: { contact: { user: { id: "kim", name: "Kim" } } } },
  { type: MessageType.ADDRESS, content: { data: { full_name: "Bo", display_address: "1 Main St" } } },
  { type: MessageType.BANK_ACCOUNT, content: { data: { account_holder: "Bo", bank_account_number: "12-34" } } },
  {
    type: MessageType.BUSINESS_CARD,
    content: { data: { company_name: "Pears", user_id: "ann", email: "a@b.example" } },
  },
  { type: MessageType.POLL, content: { polls: [{ title: "When?", options: [{ text: "Now" }, { text: "Later" }] }] } },
])("what is copied of a message out of sight is what its bubble shows: %o", async (fields) => {
  const { textsOf } = await draw(fields);
  const message = MessageModel.toRow(sampleMessage(GROUP, 5, fields));
  const copied = getSelectableTexts(message, false, translator.t);
  // Without this, a type that yields no texts on either side would pass the comparison below.
  expect(copied).not.toEqual([]);
  // Empty elements are dropped first, as the copied list has no counterpart for them.
  expect(textsOf(".text-selectable").filter(Boolean)).toEqual(copied);
});

test("one's own hidden message explains its mark", async () => {
  // Both fields are needed: the mark is drawn only for hidden messages on the user's own side.
  await draw({ creator_id: "me", is_hide: true });
  fireEvent.click(screen.getByRole("button", { name: translator.t("title_message_hidden") }));
  await screen.findByText(translator.t("message_message_hidden_desc"));
});

// A reversed row is the layout of one's own side. Staff see the bot there, and customers see it
// opposite.
test.each([
  [true, "row-reverse"],
  [false, "row"],
])("in a support chat the bot stands on the side of the staff (%s)", async (isStaff, direction) => {
  const fields = { type: MessageType.BOT_SUPPORT, creator_id: BOT_SUPPORT_ID, content: { data: { message: "Hello" } } };
  await draw(fields, { groupType: GroupType.SUPPORT_FOLDER, isStaff });
  expect(screen.getByRole("article").style.flexDirection).toBe(direction);
});

const history = (content: MessageContent) => ({ type: MessageType.HISTORY, content });

// The creation line leaves out the members. The second case keeps the order of the ids and shows
// "%s2" in a name as it is, not as a place to fill in.
test.each([
  [{ action: "GROUP_CREATED", data: { members: ["ben", "cara"] } }, "[Ann] created group"],
  [
    { action: "GROUP_ADDED_MEMBERS", data: { members: ["work", "kim"] } },
    `[Ann] added [${NAMES.work}, Kim] to the chat room.`,
  ],
])("the history line of %o", async (content, sentence) => {
  const { container } = await draw(history(content));
  // The time at the start, such as "09:30 ", varies from run to run and is cut off before
  // comparing.
  await waitFor(() => expect(container.textContent?.replace(/^\d\d:\d\d /, "")).toBe(sentence));
});

// Ann is both the one who acts and one of those added, and must be Heron in both places. Kim has
// no such profile and keeps the name. With null, a chat whose type is not known has to keep the
// secret as well.
test.each([GroupType.OPEN_CHAT, null])("a history line keeps an anonymous member's secret in %s", async (groupType) => {
  const content = { action: "GROUP_ADDED_MEMBERS", data: { members: ["kim", "ann"] } };
  const { container } = await draw(history(content), { groupType, maskedId: "ann" });
  await waitFor(() => expect(container.textContent).toContain("[Heron] added [Kim, Heron]"));
});

test("an own message stands under the anonymous profile before it is sent", async () => {
  // The id 0 stands for a message that has not been sent yet.
  await draw({ creator_id: "me", message_id: 0 }, { groupType: GroupType.OPEN_CHAT, maskedId: "me" });
  screen.getByRole("button", { name: "Heron" });
});

test("the line of an edit leads to the edited message of its own chat", async () => {
  // The edited message, 3, differs from the row's own id, 5, so a jump to the wrong one would
  // show. The data has no group id, which must come from the chat.
  await draw(history({ action: "GROUP_EDIT_MESSAGE", data: { message_id: 3 } }));
  const onJump = vi.fn();
  const end = eventBus.on(AppEvent.SCROLL_TO_MESSAGE, onJump);
  fireEvent.click(screen.getByRole("button"));
  // Ends the subscription before the check, so that later tests do not reach this mock.
  end();
  expect(onJump.mock.calls).toEqual([[{ groupId: GROUP, messageId: 3 }]]);
});

test.each<[string, Partial<MessagePatch>, GroupType]>([
  ["an action without a text", history({ action: "GROUP_UPDATED" }), GroupType.NORMAL],
  ["an open chat's first line", { ...history({ action: "GROUP_CREATED" }), message_id: 1 }, GroupType.OPEN_CHAT],
  ["a history line among memos", history({ action: "GROUP_CREATED" }), GroupType.MYSELF_FOLDER],
  ["a recalled memo", { is_recalled: true }, GroupType.MYSELF_FOLDER],
  ["a sticker", { type: MessageType.STICKER }, GroupType.NORMAL],
])("%s leaves no row", async (_, fields, groupType) => {
  await draw(fields, { groupType });
  // draw has already waited for the group and the members, so the missing row is not just one that
  // is still loading.
  expect(screen.queryByRole("article")).toBeNull();
});

test("what concerns other messages or other chats does not redraw a row", async () => {
  const { onRender } = await draw({ content: { message: "@Kim hello" }, mentions: ["kim"] });
  // Forgets the renders of the first drawing, so that just those caused by the changes below
  // count.
  onRender.mockClear();
  // Three changes that come close to the row: Kim, who is mentioned in it, has seen a newer
  // message; the chat gets a newer latest message; and another chat bounces a message with the
  // same id, 5.
  await act(async () => {
    await updateMemberSeenMessage(GROUP, "kim", 6);
    await updateLatestMessage(GROUP, sampleMessage(GROUP, 6), false);
    eventBus.emit(AppEvent.BOUNCING_MESSAGE, { groupId: "another", messageId: 5 });
  });
  expect(onRender).not.toHaveBeenCalled();

  // The counterpart to the check above: an event with the right group and id does redraw the row,
  // which proves that the profiler would have noticed the others.
  act(() => eventBus.emit(AppEvent.BOUNCING_MESSAGE, { groupId: GROUP, messageId: 5 }));
  expect(onRender).toHaveBeenCalled();
});
