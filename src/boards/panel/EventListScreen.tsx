/*
 * Shows a group's board: search and tabs in the header, and below them the posts, with the cover,
 * the country filter and the category bar scrolling above them. The filter hook gets the group and
 * the categories, and a loading view takes the place of the list until all three have delivered.
 * The chip and the bar both write through `changeFilter`, whose outcome comes back as props of the
 * list. The search text does not pass through the filter; it is state of this screen and goes
 * straight to the list.
 */
import { useEffect, useState } from "react";
import { CategoryBar } from "@/boards/categories/CategoryBar";
import { CATEGORY_GENERAL } from "@/boards/categories/categoryRules";
import { useFetchCategories } from "@/boards/categories/useCategories";
import { GroupTab, GroupTabHeader } from "@/chat";
import { useGroup } from "@/database/hooks/useGroup";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { openSidePanel } from "@/foundation/state/openSidePanel";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { BackButton } from "@/kit/headers/BackButton";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { FillView, RowView } from "@/kit/layout/views";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { fetchGroupDetail, useGroupRole, useListRoleByGroup } from "@/messaging";
import { BoardCover } from "./BoardCover";
import { CountryFilterChip } from "./CountryFilterChip";
import { EventListComponent } from "./EventListComponent";
import { useBoardFilter } from "./useBoardFilter";

/**
 * Given to the search field as its report delay, so that the list is not searched anew for each
 * key while someone is typing.
 */
const SEARCH_PAUSE_MILLISECONDS = 200;

const Heading = styled(RowView, {
  alignItems: "center",
  gap: Spacing.xxs,
  height: 48,
  paddingInline: `${Spacing.md}px ${Spacing.xs}px`,
});

/**
 * Placed against the outer view and not inside the list, so it stays put while the posts scroll.
 * It takes up 10 + 50 = 60 pixels from the bottom, which fits into the 70 pixels that
 * `EventListComponent` keeps free below the last post.
 */
const ADD_BUTTON = { position: "absolute", right: 20, bottom: 10, width: 50, height: 50, borderRadius: "50%" } as const;

/** The board of one group. Mount it anew for another group. */
export function EventListScreen({ groupId, onClose }: { groupId: string; onClose(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const group = useGroup(groupId, undefined, onClose);
  // Decides about the form on the cover, the button for the categories and the separator before
  // that button.
  const { isOwner } = useGroupRole({ group });
  const categories = useFetchCategories(groupId);
  const { category, countries, isFetching, failure, changeFilter } = useBoardFilter(groupId, group, categories);
  // While the categories are unknown this is false, and the chosen category is passed on as it is.
  const isGeneral = categories?.find(({ id }) => id === category)?.type === CATEGORY_GENERAL;
  // The editor for a new post gets the constant instead of the id when the general category is
  // chosen. A value that is no id in the list, such as the one for all categories, also goes
  // through unchanged.
  const selectedCategory = isGeneral ? CATEGORY_GENERAL : category;
  const [textSearch, setTextSearch] = useState("");
  // Called for its effect; nothing here uses a result.
  useListRoleByGroup(groupId);
  // Posts are not pushed, so the number on the board's tab may be old.
  useEffect(() => void fetchGroupDetail(groupId), [groupId]);

  // The board is itself one of the tabs, so choosing it again does nothing. Another tab leaves the
  // board.
  function changeTab(tab: GroupTab) {
    if (tab === GroupTab.EVENT) return;
    // The side panel is set before the board closes, so that the chat behind it already matches
    // the chosen tab: open for the options, closed for the rest.
    if (tab === GroupTab.OPTION) openSidePanel(groupId);
    else closeSidePanel(groupId);
    onClose();
  }

  return (
    <FillView style={{ position: "relative" }}>
      <HeaderBar>
        <BackButton onPress={onClose} />
        <MySearchInput
          placeholder={t("title_app_search")}
          reportDelay={SEARCH_PAUSE_MILLISECONDS}
          style={{ flex: 1, minWidth: 0, marginInline: 0 }}
          onTextChange={setTextSearch}
        />
        <GroupTabHeader groupId={groupId} tabIndex={GroupTab.EVENT} onTabChange={changeTab} />
      </HeaderBar>
      {group && categories && category ? (
        <>
          <MyIconButton
            icon={<PlusIcon color={color.primaryContrast} />}
            label={t("title_create_newfeeds")}
            style={{ ...ADD_BUTTON, zIndex: 1, backgroundColor: color.primary, boxShadow: Shadow.raised }}
            onPress={() => modalManager.open(ModalName.CREATE_EVENT_MODAL, { groupId, selectedCategory })}
          />
          <EventListComponent
            group={group}
            categories={categories}
            category={category}
            textSearch={textSearch}
            isFetching={isFetching}
            failure={failure}
          >
            <BoardCover group={group} isOwner={isOwner} />
            <Heading>
              <TextBold as="h2" numberOfLines={1} style={{ flex: 1 }}>
                {t("title_events_list_list_event")}
              </TextBold>
              <CountryFilterChip
                countriesSelected={countries}
                isShowBorderRight={isOwner}
                callback={(codes) => changeFilter({ countries: [...codes] })}
              />
              {isOwner && (
                <MyIconButton
                  icon={<SettingsIcon size={20} />}
                  label={t("title_category_title")}
                  onPress={() => modalManager.open(ModalName.CATEGORIES_LIST_MODAL, { groupId })}
                />
              )}
            </Heading>
            <CategoryBar
              isHorizontal
              needHideAdd
              group={group}
              categories={categories}
              selected={category}
              onSelected={(id) => changeFilter({ category: id })}
            />
          </EventListComponent>
        </>
      ) : (
        <LateLoadingView />
      )}
    </FillView>
  );
}
