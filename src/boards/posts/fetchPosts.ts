/** Fetches posts. Their changes are not pushed, so a board is only updated by these reads. */
import { type BoardPostPatch, EventStatus } from "@/database/records/BoardPost";
import { createOrUpdateEvents, deleteEvents, getUnlistedEventIds } from "@/database/repositories/boards";
import { storeFetched } from "@/database/repositories/storeFetched";
import { logFailure } from "@/foundation/logFailure";
import { showAlert } from "@/kit/dialogs/showAlert";
import { coverWindow } from "@/kit/feedback/loading";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { isFromUnwrittenChat } from "@/messaging";
import { ChatService } from "@/services/api/ChatService";
import { PostSource } from "@/services/api/chat/boardOperations";
import { getErrorMessage } from "@/services/http/ApiError";
import type { Read } from "@/services/requests/AnswerOrder";
import { postAnswers, postChangesDone, removePost } from "./postOperations";

/**
 * Smaller portions, because a post contains all its comments and likes. Between them, the user's pending likes and
 * comments are awaited.
 */
const SHORT_WRITES = { rowsAtOnce: 50, beforeNext: postChangesDone };

/** The posts that are open in a detail view or editor, one entry for each view. */
const openPosts = new Set<{ id: string }>();

/** Keeps a post from being deleted because a fetched list lacks it, until the returned function is called. */
export function keepPost(id: string): () => void {
  const entry = { id };
  openPosts.add(entry);
  return () => openPosts.delete(entry);
}

/**
 * Shows a failure as a toast, and keeps the stored rows. Returns the failure's message, or "". A chat in which nobody
 * has written yet has no board, which is no failure.
 */
export async function readBoard(
  tag: string,
  groupId: string | undefined,
  work: () => Promise<unknown>,
): Promise<string> {
  try {
    await work();
    return "";
  } catch (error) {
    logFailure(tag, error);
    if (isFromUnwrittenChat(error, groupId)) return "";
    const message = getErrorMessage(error);
    showErrorToast(message);
    return message;
  }
}

/** Checks for a stale answer inside the write, because the user's own changes are written first. */
const storeRead = (read: Read, posts: readonly BoardPostPatch[]) =>
  storeFetched(
    posts,
    (portion) => {
      const changed = read.changedSince();
      return createOrUpdateEvents(read.isLatest() ? portion.filter((post) => !changed.has(post?.id)) : []);
    },
    SHORT_WRITES,
  );

async function replacePosts(read: Read, groupId: string, posts: readonly BoardPostPatch[]): Promise<void> {
  await storeRead(read, posts);
  if (!read.isLatest()) return;
  await storeFetched(
    await getUnlistedEventIds(posts, groupId),
    (ids) => {
      const spared = new Set([...read.changedSince(), ...[...openPosts].map(({ id }) => id)]);
      return deleteEvents(read.isLatest() ? ids.filter((id) => !spared.has(id)) : []);
    },
    SHORT_WRITES,
  );
}

type ListRequest = Parameters<typeof ChatService.fetchEventList>[0];

/** Replaces the group's stored posts by those of the answer, even if the request was filtered. */
export const fetchEventList = (request: ListRequest, showsOverlay = false): Promise<string> =>
  readBoard("fetchEventList", request.group_id, async () => {
    const { group_id } = request;
    const read = postAnswers.beginRead(`group ${group_id}`);
    // The overlay is hidden when the answer comes, because the first posts can be used while the others are stored.
    const uncover = showsOverlay ? coverWindow() : undefined;
    const { events } = await ChatService.fetchEventList(request).finally(uncover);
    if (!Array.isArray(events)) return;
    await replacePosts(
      read,
      group_id,
      events.map((post) => ({ group_id, ...post })),
    );
  });

/** Makes pending lists stale. Call it after deleting a category, because they would bring its posts back. */
export const voidEventList = (groupId: string): void => postAnswers.noteChange(`group ${groupId}`);

/** Returns whether the post was deleted. A failure is not shown, because there is still the stored post. */
export async function fetchEventDetail(id: string, source = PostSource.IN_GROUP): Promise<boolean> {
  const read = postAnswers.beginRead(`detail ${id}`);
  try {
    const post = await ChatService.fetchEventDetail({ id, source });
    if (post.status !== EventStatus.DELETED) {
      if (read.isLatest()) read.noteRow(id);
      await storeRead(read, [post]);
      return false;
    }
    const { t } = translator;
    showAlert({
      title: t("title_deleted_post"),
      message: t("title_deleted_post_des"),
      buttons: [{ text: t("btn_alert_dialog_ok") }],
    });
    await removePost(id);
    return true;
  } catch (error) {
    logFailure("fetchEventDetail", error, id);
    return false;
  }
}

/**
 * Marks the post as seen. The answer is treated like a read, because it may be stale if the user comments meanwhile.
 */
export const seenEvent = (id: string) =>
  readBoard("seenEvent", undefined, async () => {
    const read = postAnswers.beginRead(`seen ${id}`);
    await storeRead(read, [await ChatService.seenEvent({ id })]);
  });
