/**
 * The user's changes to posts and comments. Each returns whether it succeeded. Forms pass `onFailure` to show the
 * reason.
 */
import { CATEGORY_MARKETPLACE } from "@/boards/categories/categoryRules";
import type { BoardCategory } from "@/database/records/BoardCategory";
import type { BoardPost, BoardPostPatch } from "@/database/records/BoardPost";
import { createOrUpdateEvents, deleteEvents } from "@/database/repositories/boards";
import { updateTotalEvent } from "@/database/repositories/groups";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { logFailure } from "@/foundation/logFailure";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { ChatService } from "@/services/api/ChatService";
import {
  type CommentText,
  type NewComment,
  type OfComment,
  type PostRequest,
  PostSource,
} from "@/services/api/chat/boardOperations";
import { isPassingFailure } from "@/services/http/failureKinds";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { type Attempt, createOnce, FirstVersionArrivedError } from "@/services/requests/createOnce";
import { underOverlay, withoutOverlay } from "@/services/requests/underOverlay";
import { commentCreation, postCreation } from "./creations";
import { uploadPostFiles } from "./uploadPostFiles";

const { t } = translator;

export const postAnswers = new AnswerOrder();

/** Only logs a failed write: the service has accepted the change, and the next fetch returns it. */
async function storeChange(post: BoardPostPatch): Promise<void> {
  postAnswers.noteChange(post.id);
  await createOrUpdateEvents([post]);
}

export async function removePost(id: string): Promise<void> {
  postAnswers.noteChange(id);
  await deleteEvents([id]);
}

/** Does nothing if the user has left the group meanwhile. */
const countPost = (groupId: string | null | undefined, isAdded: boolean) =>
  updateTotalEvent(groupId ?? "", isAdded).catch((error) => logFailure("updateTotalEvent", error));

/** A request without an answer may have succeeded. It is not repeated automatically; the board is fetched instead. */
function lookAgain(error: unknown): never {
  if (isPassingFailure(error) || error instanceof FirstVersionArrivedError) eventBus.emit(AppEvent.REFRESH_EVENTS);
  throw error;
}

/** Sends and stores a post whose files were uploaded by `uploadPostFiles`. Rejects when sending fails. */
export async function sendNewPost(request: PostRequest, attempt: Attempt): Promise<BoardPostPatch> {
  const answer = await createOnce(attempt, request, postCreation).catch(lookAgain);
  const post = { group_id: request.group_id, ...answer, is_pinned: request.is_pinned };
  await storeChange(post);
  return post;
}

export const createEvent = (
  request: PostRequest,
  onFailure = alertLostConnection,
  attempt: Attempt = {},
): Promise<boolean> =>
  underOverlay(
    "createEvent",
    async () => {
      const post = await sendNewPost(await uploadPostFiles(request), attempt);
      await countPost(post.group_id, true);
      showSuccessToast(t("msg_create_newfeeds"));
    },
    onFailure,
  );

type ChangeRequest = PostRequest & { id: string };

/** The answer may lack `is_pinned`, so the value of the request is stored. Rejects when sending fails. */
export async function sendPostChange(request: ChangeRequest, category?: BoardCategory): Promise<void> {
  const source = category?.type === CATEGORY_MARKETPLACE ? UploadSource.MAP : UploadSource.DEFAULT;
  const answer = await ChatService.updateEvent(await uploadPostFiles(request, source)).catch(lookAgain);
  await storeChange({ ...answer, is_pinned: request.is_pinned ?? answer.is_pinned });
  showSuccessToast(t("msg_edit_newfeeds_post"));
}

export const updateEvent = (
  request: ChangeRequest,
  onFailure = alertLostConnection,
  category?: BoardCategory,
): Promise<boolean> => underOverlay("updateEvent", () => sendPostChange(request, category), onFailure);

export const togglePostPin = ({ id, content, is_pinned }: BoardPost): Promise<boolean> =>
  updateEvent({ id, content: content.content, is_pinned: !is_pinned });

export const deleteEvent = (
  request: { id: string; groupId: string },
  onFailure = alertLostConnection,
): Promise<boolean> =>
  underOverlay(
    "deleteEvent",
    async () => {
      await ChatService.deleteEvent(request).catch(lookAgain);
      await removePost(request.id);
      await countPost(request.groupId, false);
      showSuccessToast(t("msg_delete_newfeeds_post_completed"));
    },
    onFailure,
  );

let changesUnderWay: Promise<unknown> = Promise.resolve();

/** Resolves when all pending likes and comments have been stored or have failed. */
export const postChangesDone = (): Promise<unknown> => changesUnderWay;

function changePost(
  tag: string,
  send: () => Promise<BoardPostPatch>,
  onFailure = alertLostConnection,
  run = underOverlay,
) {
  const change = run(tag, async () => storeChange(await send().catch(lookAgain)), onFailure);
  changesUnderWay = changesUnderWay.then(() => change);
  return change;
}

export const togglePostLike = ({ id, is_liked }: BoardPost): Promise<boolean> =>
  changePost("togglePostLike", () => (is_liked ? ChatService.unlikeEvent({ id }) : ChatService.likeEvent({ id })));

type OnFailure = (message: string) => void;

const fetchAgain = (post: BoardPostPatch): Promise<BoardPostPatch> =>
  postAnswers
    .fetchUnchanged(() => ChatService.fetchEventDetail({ id: post.id, source: PostSource.IN_GROUP }), post.id)
    .catch(() => post);

/** The user can go on writing meanwhile. */
export const commentEvent = (request: NewComment, onFailure?: OnFailure, attempt: Attempt = {}): Promise<boolean> =>
  changePost(
    "commentEvent",
    async () => {
      const read = postAnswers.beginRead();
      const { post } = await createOnce(attempt, request, commentCreation);
      // The answer contains all comments. If the user has changed one meanwhile, it would undo that on the screen.
      const isStale = read.changedSince().has(post.id);
      const { id, comment_count, comments } = isStale ? await fetchAgain(post) : post;
      return { id, comment_count, comments };
    },
    onFailure,
    withoutOverlay,
  );

export const updateComment = (request: OfComment & CommentText, onFailure?: OnFailure): Promise<boolean> =>
  changePost("updateComment", () => ChatService.updateCommentEvent(request), onFailure);

export const deleteComment = (request: OfComment): Promise<boolean> =>
  changePost("deleteComment", () => ChatService.deleteCommentEvent(request));
