import { type KeyboardEvent, useEffect, useRef } from "react";
import { ChatScreen, useBoardGroupId } from "@/chat";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import {
  changeFocusedGroupId,
  selectCoveredGroupId,
  selectFocusedGroupId,
  selectIsSearching,
} from "@/foundation/state/desktopSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { SidePanel } from "@/groups";
import { topDialog } from "@/kit/dialogs/holdFocus";
import { FillView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";
import { FOCUS_FRAME_WIDTH } from "@/kit/theme/tokens";
import { focusNextWindow } from "./focusNextWindow";

const Box = styled("section", ({ theme }) => ({
  position: "relative",
  display: "flex",
  flex: 1,
  flexDirection: "column",
  minWidth: 0,
  minHeight: 0,
  isolation: "isolate",
  backgroundColor: theme.color.chat.background,
}));

/** Drawn over the chat, because a border in the layout would rewrap the messages whenever the focus changes. */
const FocusFrame = styled.div(({ theme }) => ({
  position: "absolute",
  zIndex: 100,
  inset: 0,
  border: `${FOCUS_FRAME_WIDTH}px solid ${theme.color.primary}`,
  pointerEvents: "none",
}));

interface ChatWindowProperties {
  groupId: string;
  label: string;
}

export function ChatWindow({ groupId, label }: ChatWindowProperties) {
  const dispatch = useAppDispatch();
  const box = useRef<HTMLElement>(null);
  const isFocused = useAppSelector(selectFocusedGroupId) === groupId;
  const isCovered = useAppSelector(selectCoveredGroupId) === groupId;
  const isUnderBoard = useBoardGroupId(Boolean);
  const hasKeyboard = isFocused && !isUnderBoard;
  const isChatFocused = hasKeyboard && !isCovered;

  // A chat focuses its own input. This is for a chat without an input, or one that is not drawn yet.
  const isSearching = useAppSelector(selectIsSearching);
  // biome-ignore lint/correctness/useExhaustiveDependencies: when search results close, the focus in them is lost
  useEffect(() => {
    if (isChatFocused && !topDialog() && !box.current?.contains(document.activeElement)) box.current?.focus();
  }, [isChatFocused, isSearching]);

  useEffect(() => {
    if (!isFocused) return;
    // Not while the mouse button is pressed, because the click would then end on another element.
    const reveal = () => box.current?.matches(":active") || box.current?.scrollIntoView({ block: "nearest" });
    reveal();
    // A change of the zoom also fires "resize".
    addEventListener("resize", reveal);
    return () => removeEventListener("resize", reveal);
  }, [isFocused]);

  function takeFocus() {
    if (isFocused) return;
    dispatch(changeFocusedGroupId(groupId));
    if (!isCovered) closeSidePanel(groupId);
  }

  function leaveByTab(event: KeyboardEvent) {
    const { target } = event;
    const isInInput = target instanceof HTMLTextAreaElement && !target.closest("[aria-modal], [role='dialog']");
    if (isInInput) focusNextWindow(event.nativeEvent, groupId);
  }

  return (
    <Box ref={box} tabIndex={-1} aria-label={label} onFocus={takeFocus} onKeyDown={leaveByTab}>
      <FillView inert={isCovered} style={{ isolation: "isolate" }}>
        <ChatScreen groupId={groupId} isFocus={isChatFocused} hasPanel />
      </FillView>
      {isCovered && <SidePanel group={groupId} isFocus={hasKeyboard} />}
      {isFocused && <FocusFrame />}
    </Box>
  );
}
