/*
 * Turns a message into the short text and the picture that stand for it in a quote. The checks run
 * from the most specific to the most general and the first match returns: recalled, album, note,
 * event, files, contact, and at last the text used for the last message of a chat. The order
 * matters, because a message of one type can also carry content that a later check would accept.
 */
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { getUserDisplayName } from "@/database/records/personNames";
import { isImageFile, isVideoFile } from "@/formats/fileKinds";
import { MediaType } from "@/formats/MediaType";
import { getPhotoUrl, getThumbnailUrl } from "@/formats/mediaAddresses";
import type { Translate } from "@/locales/translator";
import { getFileName } from "@/media";
import { getLastMessageText } from "@/messaging";

export type QuotePicture =
  | { kind: "thumbnail" | "avatar"; address: string | undefined }
  | { kind: "file" }
  | { kind: "memo" }
  | { kind: "event" };

interface QuoteDescription {
  line: string;
  /** The text in the bar above the input, if it differs from the one in the reply. */
  barLine?: string;
  picture?: QuotePicture;
}

/**
 * An event labelled "Event" with the text "Lunch" gives "Event Lunch"; with null, undefined or an
 * empty text it gives "Event" without a trailing space.
 */
const joined = (label: string, text: string | null | undefined) => (text ? `${label} ${text}` : label);

/** Describes a message as it is shown in the replies to it. */
export function describeQuote(message: Message, t: Translate): QuoteDescription {
  const { type, content } = message;
  // Has to come first, or the content that the record may still hold would appear in the quote.
  if (message.is_recalled) return { line: t("title_message_deleted") };

  if (type === MessageType.ALBUM) {
    const address = getThumbnailUrl(content.data?.images?.[0]?.url);
    return { line: t("title_chat_last_message_album"), picture: { kind: "thumbnail", address } };
  }
  // Stands before the check for files, because a note can have files and would otherwise be
  // described as a picture or a document.
  if (type === MessageType.EXTEND_MESSAGE) {
    const label = t("title_book_mark_myself_message");
    return { line: joined(label, content.data?.content ?? content.message), barLine: label, picture: { kind: "memo" } };
  }
  if (type === MessageType.EVENT) {
    const text = content.data?.content;
    // Without a text barLine is undefined too, and the bar then falls back to line, which is the
    // bare label.
    return { line: joined(t("title_message_quote_event"), text), barLine: text, picture: { kind: "event" } };
  }

  // The first file speaks for the whole message: a document followed by photos is described as a
  // document.
  const file = content.files?.[0];
  if (file) {
    const name = getFileName(file);
    // A stored file type decides alone. The name is consulted only when there is none, so a file
    // without a type is media if its name is that of an image or a video.
    const isMedia = file.file_type ? file.file_type !== MediaType.file : isImageFile(name) || isVideoFile(name);
    const label = t(isMedia ? "title_chat_last_message_media" : "title_chat_last_message_document");
    return isMedia
      ? { line: label, picture: { kind: "thumbnail", address: getThumbnailUrl(file.url) } }
      : { line: name || label, barLine: label, picture: { kind: "file" } };
  }

  if (type === MessageType.CONTACT_MESSAGE || type === MessageType.PROFILE_MESSAGE) {
    // A missing contact leaves all three undefined, and the line is then just the label. The name
    // and picture of a user record go before those stored in the contact.
    const { user, name, avatar } = content.contact ?? {};
    return {
      line: joined(t("title_message_quote"), user ? getUserDisplayName(user) : name),
      picture: { kind: "avatar", address: getPhotoUrl(user?.avatar || avatar) },
    };
  }
  return { line: getLastMessageText(message, t) };
}
