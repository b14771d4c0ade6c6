import { type MouseEvent, type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from "react";
import type { Group } from "@/database/records/Group";
import { changeFocusedGroupId, GROUP_LIST, selectFocusedGroupId } from "@/foundation/state/desktopSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { CHAT_LIST_ID, focusNextWindow } from "@/inbox/windows/focusNextWindow";
import { openGroupInWindow } from "@/inbox/windows/openGroupInWindow";
import { focusWhenUncovered } from "@/kit/dialogs/holdFocus";
import { getScrollBehavior } from "@/kit/layout/getScrollBehavior";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { GROUP_ROW_HEIGHT, GroupRow } from "./GroupRow";
import { MARK_ALL_ROW_HEIGHT } from "./MarkAllAsReadButton";
import { openGroupMenu } from "./openGroupMenu";
import { useScrollRequest } from "./scrollRequests";
import { useListKeys } from "./useListKeys";
import { useRowsInView } from "./useRowsInView";

// Without an outline, because the focus is shown by the highlighted row.
const List = styled.div({ position: "relative", flex: "none", outline: "none" });

const rowIdOf = (index: number) => `${CHAT_LIST_ID}-${index}`;

function revealRow(scroller: HTMLElement, index: number): void {
  const top = index * GROUP_ROW_HEIGHT;
  const lowest = MARK_ALL_ROW_HEIGHT + top + GROUP_ROW_HEIGHT - scroller.clientHeight;
  scroller.scrollTop = Math.min(top, Math.max(scroller.scrollTop, lowest));
}

/**
 * Keeps the rows in view where they are when a chat from further down rises to the top. The next press would otherwise
 * open a neighbour. At its top, the list shows what is new.
 */
function useKeptPlace(scroller: HTMLElement, groups: readonly Group[]): void {
  const former = useRef(groups);
  useLayoutEffect(() => {
    const first = Math.ceil((scroller.scrollTop - MARK_ALL_ROW_HEIGHT) / GROUP_ROW_HEIGHT);
    const inView = first > 0 ? former.current.slice(first, first + 3) : [];
    former.current = groups;
    const moves = inView.map(({ id }, place) => groups.findIndex((group) => group.id === id) - first - place);
    // The median, because one of the three may itself have risen or gone.
    const [, move = 0] = moves.sort((one, other) => one - other);
    if (move !== 0) scroller.scrollTop += move * GROUP_ROW_HEIGHT;
  }, [scroller, groups]);
}

export interface GroupRowsHandle {
  focusFirstRow(): void;
}

interface GroupRowsProperties {
  ref: Ref<GroupRowsHandle>;
  groups: readonly Group[];
  folderId: string;
  scroller: HTMLElement;
}

/** Tab reaches the list only once. Only the rows in and near view are drawn. */
export function GroupRows({ ref, groups, folderId, scroller }: GroupRowsProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  const list = useRef<HTMLDivElement>(null);
  const focusedId = useAppSelector(selectFocusedGroupId);
  const [highlightedId, setHighlightedId] = useState(focusedId);
  const [hasKeyboard, setHasKeyboard] = useState(false);

  const indexOf = (groupId: string) => groups.findIndex(({ id }) => id === groupId);
  const highlightedIndex = indexOf(highlightedId);
  // Without a highlighted row, the first row is active while the list has the focus.
  const activeIndex = hasKeyboard ? Math.max(highlightedIndex, 0) : highlightedIndex;
  const active = groups[activeIndex];

  useKeptPlace(scroller, groups);
  const inView = useRowsInView(scroller, GROUP_ROW_HEIGHT, groups.length);
  // The active row is always drawn, because screen readers need its element even if it is out of view.
  const drawn = active && !inView.includes(activeIndex) ? [...inView, activeIndex] : inView;

  // The list can get the keyboard without the user's own key or press: at the start, and when the last chat is closed.
  // No row is marked then, so that a sentence that somebody goes on typing opens none by its first blank.
  const isInherited = useRef(false);
  const isMounted = useRef(false);
  useEffect(() => {
    const focused = document.activeElement;
    if (focusedId !== GROUP_LIST) {
      setHighlightedId(focusedId);
    } else if (list.current && focused !== list.current) {
      setHighlightedId("");
      const isFree = isMounted.current ? !(focused instanceof HTMLInputElement) : focused === document.body;
      isInherited.current = isFree;
      if (isFree) focusWhenUncovered(list.current);
    }
    isMounted.current = true;
  }, [focusedId]);

  // If a press beside all controls has taken the focus away, an arrow key brings it back.
  useEffect(() => {
    if (focusedId !== GROUP_LIST) return undefined;
    function takeKeyboard({ key, target }: KeyboardEvent) {
      if (target === document.body && (key === "ArrowDown" || key === "ArrowUp"))
        list.current?.focus({ preventScroll: true });
    }
    addEventListener("keydown", takeKeyboard);
    return () => removeEventListener("keydown", takeKeyboard);
  }, [focusedId]);

  useScrollRequest((groupId) => {
    const index = indexOf(groupId);
    if (index >= 0) scroller.scrollTo({ top: index * GROUP_ROW_HEIGHT, behavior: getScrollBehavior() });
    return index >= 0;
  });

  function moveTo(index: number) {
    setHasKeyboard(true);
    setHighlightedId(groups[index]?.id ?? "");
    revealRow(scroller, index);
  }

  useImperativeHandle(ref, () => ({
    focusFirstRow() {
      list.current?.focus({ preventScroll: true });
      moveTo(0);
    },
  }));

  const keys = useListKeys({
    count: groups.length,
    index: activeIndex,
    onMove: moveTo,
    onOpen: () => active && openGroupInWindow(active.id),
  });

  /** Opens the menu for the menu key and Shift+F10, whose event target is the list. Rows handle right clicks. */
  function openMenuByKey(event: MouseEvent) {
    const row = document.getElementById(rowIdOf(activeIndex));
    if (event.target !== event.currentTarget || !hasKeyboard || !active || !row) return;
    event.preventDefault();
    const { left, width, bottom } = row.getBoundingClientRect();
    openGroupMenu(active, folderId, { left, width, top: bottom }, color);
  }

  return (
    <List
      ref={list}
      style={{ height: groups.length * GROUP_ROW_HEIGHT }}
      id={CHAT_LIST_ID}
      role="listbox"
      tabIndex={0}
      aria-label={t("label_chat_list")}
      aria-activedescendant={active && rowIdOf(activeIndex)}
      onFocus={({ currentTarget }) => {
        setHasKeyboard(!isInherited.current && currentTarget.matches(":focus-visible"));
        dispatch(changeFocusedGroupId(GROUP_LIST));
      }}
      onBlur={({ currentTarget }) => {
        setHasKeyboard(false);
        // While another window has the focus, the element keeps its own.
        if (document.activeElement !== currentTarget) isInherited.current = false;
      }}
      onPointerDown={() => setHasKeyboard(false)}
      onContextMenu={openMenuByKey}
      onKeyDown={(event) => {
        focusNextWindow(event.nativeEvent, GROUP_LIST);
        keys.onKeyDown(event);
      }}
      onKeyUp={keys.onKeyUp}
    >
      {drawn.map((index) => {
        const group = groups[index];
        return (
          group && (
            <GroupRow
              key={group.id}
              id={rowIdOf(index)}
              group={group}
              folderId={folderId}
              index={index}
              count={groups.length}
              isHighlighted={index === highlightedIndex}
              hasKeyboard={hasKeyboard && index === activeIndex}
            />
          )
        );
      })}
    </List>
  );
}
