/*
 * Pairs messages with the line they should give. The expected texts come from the same translator
 * that is passed in, so the cases do not depend on the wording of a language.
 */
import { expect, it } from "vitest";
import { MessageType } from "@/database/records/MessageType";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { getLastMessageText } from "./getLastMessageText";

const { t } = translator;
const { TEXT, MEDIA, EXTEND_MESSAGE, HISTORY, STICKER } = MessageType;

// A recalled text must not show "Secret", but a recalled MEDIA keeps its preview. An empty message
// gives way to the title, and STICKER reads as nothing although it carries a text.
it.each([
  [{ type: TEXT, content: { message: "a\r\nb\nc" } }, "a b c"],
  [{ type: TEXT, content: { message: "Secret" }, is_recalled: true }, t("title_message_deleted")],
  [{ type: EXTEND_MESSAGE, content: { message: "Secret" }, is_recalled: true }, t("title_message_deleted")],
  [{ type: EXTEND_MESSAGE, content: { title: "Trip", message: "" } }, format(t("title_message_event_display"), "Trip")],
  [{ type: MEDIA, is_recalled: true }, t("title_chat_last_message_media")],
  [{ type: HISTORY, content: { action: "GROUP_FINISHED" } }, t("title_chat_last_message_history_finished")],
  [{ type: STICKER, content: { message: "Unused" } }, ""],
  [{ type: TEXT }, ""],
  [null, ""],
])("%j reads %j", (message, expected) => {
  expect(getLastMessageText(message, t)).toBe(expected);
});
