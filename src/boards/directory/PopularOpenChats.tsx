import { useEffect, useEffectEvent, useState } from "react";
import { openOverview } from "@/boards/joining/openOverview";
import { OpenChatTopicChooser } from "@/boards/topics/OpenChatTopicChooser";
import type { GroupPatch } from "@/database/records/Group";
import { OpenChatTopic } from "@/database/records/OpenChat";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { format } from "@/foundation/format";
import { saveCommunityFilter } from "@/foundation/storage/community";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { EmptyType } from "@/kit/empty/EmptyType";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { FilterIcon } from "@/kit/icons/FilterIcon";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { FillView, RowView } from "@/kit/layout/views";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { getNationName } from "@/locales/countries";
import { GLOBAL_COUNTRY } from "@/locales/countryTable";
import { LANGUAGE_COUNTRY_CODES } from "@/locales/languageTable";
import { type Translate, useTranslator } from "@/locales/translator";
import { OpenChatCard } from "./OpenChatCard";
import { type OpenChatFilter, usePopularOpenChat } from "./usePopularOpenChat";
import { usePrevious } from "./usePrevious";

const NO_FILTER: OpenChatFilter = { keyword: "", topic: OpenChatTopic.ALL, countries: LANGUAGE_COUNTRY_CODES };

const renderCard = ({ item }: { item: GroupPatch }) => <OpenChatCard item={item} onPress={openOverview} />;

/** Uses the position as key, because a community whose rank changes between two pages is in both. */
const keyByPlace = (_: GroupPatch, index: number) => String(index);

function describeCountries(codes: readonly string[], t: Translate): string {
  if (codes.length === 0 || codes.length >= LANGUAGE_COUNTRY_CODES.length)
    return `${GLOBAL_COUNTRY.flag} ${t("title_open_chat_all_topic")}`;
  return codes.length === 1 ? getNationName(codes[0]) : format(t("title_open_chat_filter_count"), codes.length);
}

/** The search for communities, with filters and results. */
export function PopularOpenChats({ ownCount }: { ownCount: number }) {
  const { t } = useTranslator();
  const [filter, setFilter] = useState(NO_FILTER);
  const { list, fetchPopularChat, restart } = usePopularOpenChat(filter);
  useEventListener(AppEvent.FILTER_CHANGE, restart);

  // When the user has left a community, its card is outdated and would not let them join again.
  const hasLeftOne = ownCount < (usePrevious(ownCount) ?? 0);
  const forgetMembership = useEffectEvent(restart);
  useEffect(() => {
    if (hasLeftOne) forgetMembership();
  }, [hasLeftOne]);

  const change = <Name extends keyof OpenChatFilter>(name: Name, value: OpenChatFilter[Name]) =>
    setFilter((earlier) => (earlier[name] === value ? earlier : { ...earlier, [name]: value }));

  function chooseTopic(topic: OpenChatTopic): void {
    change("topic", topic);
    saveCommunityFilter({ topic });
  }

  const chooseCountries = () =>
    modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, {
      code: filter.countries,
      global: true,
      multiSelect: true,
      callback: (codes) => change("countries", codes),
    });

  const countries = describeCountries(filter.countries, t);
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
        <MyTextButton
          title={countries}
          aria-label={`${t("title_user_edit_nation")}: ${countries}`}
          iconRight={<ChevronDownIcon size={16} />}
          onPress={chooseCountries}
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
          renderItem={renderCard}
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
