/** Changes to a board's categories. Each returns whether it succeeded. */
import { readBoard, voidEventList } from "@/boards/posts/fetchPosts";
import { database } from "@/database/database";
import type { BoardCategory, BoardCategoryPatch } from "@/database/records/BoardCategory";
import { createOrUpdateCategories, deleteCategories, getCategoryIds } from "@/database/repositories/boards";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { ChatService } from "@/services/api/ChatService";
import type { CategoryOrder } from "@/services/api/chat/boardOperations";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

const categoryAnswers = new AnswerOrder();

/** Stored categories that are missing in the answer are deleted, together with their posts. */
export const fetchCategories = (group_id: string, showsOverlay: boolean) =>
  readBoard("fetchCategories", showsOverlay, async () => {
    const read = categoryAnswers.beginRead(group_id);
    const { categories } = await ChatService.fetchEventCategories({ group_id });
    if (!Array.isArray(categories)) return;
    const listed = categories.map((category) => ({ group_id, ...category }));
    await database.writeAfterUser(async () => {
      if (!read.isLatest()) return;
      const changed = read.changedSince();
      await createOrUpdateCategories(listed.filter(({ id }) => !changed.has(id)));
      const kept = new Set([...changed, ...listed.map(({ id }) => id)]);
      await deleteCategories((await getCategoryIds(group_id)).filter((id) => !kept.has(id)));
    });
  });

async function storeChanges(categories: readonly BoardCategoryPatch[]): Promise<void> {
  for (const { id } of categories) categoryAnswers.noteChange(id);
  await createOrUpdateCategories(categories);
}

export type CategoryRequest = Pick<BoardCategoryPatch, "title" | "is_display" | "permissions" | "post_view_mode">;

export const createCategory = (request: CategoryRequest & { group_id: string }, onFailure = alertLostConnection) =>
  underOverlay("createCategory", async () => storeChanges([await ChatService.createCategory(request)]), onFailure);

export const updateCategory = (request: CategoryRequest & { id: string }, onFailure = alertLostConnection) =>
  underOverlay("updateCategory", async () => storeChanges([await ChatService.updateCategory(request)]), onFailure);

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
      categoryAnswers.noteChange(id);
      voidEventList(group_id ?? "");
      await deleteCategories([id]);
      eventBus.emit(AppEvent.REFRESH_EVENTS);
    },
    alertLostConnection,
  );
