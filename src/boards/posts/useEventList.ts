/*
 * Turns the choices of a board screen, a group, a category and a search text, into one observed
 * list of stored posts. It reads the database and requests nothing from the service.
 */
import { useMemo } from "react";
import { CATEGORY_ADD, CATEGORY_ALL, CATEGORY_GENERAL } from "@/boards/categories/categoryRules";
import { useObserved } from "@/database/hooks/useObserved";
import { PostList, type PostQuery } from "@/database/observation/PostList";
import { normalizeForSearch } from "@/formats/searchText";

interface ListChoice {
  groupId: string;
  category?: string;
  textSearch?: string;
}

const NO_CATEGORIES = ["", CATEGORY_ADD, CATEGORY_ALL, CATEGORY_GENERAL];

/**
 * A missing category and the special entries mean no filter.
 */
const eventQuery = ({ groupId, category = "", textSearch = "" }: ListChoice): PostQuery => ({
  groupId,
  categoryId: NO_CATEGORIES.includes(category) ? undefined : category,
  search: normalizeForSearch(textSearch.trim()),
});

/** The newest stored posts; `loadMore` adds older ones. `events` is undefined until the first read is done. */
export function useEventList({ groupId, category, textSearch }: ListChoice) {
  // Depends on the single values, so a new object with equal values keeps the list, while a
  // changed one starts a new list without the pages added by `loadMore`.
  const list = useMemo(
    () => new PostList(eventQuery({ groupId, category, textSearch })),
    [groupId, category, textSearch],
  );
  return { events: useObserved(list), loadMore: list.loadMore };
}
