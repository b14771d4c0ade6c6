/*
 * Collects the files and links in a group's stored messages and keeps them current.
 * observeHoldings reads the matching messages and watches their rows, gather() sorts them by type
 * into three lists, and toStored() gives each entry the date, id and sender of its message. The
 * tabs of the storage read their entries from the result.
 */
import { useMemo } from "react";
import { toShownFile } from "@/chat";
import { useObserved } from "@/database/hooks/useObserved";
import { observeRows } from "@/database/observation/observeRows";
import { shared } from "@/database/observation/shared";
import { type Message, MessageModel } from "@/database/records/Message";
import type { LinkPreview, MessageFile } from "@/database/records/MessageContent";
import { MessageType } from "@/database/records/MessageType";
import { compareMessages, isMessageListed } from "@/database/records/messageOrder";
import { getMessagesWithFiles, getMessagesWithLinks } from "@/database/repositories/messageQueries";
import type { TimeInput } from "@/database/schema/columns";

interface Dated {
  created_at?: TimeInput;
}

type Stored<Entry> = Entry & Dated & { messageId: number; owner: string | null };
export type StoredFile = Stored<MessageFile>;
export type StoredLink = Stored<LinkPreview>;

/** In each list, the entries of the newest message come first. */
export interface GroupMediaFiles {
  images: readonly StoredFile[];
  files: readonly StoredFile[];
  links: readonly StoredLink[];
}

/**
 * A text counts only through its link, and a media or document message only if it has at least one
 * file.
 */
const holdsSomething = ({ type, has_link, content }: Message) =>
  type === MessageType.TEXT
    ? has_link === true
    : (type === MessageType.MEDIA || type === MessageType.DOCUMENT) && Boolean(content.files?.length);

/** Reads two indexes, so that the length of the history does not matter. */
const observeHoldings = shared((groupId: string) =>
  observeRows(MessageModel, {
    async read() {
      const [withFiles, withLinks] = await Promise.all([getMessagesWithFiles(groupId), getMessagesWithLinks(groupId)]);
      // A message with files and a link is in both indexes.
      return [...withFiles, ...withLinks.filter(({ content }) => !content.files?.length)];
    },
    // Must agree with read(): it decides for a changed row whether it stays, so a message that is
    // recalled later drops out.
    belongs: (message) =>
      message.group_id === groupId && holdsSomething(message) && isMessageListed(message) && !message.is_recalled,
    // The arguments are swapped to put the newest message first.
    compare: (one, other) => compareMessages(other, one),
  }),
);

/**
 * An entry's own date wins. Otherwise the delivery time is used, or the creation time if the
 * delivery time is 0 or earlier.
 */
function toStored<Entry extends object>(entry: Entry & Dated, message: Message): Stored<Entry> {
  const sentAt = message.delivered_at.getTime() > 0 ? message.delivered_at : message.created_at;
  return { ...entry, created_at: entry.created_at || sentAt, messageId: message.message_id, owner: message.creator_id };
}

/**
 * A message with three files gives three entries in a row, but a text gives one link entry even
 * without a preview.
 */
function gather(messages: readonly Message[]): GroupMediaFiles {
  const ofType = (type: MessageType) => messages.filter((message) => message.type === type);
  const filesOf = (message: Message) =>
    (message.content.files ?? []).map((file) => toStored(toShownFile(file), message));
  return {
    images: ofType(MessageType.MEDIA).flatMap(filesOf),
    files: ofType(MessageType.DOCUMENT).flatMap(filesOf),
    links: ofType(MessageType.TEXT).map((message) => toStored(message.content.webContent ?? {}, message)),
  };
}

/** The media in the group's stored messages, or in those of one sender; undefined until the first read is done. */
export function useGroupMediaFiles(groupId: string, senderId?: string): GroupMediaFiles | undefined {
  const messages = useObserved(useMemo(() => observeHoldings(groupId), [groupId]));
  // The filter by sender works on the rows already observed, so another sender needs no new read.
  return useMemo(
    () => messages && gather(senderId ? messages.filter(({ creator_id }) => creator_id === senderId) : messages),
    [messages, senderId],
  );
}
