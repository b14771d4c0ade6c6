/*
 * Feeds MessageBar with the message being replied to, titled with the name of its author, and
 * hands the closing of the bar on to the caller.
 */
import { useMessage } from "@/database/hooks/useMessage";
import type { Message } from "@/database/records/Message";
import { getUserDisplayName } from "@/database/records/personNames";
import { useTranslator } from "@/locales/translator";
import { MessageBar } from "./MessageBar";

interface QuotePreviewBarProperties {
  id: string;
  message: Message;
  turnOffQuote(): void;
}

/** Shows the message being replied to, and follows when that is edited or recalled meanwhile. */
export function QuotePreviewBar({ id, message, turnOffQuote }: QuotePreviewBarProperties) {
  const { t } = useTranslator();
  // The record from the database takes precedence, since it carries later changes. The message
  // handed in stands in for it until one is found, so the bar has something to show from the first
  // render.
  const quoted = useMessage(message.group_id, message.message_id) ?? message;
  const title = `${t("title_message_quote_reply")} ${getUserDisplayName(quoted.creator, undefined, false)}`;
  return <MessageBar id={id} title={title} message={quoted} closeLabel={t("btn_app_close")} onClose={turnOffQuote} />;
}
