/*
 * Supplies the views of one chat with display state: whether translations are expanded, the text
 * scale and whether the chat has the focus. The expansion is read from storage at the first render
 * and then lives in React state, while the scale is read again whenever the storage notifies its
 * listeners.
 */
import { type ReactNode, useMemo, useState, useSyncExternalStore } from "react";
import { appStorage } from "@/foundation/storage/appStorage";
import { getFontScale, getTranslationExpanded, setTranslationExpanded } from "@/foundation/storage/display";
import { createChatContext } from "./createChatContext";

interface ChatViewState {
  isExpandTranslate: boolean;
  onExpandTranslateToggle(): void;
  /** The zoom of the texts. */
  scaleValue: number;
}

const [ViewStateContext, useChatViewState] = createChatContext<ChatViewState>();
// A context of its own, so that a click into another chat redraws no row.
const [FocusContext, useIsChatFocused] = createChatContext<boolean>();

export { useChatViewState, useIsChatFocused };

export function ChatViewStateProvider({ isFocus, children }: { isFocus: boolean; children: ReactNode }) {
  const [isExpandTranslate, setIsExpandTranslate] = useState(() => getTranslationExpanded() ?? false);
  const scaleValue = useSyncExternalStore(appStorage.addListener, getFontScale);

  // Keeps its identity when just `isFocus` changes; otherwise the split into two contexts would
  // spare no redraw.
  const value = useMemo(
    () => ({
      isExpandTranslate,
      scaleValue,
      onExpandTranslateToggle() {
        setTranslationExpanded(!isExpandTranslate);
        setIsExpandTranslate(!isExpandTranslate);
      },
    }),
    [isExpandTranslate, scaleValue],
  );

  return (
    <ViewStateContext value={value}>
      <FocusContext value={isFocus}>{children}</FocusContext>
    </ViewStateContext>
  );
}
