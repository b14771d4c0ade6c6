import { isMyMessage } from "@/database/records/isMyMessage";
import type { Message } from "@/database/records/Message";
import type { Translate } from "@/locales/translator";
import { getMyTranslations } from "./getMyTranslations";

interface ShownTexts {
  main: string;
  /** The text in the other language, which people can unfold. */
  other: string | undefined;
}

/** Everybody sees their own language first: the sender the original, the others the translation. */
export function getShownTexts(message: Message, t: Translate): ShownTexts {
  const body = message.content.message ?? "";
  const translations = getMyTranslations(message);
  const [translation] = translations;
  if (translation === undefined) return { main: body, other: undefined };
  return isMyMessage(message)
    ? { main: body, other: translations.map((text) => `${t("title_translate_text_content")} ${text}`).join("\n") }
    : { main: translation, other: `${t("title_original_text_content")} ${body}` };
}
