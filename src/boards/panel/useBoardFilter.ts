/*
 * Holds a board's filter as state and fetches the posts again whenever the effective category or
 * the countries change, or when a refresh event arrives. The posts themselves are not returned:
 * `fetchEventList` writes them to the database, and the hook reports only the progress and failure
 * of the latest fetch. Changes go through `changeFilter`, which stores them and sets the state,
 * and the new state then starts the fetch.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { CATEGORY_ALL, chooseCategory } from "@/boards/categories/categoryRules";
import { getCommunityPostFilter, saveCommunityPostFilter } from "@/boards/communityFilters";
import { fetchEventList } from "@/boards/posts/fetchPosts";
import type { BoardCategory } from "@/database/records/BoardCategory";
import type { Group } from "@/database/records/Group";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { LANGUAGE_TABLE } from "@/locales/languageTable";
import { AnswerOrder } from "@/services/requests/AnswerOrder";

type BoardFilter = ReturnType<typeof getCommunityPostFilter>;

/**
 * One shared array, because `countries` is a dependency of the effect. A new `[]` in each render
 * would start a fetch each time.
 */
const NO_COUNTRIES: readonly string[] = [];

/**
 * The board's filter and its fetches. Only the user's own choice is stored, so a chosen category that was hidden is
 * used again when it is visible again. `category` is undefined until the group and the categories have been read.
 */
export function useBoardFilter(
  groupId: string,
  group: Group | undefined,
  categories: readonly BoardCategory[] | undefined,
) {
  // Read once, for the `groupId` of the first render.
  const [filter, setFilter] = useState(() => getCommunityPostFilter(groupId));
  const { countries = NO_COUNTRIES } = filter;
  const category =
    group && categories && chooseCategory(filter.category, categories, group.settings.is_show_all_category === true);

  const answers = useRef(new AnswerOrder());
  // Stays true while there is no category yet, so the overlay appears with the first request that
  // is really sent, and not with later ones.
  const isFirstFetch = useRef(true);
  const [latest, setLatest] = useState({ isFetching: false, failure: "" });
  function fetchPosts(categoryId: string | undefined, codes: readonly string[]): void {
    if (!categoryId) return;
    // "All" is sent as no category. The countries are sent as languages in the order of the table;
    // codes that it lacks are dropped.
    const request = {
      group_id: groupId,
      category_id: categoryId === CATEGORY_ALL ? undefined : categoryId,
      countries: LANGUAGE_TABLE.filter(({ code }) => codes.includes(code)).map(({ language }) => language),
    };
    const read = answers.current.beginRead("posts");
    setLatest({ isFetching: true, failure: "" });
    void fetchEventList(request, isFirstFetch.current).then((failure) => {
      // An overtaken fetch must not report: `isFetching` stays true until the latest one has
      // ended.
      if (read.isLatest()) setLatest({ isFetching: false, failure });
    });
    isFirstFetch.current = false;
  }
  const fetchChosen = useEffectEvent(fetchPosts);
  useEffect(() => fetchChosen(category, countries), [category, countries]);
  useEventListener(AppEvent.REFRESH_EVENTS, () => fetchPosts(category, countries));

  function changeFilter(change: BoardFilter): void {
    saveCommunityPostFilter(groupId, change);
    setFilter({ ...filter, ...change });
  }

  return { category, countries, ...latest, changeFilter };
}
