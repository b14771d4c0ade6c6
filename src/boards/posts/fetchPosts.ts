/** Nothing about posts is pushed: a board is as fresh as these reads have made it. */
import { type BoardPostPatch, EventStatus } from "@/database/records/BoardPost";
import { createOrUpdateEvents, deleteEvents, getUnlistedEventIds } from "@/database/repositories/boards";
import { storeFetched } from "@/database/repositories/storeFetched";
import { inPortions } from "@/foundation/lists";
import { logFailure } from "@/foundation/logFailure";
import { showAlert } from "@/kit/dialogs/showAlert";
import { hideLoading, showLoading } from "@/kit/feedback/loading";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { ChatService } from "@/services/api/ChatService";
import { PostSource } from "@/services/api/chat/boardOperations";
import { getErrorMessage } from "@/services/http/ApiError";
import type { Read } from "@/services/requests/AnswerOrder";
import { postAnswers, postChangesDone, removePost } from "./postOperations";

/** A post carries all its comments and likers, so it weighs several rows of another table. */
const POSTS_AT_ONCE = 50;

/** The posts that a detail or an editor shows, once for each. */
const openPosts = new Set<{ id: string }>();

/** Spares a post from the lists that leave it out, until the returned function is called. */
export function keepPost(id: string): () => void {
  const entry = { id };
  openPosts.add(entry);
  return () => openPosts.delete(entry);
}

/** A failure shows as a toast, and what is stored stays. Returns its message, or "". */
export async function readBoard(tag: string, showsOverlay: boolean, work: () => Promise<unknown>): Promise<string> {
  if (showsOverlay) showLoading();
  try {
    await work();
    return "";
  } catch (error) {
    logFailure(tag, error);
    const message = getErrorMessage(error);
    showErrorToast(message);
    return message;
  } finally {
    if (showsOverlay) hideLoading();
  }
}

/** Looks inside the write whether the answer is stale: the user's changes go before it. */
const storeRead = (read: Read, posts: readonly BoardPostPatch[]) =>
  storeFetched(posts, (portion) => {
    const changed = read.changedSince();
    return createOrUpdateEvents(read.isLatest() ? portion.filter((post) => !changed.has(post?.id)) : []);
  });

/** A write cannot be interrupted, so a long list goes in short ones, and none begins while a like is on its way. */
async function inShortWrites<Item>(
  read: Read,
  items: readonly Item[],
  write: (portion: readonly Item[]) => Promise<unknown>,
) {
  for (const [place, portion] of inPortions(items, POSTS_AT_ONCE).entries()) {
    if (place > 0) await postChangesDone();
    if (!read.isLatest()) return;
    await write(portion);
  }
}

async function replacePosts(read: Read, groupId: string, posts: readonly BoardPostPatch[]): Promise<void> {
  await inShortWrites(read, posts, (portion) => storeRead(read, portion));
  if (!read.isLatest()) return;
  await inShortWrites(read, await getUnlistedEventIds(posts, groupId), (ids) =>
    storeFetched(ids, (portion) => {
      const spared = new Set([...read.changedSince(), ...[...openPosts].map(({ id }) => id)]);
      return deleteEvents(read.isLatest() ? portion.filter((id) => !spared.has(id)) : []);
    }),
  );
}

type ListRequest = Parameters<typeof ChatService.fetchEventList>[0];

/** Afterwards the group's stored posts are those of the answer, whatever it was filtered by. */
export const fetchEventList = (request: ListRequest, showsOverlay = false): Promise<string> =>
  readBoard("fetchEventList", false, async () => {
    const { group_id } = request;
    const read = postAnswers.beginRead(`group ${group_id}`);
    // The overlay ends with the answer: the first posts can be used while the others are stored.
    if (showsOverlay) showLoading();
    const { events } = await ChatService.fetchEventList(request).finally(() => showsOverlay && hideLoading());
    if (!Array.isArray(events)) return;
    await replacePosts(
      read,
      group_id,
      events.map((post) => ({ group_id, ...post })),
    );
  });

/** A list that was sent before a category was deleted would bring its posts back. */
export const voidEventList = (groupId: string): void => postAnswers.noteChange(`group ${groupId}`);

/** Returns whether the post has been deleted. A failure is silent: the stored post is shown. */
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

/** Counts the user among the post's viewers. Its answer is a read: a comment may be written while it is under way. */
export const seenEvent = (id: string) =>
  readBoard("seenEvent", false, async () => {
    const read = postAnswers.beginRead(`seen ${id}`);
    await storeRead(read, [await ChatService.seenEvent({ id })]);
  });
