/*
 * Loads pages of communities from the chat service and pushes them into a paged list through its
 * ref, so the hook itself holds no rows. The caller attaches `list` to the list, asks
 * `fetchPopularChat` for further pages and uses `restart` to begin again at page 1. Requests share
 * one `AnswerOrder`, and an answer that is no longer the latest is ignored.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import type { GroupPatch } from "@/database/records/Group";
import { type HobbySubTopic, OpenChatTopic } from "@/database/records/OpenChat";
import { logFailure } from "@/foundation/logFailure";
import { showErrorToast } from "@/kit/feedback/toasts";
import type { PagedListHandle } from "@/kit/lists/PagedListHandle";
import { PAGE_SIZE } from "@/kit/lists/Paging";
import { useTranslator } from "@/locales/translator";
import { ChatService } from "@/services/api/ChatService";
import { getErrorMessage } from "@/services/http/ApiError";
import { AnswerOrder } from "@/services/requests/AnswerOrder";

export interface OpenChatFilter {
  keyword: string;
  topic: OpenChatTopic;
  /** Only used for the topic HOBBY. */
  subTopic?: HobbySubTopic;
  countries: readonly string[];
}

/**
 * A sub-topic left over from an earlier choice is not sent under another topic, so the filter may
 * keep it. ALL becomes undefined instead of being sent.
 */
const toSearch = ({ keyword, topic, subTopic, countries }: OpenChatFilter, page: number) => ({
  keyword,
  topic: topic === OpenChatTopic.ALL ? undefined : topic,
  sub_topic: topic === OpenChatTopic.HOBBY ? subTopic : undefined,
  page_count: PAGE_SIZE,
  page_number: page,
  countries,
});

/** Fills a paged list with matching communities, and starts again whenever the filter or the language changes. */
export function usePopularOpenChat(filter: OpenChatFilter) {
  const { language } = useTranslator();
  const list = useRef<PagedListHandle<GroupPatch>>(null);
  const answers = useRef(new AnswerOrder());

  /** Never rejects. A stale answer is dropped. */
  async function fetchPopularChat(page = 1): Promise<void> {
    const read = answers.current.beginRead("chats");
    list.current?.setIsLoading(true);
    list.current?.setIsLoadingMore(page > 1);
    try {
      const { groups } = await ChatService.fetchPopularOpenChat(toSearch(filter, page));
      // If the filter changes while page 2 is loading, page 1 of the new filter is requested;
      // without this check, the late page 2 would add rows of the old filter.
      if (!read.isLatest()) return;
      list.current?.setDataList(groups ?? [], page === 1);
      if (page === 1) list.current?.scrollToTop();
      list.current?.resetStateLoading();
    } catch (error) {
      if (!read.isLatest()) return;
      logFailure("fetchPopularChat", error);
      const message = getErrorMessage(error);
      list.current?.resetStateLoading(true);
      // Without rows, the list would otherwise say that nothing was found.
      if (list.current?.getDataList().length === 0) list.current.setErrorState(message);
      showErrorToast(message);
    }
  }

  function restart(): void {
    list.current?.resetState();
    void fetchPopularChat();
  }

  // The parameters are unused and only let the effect name its triggers. As an effect event, this
  // calls the `restart` of the latest render without making it a dependency, which would restart
  // the list on every render.
  const restartWith = useEffectEvent((_filter: OpenChatFilter, _language: string) => restart());
  // Filters are compared by identity, so a caller that builds a new object on each render would
  // reload the list each time.
  useEffect(() => restartWith(filter, language), [filter, language]);

  return { list, fetchPopularChat, restart };
}
