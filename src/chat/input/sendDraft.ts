/** Content is removed from the draft before anything is awaited, and put back when its message could not be stored. */
import { type Message, MessageModel } from "@/database/records/Message";
import type { UnsentMessage } from "@/database/records/messageBuilders";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { isMediaFileName } from "@/formats/fileKinds";
import { MediaType } from "@/formats/MediaType";
import { storeBeforeClosing } from "@/foundation/closing";
import { getUid } from "@/foundation/storage/session";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { measurePickedFiles, type PickedFile } from "@/media";
import { submitMessage } from "@/messaging";
import { keepUntilStored } from "./draftStorage";
import { changeDraft, type Draft, getDraft, giveBack, NO_TEXT } from "./drafts";
import { entered$ } from "./enteredMessages";
import { getLinkPreview } from "./linkPreview";
import { getMentionedIds } from "./mentions";
import { refusePastTime } from "./sendTime";

/** A message and the parts of the draft from which it was made. */
interface Outgoing extends Partial<Draft> {
  /**
   * What is submitted. The fields beside it hold just what this message took from the draft, so
   * that a refusal gives back neither a part that another message has stored nor the same part
   * twice.
   */
  message: UnsentMessage;
}

/**
 * Leaves out `files`, which travel in messages of their own and come back with those.
 */
function toText(groupId: string, { text, mentions, quote, scheduleAt }: Draft): Outgoing {
  const message = MessageModel.generateTextMessage(
    groupId,
    getUid() ?? "",
    text,
    getLinkPreview(text),
    getMentionedIds({ text, mentions }),
    scheduleAt,
    quote?.message_id,
    quote?.creator_id ?? undefined,
  );
  return { message, text, mentions, quote, scheduleAt };
}

/**
 * Text and files share one message here, so they also come back together.
 */
function toNote(groupId: string, text: string, files: PickedFile[]): Outgoing {
  const message = MessageModel.generateExtendMessage("", groupId, getUid() ?? "", text, getLinkPreview(text), files);
  return { message, text, files };
}

/**
 * `isDocument` decides between a document and a media message. The quote and send time are
 * returned as well, so a refused file brings them back into the draft.
 */
function toFileMessage(
  groupId: string,
  files: PickedFile[],
  isDocument: boolean,
  { scheduleAt, quote }: { scheduleAt?: Date; quote?: Message },
): Outgoing {
  const message = MessageModel.generateFileMessage(
    groupId,
    getUid() ?? "",
    files,
    isDocument,
    scheduleAt,
    [],
    quote?.message_id,
    quote?.creator_id ?? undefined,
  );
  return { message, files, quote, scheduleAt };
}

/**
 * Measuring is asynchronous, so it happens after the draft was emptied. The result is a copy with
 * the measured files in its content; `Outgoing` keeps the files as picked, and those are what a
 * refusal gives back.
 */
async function withMeasuredFiles({ message, files = [] }: Outgoing): Promise<UnsentMessage> {
  if (files.length === 0) return message;
  return { ...message, content: { ...message.content, files: await measurePickedFiles(files) } };
}

async function store(groupId: string, outgoing: readonly Outgoing[]): Promise<void> {
  // Read before the first await, so it is the session in which the user pressed send.
  const session = getSessionNumber();
  const messages = await Promise.all(outgoing.map(withMeasuredFiles));
  // The user may have changed while files were measured. Their messages must not be submitted in
  // the next session.
  if (session !== getSessionNumber()) return;
  // Results keep the order of `outgoing`, so an index finds the message's own pieces. Text "Here"
  // with two files in a chat gives `endsDraft` false, false, true.
  const stored = await Promise.all(
    messages.map((message, index) => submitMessage(message, { endsDraft: Boolean(outgoing[index]?.text) })),
  );
  const refused = outgoing.filter((_, index) => !stored[index]);
  // The session has ended: the next user must not find this content in a draft.
  if (refused.length === 0 || session !== getSessionNumber()) return;
  // Each piece is put in front of what the draft holds, so the last goes first. With b.pdf and
  // c.pdf refused, c.pdf is put back and then b.pdf before it, which restores their order.
  for (const pieces of refused.toReversed()) giveBack(groupId, pieces);
  showErrorToast(translator.t("error_chat_message_not_stored"));
}

