/*
 * Collects the texts of a message by its type, without drawing anything. linesOf lists the
 * candidate lines in order and may leave gaps; getSelectableTexts then drops the gaps, and skips
 * linesOf altogether for a recalled message.
 */
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { getUserDisplayName } from "@/database/records/personNames";
import { formatPhoneForDisplay } from "@/formats/phone";
import type { Translate } from "@/locales/translator";
import { listCardDetails } from "./cards/listCardDetails";
import { listOptions, listQuestions } from "./cards/pollLines";
import { getShownTexts } from "./text/getShownTexts";

/**
 * Gaps are allowed, so a case can list its fields unchecked. The final flatMap turns ["Ann",
 * undefined, ""] into ["Ann"].
 */
type Lines = readonly (string | null | undefined)[];

function linesOf(message: Message, isExpandTranslate: boolean, t: Translate): Lines {
  const { type, content } = message;
  // Without data, the fields read below are undefined instead of throwing.
  const data = content.data ?? {};
  switch (type) {
    case MessageType.TEXT: {
      const { main, other } = getShownTexts(message, t);
      // The second text counts only while the translation is expanded.
      return isExpandTranslate ? [main, other] : [main];
    }
    case MessageType.BOT_SUPPORT:
      return [data.message];
    case MessageType.EXTEND_MESSAGE:
      return [content.title, content.message];
    case MessageType.CONTACT_MESSAGE: {
      const { name, phone } = content.contact ?? {};
      // An empty formatted number also falls back to the translated notice, so this line is there
      // even without a phone.
      return [name, formatPhoneForDisplay(phone) || t("title_message_contact_hide_phone")];
    }
    case MessageType.PROFILE_MESSAGE: {
      const user = content.contact?.user;
      return [getUserDisplayName(user), formatPhoneForDisplay(user?.phone) || t("title_message_profile_hide_phone")];
    }
    case MessageType.ADDRESS:
      return [data.full_name, formatPhoneForDisplay(data.phone_number), data.display_address];
    case MessageType.BANK_ACCOUNT:
      return [data.account_holder, data.bank?.name, data.bank_account_number];
    case MessageType.BUSINESS_CARD: {
      const { introduction, phones, email, storeLink, addresses } = listCardDetails(data);
      return [data.company_name, introduction, ...phones, email, storeLink, ...addresses];
    }
    case MessageType.POLL: {
      const { polls = [] } = content;
      // With several polls, the questions of all of them come before the first option.
      return [...listQuestions(polls), ...listOptions(polls)];
    }
    default:
      return [];
  }
}

/** What can be selected and copied in a message's bubble, for messages that are not drawn. Change both together. */
export const getSelectableTexts = (message: Message, isExpandTranslate: boolean, t: Translate): string[] =>
  message.is_recalled ? [] : linesOf(message, isExpandTranslate, t).flatMap((line) => line || []);
