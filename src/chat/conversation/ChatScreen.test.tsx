import { act, render, screen } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { Provider } from "react-redux";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { GroupPatch } from "@/database/records/Group";
import { FolderStatus } from "@/database/records/GroupFolder";
import { GroupStatus } from "@/database/records/GroupStatus";
import { GroupType } from "@/database/records/GroupType";
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { appStore } from "@/foundation/state/appStore";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { useChatContext, useChatViewState, useGroupTraits, useMembersSelector, useSearchKey } from "@/messaging";
import { ChatScreen } from "./ChatScreen";

const drawn = vi.hoisted((): number[] => []);

vi.mock("@/chat/input/ChatInput", () => ({ ChatInput: () => <textarea /> }));
vi.mock("@/chat/row/MessageRow", async () => {
  const { memo } = await import("react");
  return {
    MessageRow: memo(({ message }: { message: Message }) => {
      useChatContext();
      useGroupTraits();
      useChatViewState();
      useSearchKey();
      useMembersSelector(({ members }) => members.length);
      drawn.push(message.message_id);
      return `Message ${message.message_id}`;
    }),
  };
});

const repository = getChatRepository();
const message = (number: number) => ({
  id: `message-${number}`,
  group_id: "club",
  message_id: number,
  creator_id: "daniel",
  type: MessageType.TEXT,
  is_hide: false,
});

const chat = (isFocus = false) => (
  <Provider store={appStore}>
    <ThemeProvider theme={lightTheme}>
      <ChatScreen groupId="club" isFocus={isFocus} />
    </ThemeProvider>
  </Provider>
);

async function show(fields: Partial<GroupPatch> = {}) {
  const members = [{ id: "club_daniel", group_id: "club", member_id: "daniel", is_active: true }];
  await repository.createOrUpdateGroups([
    { id: "club", name: "Club", group_type: GroupType.NORMAL, members, ...fields },
  ]);
  await repository.createOrUpdateMessages([message(1), message(2)]);
  const view = render(chat());
  await screen.findByText("Message 2");
  return view;
}

beforeEach(async () => {
  vi.spyOn(Element.prototype, "clientHeight", "get").mockReturnValue(600);
  vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(80);
  await signInToEmptyDatabase("me");
});

afterEach(() => void vi.useRealTimers());

test("one message, with all that it changes in group and members, draws one row", async () => {
  const { rerender } = await show();
  drawn.length = 0;
  await act(async () => {
    await repository.createOrUpdateMessages([message(3)]);
    await repository.updateLatestMessage("club", message(3), false);
    await repository.updateMemberSeenMessage("club", "daniel", 3);
  });
  rerender(chat(true));
  expect(drawn).toEqual([3]);
});

const finished = { status: GroupStatus.TEMPORARILY_FINISHED };

test.each([
  [finished, /^Chat room has been closed/],
  [{ ...finished, data: { group_folder: { status: FolderStatus.DELETED } } }, /^Chat room Club has been deleted/],
])("a notice takes the place of the input: %j", async (fields, text) => {
  await show(fields);
  expect(screen.getByRole("status").textContent).toMatch(text);
  expect(document.querySelector("textarea")).toBeNull();
});

test.each([
  [0, undefined],
  [1, "Messages sent outside of the active hours will be delivered at 09:00."],
])("working time until 18:00, at 18:0%i", async (minute, text) => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 2, 2, 18, minute) });
  const working_times = [{ display_start_time: "09:00", display_end_time: "18:00" }];
  await show({ settings: { has_check_working_time: true, working_times } });
  expect(screen.queryByRole("status")?.textContent).toBe(text);
});
