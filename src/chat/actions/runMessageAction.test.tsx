/*
 * Checks that TIME_EDIT refuses a past time and passes a later one to editMessage without the
 * content. The time picker is replaced by one that answers at once.
 */
import { sampleMessage } from "@tests/support/sampleRows";
import { expect, test, vi } from "vitest";
import { chooseSendTime } from "@/chat/input/sendTime";
import { MessageModel } from "@/database/records/Message";
import { editMessage } from "@/messaging";
import { MessageAction } from "./MessageAction";
import { runMessageAction } from "./runMessageAction";

vi.mock("@/messaging/sending/editMessage");
// Spying keeps the module's real functions, so refusePastTime still judges the times; only
// chooseSendTime is replaced below.
vi.mock("@/chat/input/sendTime", { spy: true });

test("a waiting message is moved to a time to come only, and its content is not sent again", () => {
  const waiting = MessageModel.toRow(sampleMessage("group", -1));
  const later = new Date(Date.now() + 3_600_000);
  for (const time of [new Date(Date.now() - 1000), later]) {
    vi.mocked(chooseSendTime).mockImplementation((_, onChoose) => onChoose(time));
    runMessageAction(MessageAction.TIME_EDIT, "group", waiting);
  }
  // The array must match in length too, so the time one second ago must have caused no call.
  expect(vi.mocked(editMessage).mock.calls).toMatchObject([
    [{ message_id: -1, schedule_at: later, content: undefined }, expect.any(Function)],
  ]);
});
