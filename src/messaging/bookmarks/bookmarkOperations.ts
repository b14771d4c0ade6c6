import { setMessageBookmark } from "@/database/repositories/messageChanges";
import { withdrawFailure } from "@/kit/feedback/toasts";
import { isFromUnwrittenChat } from "@/messaging/groups/unwrittenChats";
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import type { OfGroup, OfMessage } from "@/services/api/chat/chatClient";
import type { Bookmark, BookmarkChange } from "@/services/api/chat/messageOperations";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { alertLostConnection, showActionFailure } from "@/services/requests/actionFailure";
import { type Attempt, type Creation, createOnce } from "@/services/requests/createOnce";
import { underOverlay } from "@/services/requests/underOverlay";

const isNotFound = (error: unknown) => getErrorCode(error) === ResponseCode.NOT_FOUND;

const bookmarkCreation: Creation<OfMessage, Bookmark> = {
  send: ChatService.createBookMark,
  knownIds: ({ group_id }) => getChatStore().bookmarks.byGroupId[group_id]?.allIds ?? [],
  look: async ({ group_id }) => (await ChatService.fetchBookMark({ group_id })).bookmarks ?? [],
  isFrom: ({ message }, { message_id }) => message?.message_id === message_id,
};

/** Kept here by message, since bookmarking has no form whose state could hold the attempt for the next press. */
const attempts = new Map<string, Attempt>();

/** Changes only the row's `bookmark`, because the message may be edited or recalled while the request is under way. */
export async function createBookMark(request: OfMessage): Promise<void> {
  const key = `${request.group_id}/${request.message_id}`;
  const attempt = attempts.get(key) ?? {};
  attempts.set(key, attempt);
  withdrawFailure("createBookMark");
  try {
    const bookmark = await createOnce(attempt, request, bookmarkCreation);
    attempts.delete(key);
    getChatStore().createOrUpdateBookMarks(request.group_id, [bookmark]);
    await setMessageBookmark(request.group_id, request.message_id, bookmark);
  } catch (error) {
    showActionFailure("createBookMark", error);
  }
}

export async function fetchBookMark(request: OfGroup): Promise<void> {
  try {
    const { bookmarks } = await ChatService.fetchBookMark(request);
    if (Array.isArray(bookmarks)) getChatStore().createOrUpdateBookMarks(request.group_id, bookmarks, true);
  } catch (error) {
    if (!isFromUnwrittenChat(error, request.group_id)) showActionFailure("fetchBookMark", error);
  }
}

/** Returns the changed bookmark, or nothing after a failure. */
export async function updaterBookMark(
  request: BookmarkChange,
  onFailure = alertLostConnection,
): Promise<Bookmark | undefined> {
  let bookmark: Bookmark | undefined;
  const work = async () => {
    bookmark = await ChatService.updateBookMark(request);
    getChatStore().createOrUpdateBookMarks(request.group_id, [bookmark]);
  };
  await underOverlay("updaterBookMark", work, onFailure);
  return bookmark;
}

export async function deleteBookMark({ book_mark_id, group_id }: OfGroup & { book_mark_id: string }): Promise<void> {
  const work = async () => {
    const isDeleted = await ChatService.deleteBookMark({ id: book_mark_id }).catch((error) => {
      // It was removed on another device, which is not pushed. As a failure, it could never be removed here.
      if (isNotFound(error)) return true;
      throw error;
    });
    if (isDeleted) getChatStore().deleteBookmark(group_id, book_mark_id);
  };
  await underOverlay("deleteBookMark", work, alertLostConnection);
}
