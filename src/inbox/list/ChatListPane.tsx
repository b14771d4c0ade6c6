import { type KeyboardEvent, type PointerEvent, useEffect, useRef, useState } from "react";
import { MessageSearchHeader } from "@/chat";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { appStore } from "@/foundation/state/appStore";
import {
  changeChatListVisibleState,
  endMessageSearch,
  selectChatListVisibleState,
  selectFocusedGroupId,
  selectIsSearching,
} from "@/foundation/state/desktopSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { focusNextWindow } from "@/inbox/windows/focusNextWindow";
import { openGroupInWindow } from "@/inbox/windows/openGroupInWindow";
import { LEAST_CHAT_WIDTH } from "@/inbox/windows/windowCount";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import { GroupList } from "./GroupList";

const NARROW = 175;
const WIDE = 375;
const KEY_STEPS: Partial<Record<string, number>> = { ArrowLeft: -25, ArrowRight: 25 };

const Column = styled.div(({ theme }) => ({
  position: "relative",
  display: "flex",
  // A high value, so that the list shrinks to its minimum before the chats become narrower.
  flexShrink: 10_000,
  flexDirection: "column",
  borderRight: `1px solid ${theme.color.lineDark}`,
  backgroundColor: theme.color.background.primary,
}));

/** Wider than the visible line, so that it is easy to grab. */
const Divider = styled.div(({ theme }) => ({
  position: "absolute",
  zIndex: 1,
  insetBlock: 0,
  right: -5,
  width: 6,
  cursor: "col-resize",
  touchAction: "none",
  states: { hover: { backgroundImage: `linear-gradient(to right, ${theme.color.primary} 2px, transparent 0)` } },
}));

/** The results of a search among messages. Draws nothing without a search. */
export function SearchResultsPane() {
  const dispatch = useAppDispatch();
  const isSearching = useAppSelector(selectIsSearching);

  // "Reply" and "Edit" on a result continue in the chat, which may be closed.
  useEventListener(AppEvent.REPLY_MESSAGE, ({ groupId }) => openGroupInWindow(groupId));
  useEventListener(AppEvent.EDIT_MESSAGE, ({ groupId }) => openGroupInWindow(groupId));

  // On the window, which gets the event last, so that Escape first closes a dialog, a side panel or a reply.
  useEffect(() => {
    if (!isSearching) return undefined;
    function endByEscape({ key, defaultPrevented, isComposing, repeat }: globalThis.KeyboardEvent) {
      if (key === "Escape" && !defaultPrevented && !isComposing && !repeat) dispatch(endMessageSearch());
    }
    addEventListener("keydown", endByEscape);
    return () => removeEventListener("keydown", endByEscape);
  }, [isSearching, dispatch]);

  if (!isSearching) return null;
  return (
    <Column style={{ width: WIDE, minWidth: LEAST_CHAT_WIDTH }}>
      <MessageSearchHeader />
    </Column>
  );
}

/** The left column, with the chat list or the results of a search among messages. */
export function ChatListPane() {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const isWide = useAppSelector(selectChatListVisibleState);
  const isSearching = useAppSelector(selectIsSearching);
  const [width, setWidth] = useState(isWide ? WIDE : NARROW);
  const column = useRef<HTMLDivElement>(null);
  const grabOffset = useRef(0);
  // Less than `width` if the list has shrunk in favour of the chats.
  const getDrawnWidth = () => column.current?.offsetWidth ?? width;

  useEventListener(AppEvent.GROUP_FOCUS, ({ event }) =>
    focusNextWindow(event.nativeEvent, selectFocusedGroupId(appStore.getState())),
  );

  function resize(wanted: number) {
    setWidth(Math.max(NARROW, Math.min(WIDE, wanted)));
    dispatch(changeChatListVisibleState(wanted > NARROW));
  }

  function grab({ currentTarget, pointerId, clientX }: PointerEvent) {
    grabOffset.current = clientX - getDrawnWidth();
    currentTarget.setPointerCapture(pointerId);
  }

  function drag({ currentTarget, pointerId, clientX }: PointerEvent) {
    if (currentTarget.hasPointerCapture(pointerId)) resize(clientX - grabOffset.current);
  }

  function step({ key }: KeyboardEvent) {
    const distance = KEY_STEPS[key];
    if (distance) resize(getDrawnWidth() + distance);
  }

  if (isSearching) return <SearchResultsPane />;
  return (
    <Column ref={column} style={{ width, minWidth: NARROW }}>
      <Divider
        role="separator"
        tabIndex={0}
        aria-label={t("label_chat_list_width")}
        aria-orientation="vertical"
        aria-valuemin={NARROW}
        aria-valuemax={WIDE}
        aria-valuenow={width}
        onPointerDown={grab}
        onPointerMove={drag}
        onKeyDown={step}
      />
      <GroupList />
    </Column>
  );
}
