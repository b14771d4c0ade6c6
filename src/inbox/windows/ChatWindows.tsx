/*
 * Lays out the open chats side by side, each slot being a drop zone around a chat or an empty
 * window. The selected groups come from the chat store, while the number of windows, the focus and
 * the covered chat come from the Redux store. With no chat selected, the intro takes the whole
 * place. A board, if there is one, is drawn over the row, which is inert meanwhile.
 */
import { useEffect } from "react";
import { boardPanelPort } from "@/chat";
import { format } from "@/foundation/format";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { selectCoveredGroupId, selectFocusedGroupId, selectWindowCount } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import { selectSelectedGroups, useChatStore } from "@/messaging";
import { ChatDropZone } from "./ChatDropZone";
import { ChatWindow } from "./ChatWindow";
import { EmptyWindow } from "./EmptyWindow";
import { IntroPanel } from "./IntroPanel";
import { useBoardOverWindows } from "./useBoardOverWindows";
import { useKeyboard } from "./useKeyboard";
import { LEAST_CHAT_WIDTH, SNUG_CHAT_WIDTH, toSlots } from "./windowCount";

const Area = styled.div({ position: "relative", display: "flex", flexGrow: 1, minWidth: LEAST_CHAT_WIDTH });

const Row = styled.div(({ theme }) => ({
  display: "flex",
  flex: 1,
  gap: 1,
  minWidth: 0,
  overflow: "auto hidden",
  isolation: "isolate",
  backgroundColor: theme.color.interface[40],
}));

export function ChatWindows() {
  const { t } = useTranslator();
  const selectedGroups = useChatStore(selectSelectedGroups);
  const count = useAppSelector(selectWindowCount);
  const focusedId = useAppSelector(selectFocusedGroupId);

  // This and the other hooks stand before the early return below, because React needs the same
  // hooks in the same order at each render.
  useKeyboard(selectedGroups, focusedId);

  // Closes the side panel together with its chat, because it would otherwise cover the next one and refuse drops.
  const coveredId = useAppSelector(selectCoveredGroupId);
  // An undefined id means that no chat is covered, so there is nothing to close.
  const isPanelLost = coveredId !== undefined && !selectedGroups.includes(coveredId);
  useEffect(() => {
    if (isPanelLost) closeSidePanel();
  }, [isPanelLost]);

  const boardId = useBoardOverWindows(selectedGroups, focusedId);
  // Read at each render and not once on import, so a panel that is put into the port later is
  // found.
  const BoardPanel = boardPanelPort.current;

  // The intro still sits in a drop zone, so a chat can be dragged here and lands in the first
  // window.
  if (selectedGroups.length === 0) {
    return (
      <Area style={{ flexBasis: SNUG_CHAT_WIDTH }}>
        <ChatDropZone groupId="" index={0}>
          <IntroPanel />
        </ChatDropZone>
      </Area>
    );
  }
  // The preferred width grows with the slots, so 3 windows ask for three times the snug width. A
  // slot is keyed by its chat, which therefore keeps its state when it moves to another slot,
  // while empty slots fall back to their index.
  return (
    <Area style={{ flexBasis: count * SNUG_CHAT_WIDTH }}>
      <Row inert={boardId !== ""}>
        {toSlots(selectedGroups, count).map((groupId, index) => (
          <ChatDropZone key={groupId || index} groupId={groupId} index={index} isWide={groupId === coveredId}>
            {groupId ? (
              <ChatWindow groupId={groupId} label={format(t("label_chat_window"), index + 1)} />
            ) : (
              <EmptyWindow />
            )}
          </ChatDropZone>
        ))}
      </Row>
      {boardId && <BoardPanel key={boardId} groupId={boardId} />}
    </Area>
  );
}
