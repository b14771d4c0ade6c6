/** Changes to a board's categories. Each returns whether it succeeded. */
import { readBoard, voidEventList } from "@/boards/posts/fetchPosts";
import { database } from "@/database/database";
import type { BoardCategory, BoardCategoryPatch } from "@/database/records/BoardCategory";
import {
  createOrUpdateCategories,
  deleteCategories,
  getCategory,
  getCategoryIds,
} from "@/database/repositories/boards";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { coverWindow } from "@/kit/feedback/loading";
import { ChatService } from "@/services/api/ChatService";
import type { CategoryOrder } from "@/services/api/chat/boardOperations";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { type Attempt, type Creation, createOnce, isSameText } from "@/services/requests/createOnce";
import { underOverlay } from "@/services/requests/underOverlay";

/**
 * One for the whole module, so that a fetch learns of the changes that the other operations make
 * while its answer is on the way.
 */
const categoryAnswers = new AnswerOrder();

/** Stored categories that are missing in the answer are deleted, together with their posts. */
export const fetchCategories = (group_id: string, showsOverlay: boolean) =>
  readBoard("fetchCategories", group_id, async () => {
    // Begun before the request is sent, so that a change made during the request counts as later
    // than this read.
    const read = categoryAnswers.beginRead(group_id);
    // The overlay is hidden when the answer comes, because storing it waits for everything that was pushed before.
    const uncover = showsOverlay ? coverWindow() : undefined;
    const { categories } = await ChatService.fetchEventCategories({ group_id }).finally(uncover);
    // An answer without a list changes nothing. Taken as an empty list, it would delete all stored
    // categories of the group.
    if (!Array.isArray(categories)) return;
    // The group id is only a default: a `group_id` in the category itself comes later in the
    // spread and wins.
    const listed = categories.map((category) => ({ group_id, ...category }));
    await database.writeAfterUser(async () => {
      // Checked inside the write and not before it, since a newer fetch may have begun while this
      // one waited for its turn.
      if (!read.isLatest()) return;
      const changed = read.changedSince();
      await createOrUpdateCategories(listed.filter(({ id }) => !changed.has(id)));
      // Example: 1, 2 and 3 are stored, 3 was noted as changed during the request, and the answer
      // lists 1 and 2. Then 1, 2 and 3 are kept. Without the note, 3 would be deleted as missing.
      const kept = new Set([...changed, ...listed.map(({ id }) => id)]);
      await deleteCategories((await getCategoryIds(group_id)).filter((id) => !kept.has(id)));
    });
  });

async function storeChanges(categories: readonly BoardCategoryPatch[]): Promise<void> {
  // Noted before the rows are written, so that a fetch that is stored in between already leaves
  // these ids alone.
  for (const { id } of categories) categoryAnswers.noteChange(id);
  await createOrUpdateCategories(categories);
}

export type CategoryRequest = Pick<BoardCategoryPatch, "title" | "is_display" | "permissions" | "post_view_mode">;

type NewCategory = CategoryRequest & { group_id: string };

const categoryCreation: Creation<NewCategory, BoardCategoryPatch> = {
  send: ChatService.createCategory,
  knownIds: ({ group_id }) => getCategoryIds(group_id),
  look: async ({ group_id }) => (await ChatService.fetchEventCategories({ group_id })).categories ?? [],
  // Only the title is compared, not the other fields of the request.
  isFrom: (category, { title }) => isSameText(category.title, title),
};

export const createCategory = (request: NewCategory, onFailure = alertLostConnection, attempt: Attempt = {}) =>
  underOverlay(
    "createCategory",
    async () => storeChanges([await createOnce(attempt, request, categoryCreation)]),
    onFailure,
  );

export const updateCategory = (request: CategoryRequest & { id: string }, onFailure = alertLostConnection) =>
  underOverlay("updateCategory", async () => storeChanges([await ChatService.updateCategory(request)]), onFailure);

/**
 * Saves a category that was edited for some time. Changes by others are not pushed, so the category is fetched first, and
 * `change` returns the request for its present state.
 */
export const saveEditedCategory = (
  category: BoardCategory,
  change: (present: BoardCategory) => CategoryRequest,
  onFailure: (message: string) => void,
) =>
  underOverlay(
    "saveEditedCategory",
    async () => {
      await fetchCategories(category.group_id ?? "", false);
      // Read after the fetch was stored, so `change` works on the present state. If the row is
      // gone, the caller's copy is used.
      const present = (await getCategory(category.id)) ?? category;
      // The id comes after the spread, so `change` cannot direct the request to another category.
      await storeChanges([await ChatService.updateCategory({ ...change(present), id: category.id })]);
    },
    onFailure,
  );

export const changePosition = (request: CategoryOrder) =>
  underOverlay(
    "changePosition",
    async () => storeChanges(await ChatService.updatePositionCategory(request)),
    alertLostConnection,
  );

export const deleteCategory = ({ id, group_id }: BoardCategory) =>
  underOverlay(
    "deleteCategory",
    async () => {
      await ChatService.deleteCategory({ id });
      // Reached only if the service deleted the category. The note keeps an answer that still
      // lists it from storing it again.
      categoryAnswers.noteChange(id);
      voidEventList(group_id ?? "");
      await deleteCategories([id]);
      // Emitted last, so that listeners find the category already deleted.
      eventBus.emit(AppEvent.REFRESH_EVENTS);
    },
    alertLostConnection,
  );
