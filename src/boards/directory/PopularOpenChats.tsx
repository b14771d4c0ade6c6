/*
 * Searches for communities and lists the results page by page. The inputs write into one `filter`
 * state through `change`, and `usePopularOpenChat` takes that state and returns the fetch that the
 * list uses for refreshing as well as for loading more. Two things besides the filter restart the
 * search: a changed account setting, and a drop in the number of `ownRooms`. These rooms also
 * supply the present member counts of the cards.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { saveCommunityFilter } from "@/boards/communityFilters";
import { openOverview } from "@/boards/joining/openOverview";
import { CountryFilterChip } from "@/boards/panel/CountryFilterChip";
import { OpenChatTopicChooser } from "@/boards/topics/OpenChatTopicChooser";
import type { Group, GroupPatch } from "@/database/records/Group";
import { OpenChatTopic } from "@/database/records/OpenChat";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { hasToken } from "@/foundation/storage/session";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { EmptyType } from "@/kit/empty/EmptyType";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { FilterIcon } from "@/kit/icons/FilterIcon";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { FillView, RowView } from "@/kit/layout/views";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { LANGUAGE_COUNTRY_CODES } from "@/locales/languageTable";
import { useTranslator } from "@/locales/translator";
import { OpenChatCard } from "./OpenChatCard";
import { type OpenChatFilter, usePopularOpenChat } from "./usePopularOpenChat";

/**
 * The first search covers all topics and the countries of the language table. There is no
 * `subTopic` until the user picks one.
 */
const NO_FILTER: OpenChatFilter = { keyword: "", topic: OpenChatTopic.ALL, countries: LANGUAGE_COUNTRY_CODES };

/** Uses the position as key, because a community whose rank changes between two pages is in both. */
const keyByPlace = (_: GroupPatch, index: number) => String(index);

/** Returns the value of the previous render; nothing in the first one. */
function usePrevious<Value>(value: Value): Value | undefined {
  const previous = useRef<Value>(undefined);
  // Runs after the commit, so the render itself still reads the older value. When 3 rooms become
  // 2, that render gets 3, and the next one gets 2.
  useEffect(() => {
    previous.current = value;
  }, [value]);
  return previous.current;
}

/** The search for communities, with filters and results. */
export function PopularOpenChats({ ownRooms }: { ownRooms: readonly Group[] }) {
  const { t } = useTranslator();
  const [filter, setFilter] = useState(NO_FILTER);
  const { list, fetchPopularChat, restart } = usePopularOpenChat(filter);
  useEventListener(AppEvent.FILTER_CHANGE, restart);

  // When the user has left a community, its card is outdated and would not let them join again. A sign-out removes all
  // communities, but then there is nobody to search for.
  const hasLeftOne = ownRooms.length < (usePrevious(ownRooms.length) ?? 0);
  // As an effect event it calls the latest `restart` without being a dependency of the effect
  // below. With `restart` as a dependency, a new function would run the effect again while
  // `hasLeftOne` is still true.
  const forgetMembership = useEffectEvent(() => hasToken() && restart());
  // Restarts when `hasLeftOne` turns true, as when 3 rooms become 2, and not again while it stays
  // so. In the first render there is no previous number, 0 is used for it, and nothing restarts.
  useEffect(() => {
    if (hasLeftOne) forgetMembership();
  }, [hasLeftOne]);

  // A card keeps the count of the search, even if the user joins.
  const memberCounts = new Map(ownRooms.map(({ id, total_members }) => [id, total_members]));

  // An equal value returns the same object, so React sees no change. This matters for the keyword,
  // which the input reports while typing and again on submitting. Countries are compared by
  // identity: a new array with the same codes does count as a change.
  const change = <Name extends keyof OpenChatFilter>(name: Name, value: OpenChatFilter[Name]) =>
    setFilter((earlier) => (earlier[name] === value ? earlier : { ...earlier, [name]: value }));

  // Of the filter, this saves just the topic. It does not clear `subTopic`, so the request has to
  // leave out one that belongs to another topic.
  function chooseTopic(topic: OpenChatTopic): void {
    change("topic", topic);
    saveCommunityFilter({ topic });
  }

  // For a community that is not the user's own, the lookup in `memberCounts` gives `undefined`,
  // and the card falls back to the count from the search.
  return (
    <>
      <RowView
        style={{
          flex: "none",
          alignItems: "center",
          gap: Spacing.xs,
          padding: `${Spacing.xs}px ${Spacing.xsm}px 0 ${Spacing.md}px`,
        }}
      >
        <TextBold as="h3" style={{ flex: 1 }}>
          {t("title_open_chat_popular_topic")}
        </TextBold>
        <CountryFilterChip
          countriesSelected={filter.countries}
          callback={(countries) => change("countries", countries)}
        />
        <MyIconButton
          icon={<FilterIcon size={20} />}
          label={t("title_search_open_chat_filter_modal")}
          onPress={() => modalManager.open(ModalName.SEARCH_OPEN_CHAT_FILTER_MODAL)}
        />
      </RowView>
      <MySearchInput
        value={filter.keyword}
        placeholder={t("title_app_search")}
        isTextBold={false}
        style={{ height: 48 }}
        onTextChange={(keyword) => change("keyword", keyword)}
        onSubmitEditing={(keyword) => change("keyword", keyword)}
      />
      <OpenChatTopicChooser
        selected={filter.topic}
        selectedSubTopic={filter.subTopic}
        isHorizontal
        isAllCategory
        onSelected={chooseTopic}
        onSelectedSubTopic={(subTopic) => change("subTopic", subTopic)}
      />
      <FillView style={{ minHeight: 240, marginTop: Spacing.xxs }}>
        <MyPagedList
          ref={list}
          renderItem={({ item }) => (
            <OpenChatCard item={item} memberCount={memberCounts.get(item.id)} onPress={openOverview} />
          )}
          keyExtractor={keyByPlace}
          estimatedRowHeight={105}
          ItemSeparatorComponent={MySeparator}
          emptyComponent={<MyEmptyView type={EmptyType.SEARCH} title="title_search_open_chat_empty" />}
          onRefresh={fetchPopularChat}
          onLoadMore={fetchPopularChat}
        />
      </FillView>
    </>
  );
}