function submit(groupId: string, outgoing: readonly Outgoing[]): Promise<void> {
  // Marks the draft's time as used by storing the same Date object, which `endUsedTime` compares
  // by identity. The callers leave `scheduleAt` in the draft until here for this reason.
  changeDraft(groupId, { usedTime: getDraft(groupId).scheduleAt });
  const until = storeBeforeClosing(store(groupId, outgoing));
  keepUntilStored(groupId, until);
  // Messages without text are left out, so sending files alone emits an empty list. Listeners get
  // the same promise as the caller and can tell when storing is over.
  entered$.next({ messages: outgoing.filter(({ text }) => text).map(({ message }) => message), until });
  return until;
}

function toMessages(groupId: string, draft: Draft, isMemo: boolean): Outgoing[] {
  const { text, files, scheduleAt, quote } = draft;
  if (isMemo && files.length === 0) return [toNote(groupId, text, [])];
  // The text must appear once, so it goes with the first file. "Here" with a.png and b.pdf becomes
  // a.png with "Here" and b.pdf with an empty text.
  if (isMemo) return files.map((file, index) => toNote(groupId, index === 0 ? text : "", [file]));
  const hasText = text.trim() !== "";
  // The quote goes to the text if there is any, as it would otherwise be repeated on the files.
  // Without text, each file carries it.
  const circumstances = { scheduleAt, quote: hasText ? undefined : quote };
  const messages = files.map((file) =>
    toFileMessage(groupId, [file], file.file_type !== MediaType.photo, circumstances),
  );
  return hasText ? [...messages, toText(groupId, draft)] : messages;
}

/** Sends each attached file, then the text. Returns whether anything was sent. The draft keeps its send time. */
export function sendDraft(groupId: string, isMemo: boolean): boolean {
  const draft = getDraft(groupId);
  // Emptiness is checked first, because `refusePastTime` shows an error, which an Enter in an
  // empty field should not cause.
  if ((draft.text.trim() === "" && draft.files.length === 0) || refusePastTime(draft.scheduleAt)) return false;

  changeDraft(groupId, { ...NO_TEXT, files: [], quote: undefined });
  // Built from the draft as it was read above, since the stored one is already empty. Nobody waits
  // for the promise: true means that sending has begun, not that the messages are stored.
  void submit(groupId, toMessages(groupId, draft, isMemo));
  return true;
}

/** Pictures and videos are sent in one message, every other file in its own, whichever picker they came from. */
export function sendPickedFiles(groupId: string, picked: readonly PickedFile[]): Promise<void> {
  // Read before the quote is cleared, because the messages below still take the quote and send
  // time from it.
  const draft = getDraft(groupId);
  changeDraft(groupId, { quote: undefined });
  const media = picked.filter((file) => file.file_type !== MediaType.file);
  const documents = picked.filter((file) => file.file_type === MediaType.file);
  // Without the length check, picking documents alone would also send a media message with no
  // files.
  return submit(groupId, [
    ...(media.length > 0 ? [toFileMessage(groupId, media, false, draft)] : []),
    ...documents.map((file) => toFileMessage(groupId, [file], true, draft)),
  ]);
}

/** Sends one message for each file. */
export function sendDroppedFiles(groupId: string, dropped: readonly PickedFile[]): Promise<void> {
  const draft = getDraft(groupId);
  changeDraft(groupId, { quote: undefined });
  // The name decides the kind, not `file_type` as for picked files.
  return submit(
    groupId,
    dropped.map((file) => toFileMessage(groupId, [file], !isMediaFileName(file.name), draft)),
  );
}
