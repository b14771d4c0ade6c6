/*
 * Puts together the chat list: the search field with its add button, the window selector, the
 * options of a real folder and the scrolling rows. The selected folder comes from the store, the
 * search text is local state, and both are passed down to the part that queries the groups. In the
 * other direction, a handle on the rows lets the search field move the focus into them.
 */
import { type FocusEvent, type KeyboardEvent, memo, type Ref, useEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { preloadConversation } from "@/chat";
import { useGroupList } from "@/database/hooks/useGroupList";
import { ChannelId } from "@/database/records/ChannelId";
import { reportFirstScreen } from "@/foundation/firstScreen";
import { changeFocusedGroupId, GROUP_LIST, selectFolderId } from "@/foundation/state/desktopSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { FolderOptionBar } from "@/inbox/folders/FolderOptionBar";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { RowView } from "@/kit/layout/views";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useIsGroupListKnown } from "@/messaging";
import { GroupRows, type GroupRowsHandle } from "./GroupRows";
import { MarkAllAsReadButton } from "./MarkAllAsReadButton";
import { useLastPlace } from "./useLastPlace";
import { WindowCountSelector } from "./WindowCountSelector";

const OWN_TABS = new Set<string>(["", ...Object.values(ChannelId)]);

/** Whether it is a folder of support chats, and not a built-in tab. */
const isRealFolder = (folderId: string): boolean => !OWN_TABS.has(folderId);

const Tools = styled.div({
  display: "flex",
  flex: "none",
  padding: `0 ${Spacing.md}px ${Spacing.xs}px`,
});

/**
 * The negative margin pulls the button towards the search field, and an equal one on the other
 * side makes up for it.
 */
const AddButton = styled(MyIconButton, { marginInline: `${-Spacing.xs}px ${Spacing.xs}px` });

/**
 * `minHeight: 0` lets this box become smaller than its rows, so that it scrolls. The browser's
 * scroll anchoring is off, because the position is corrected in code when a chat rises and would
 * otherwise be shifted twice.
 */
const Scroller = styled.div({
  display: "flex",
  flex: 1,
  flexDirection: "column",
  minHeight: 0,
  overflow: "hidden auto",
  overflowAnchor: "none",
  container: "chat-list / inline-size",
});

const Found = styled.div({ position: "relative", display: "flex", flex: "1 0 auto", flexDirection: "column" });

interface FoundGroupsProperties {
  rowsRef: Ref<GroupRowsHandle>;
  folderId: string;
  textSearch: string;
}

/** A separate component, so that new messages do not redraw the controls above. */
function FoundGroups({ rowsRef, folderId, textSearch }: FoundGroupsProperties) {
  const { groups, isLoading } = useGroupList({ folderId, textSearch, needSortByPinned: true });
  const isKnown = useIsGroupListKnown();
  // State and not a ref, because the rows need the element itself: setting it causes the second
  // draw, in which they appear.
  const [scroller, setScroller] = useState<HTMLElement | null>(null);

  // Waits for the first groups, so that preloading does not compete with them. What
  // `preloadConversation` returns serves as the clean-up of the effect.
  useEffect(() => {
    if (isLoading) return undefined;
    reportFirstScreen();
    return preloadConversation();
  }, [isLoading]);

  // The key joins folder and search, so "tea" typed in folder "shop" gives "shop tea", with a
  // scroll position apart from that of the folder without a search.
  useLastPlace(scroller, `${folderId} ${textSearch}`, groups);

  // "Empty" is shown once the database is read and the list is known. Until then, no groups means
  // loading, or a new sign-in would look like an account without chats.
  return (
    <Scroller ref={setScroller}>
      <MarkAllAsReadButton />
      <Found aria-busy={isLoading}>
        {groups.length > 0 && scroller && (
          <GroupRows ref={rowsRef} groups={groups} folderId={folderId} scroller={scroller} />
        )}
        {groups.length === 0 && (isKnown && !isLoading ? <MyEmptyView /> : <LateLoadingView />)}
      </Found>
    </Scroller>
  );
}

export const GroupList = memo(function GroupList() {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const folderId = useAppSelector(selectFolderId);
  const [textSearch, setTextSearch] = useState("");
  const isMemoTab = folderId === ChannelId.CHANNEL_INDEX;
  const rows = useRef<GroupRowsHandle>(null);

  /** The search field is a part of the list: what is typed there goes to no chat. */
  function takeKeyboard({ target }: FocusEvent) {
    // Focus events bubble in React, so the add button's arrive here too. It is no input and leaves
    // the keyboard where it was.
    if (target instanceof HTMLInputElement) dispatch(changeFocusedGroupId(GROUP_LIST));
  }

  function goToHits(event: KeyboardEvent) {
    const { key, target, nativeEvent } = event;
    // While an input method is composing, Down chooses among its suggestions and must not leave
    // the field.
    if (key !== "ArrowDown" || nativeEvent.isComposing || !(target instanceof HTMLInputElement)) return;
    event.preventDefault();
    // Read from the field, because its report is debounced.
    flushSync(() => setTextSearch(target.value));
    // The rows for the new text are already drawn, thanks to `flushSync`. Without hits there are
    // no rows and the handle is null, so focus stays in the field.
    rows.current?.focusFirstRow();
  }

  return (
    <>
      <RowView style={{ flex: "none", alignItems: "center" }} onFocus={takeKeyboard} onKeyDown={goToHits}>
        <MySearchInput
          placeholder={t("title_app_search")}
          isTextBold={false}
          style={{ flex: 1, minWidth: 0 }}
          onTextChange={setTextSearch}
        />
        {(!folderId || folderId === ChannelId.CHANNEL_DEFAULT || isMemoTab) && (
          <AddButton
            icon={<PlusIcon size={22} />}
            label={t("btn_group_chat_add")}
            onPress={() =>
              modalManager.open(isMemoTab ? ModalName.CREATE_MEMO_MODAL : ModalName.CREATE_GROUP_CHAT_MODAL)
            }
          />
        )}
      </RowView>
      <Tools>
        <WindowCountSelector />
      </Tools>
      {isRealFolder(folderId) && <FolderOptionBar folderId={folderId} />}
      <FoundGroups rowsRef={rows} folderId={folderId} textSearch={textSearch} />
    </>
  );
});
