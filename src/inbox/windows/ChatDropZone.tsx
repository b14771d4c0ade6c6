import { type DragEvent, type ReactNode, useEffect, useState } from "react";
import { closeSendDialog, getDroppedFiles, openSendDialog, useDroppedFiles } from "@/chat";
import { useGroup } from "@/database/hooks/useGroup";
import { groupList } from "@/database/observation/groupList";
import { getGroup } from "@/database/repositories/groups";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId, selectOptionState } from "@/foundation/state/desktopSlice";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { assignGroupToWindow, fetchGroupDetail, fetchGroupMessages, getChatStore } from "@/messaging";
import { LEAST_CHAT_WIDTH } from "./windowCount";

const Zone = styled.div({ position: "relative", display: "flex", minWidth: LEAST_CHAT_WIDTH });

const Hint = styled.div(({ theme }) => ({
  position: "absolute",
  inset: Spacing.xs,
  zIndex: 10,
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.sm,
  padding: Spacing.md,
  border: `2px dashed ${theme.color.primary}`,
  borderRadius: Radius.md,
  backgroundColor: "rgba(255, 255, 255, 0.92)",
  color: theme.color.primary,
  fontSize: FontSize.md,
  fontWeight: 500,
  textAlign: "center",
  pointerEvents: "none",
  animation: "fade-in 120ms ease-out",
}));

const isSidePanelOpen = () => selectOptionState(appStore.getState()).isVisible;

async function openDraggedGroup(text: string, index: number): Promise<void> {
  if (!text || !(await getGroup(text))) return;
  getChatStore().setSelectedGroups(assignGroupToWindow(text, index));
  // If the window was taken, the user has been told so, and the chat is not shown.
  if (getChatStore().selectedGroups.includes(text)) appStore.dispatch(changeFocusedGroupId(text));
  await Promise.all([fetchGroupDetail(text), fetchGroupMessages(text)]);
}

const isOverField = ({ target }: DragEvent) =>
  target instanceof HTMLTextAreaElement || target instanceof HTMLInputElement;

/** A dragged row of the chat list has its group's id as text. */
const isChatRow = (text: string) => groupList.get()?.some((group) => group.id === text);

/** The data type by which a dragged row is recognised on its way, when its text cannot be read yet. */
export const DRAGGED_CHAT = "chat";

/** What can be dropped here, for the hint over the window. */
type Offer = "files" | "chat";

interface ChatDropZoneProperties {
  /** "" for an empty window. */
  groupId: string;
  index: number;
  /** Whether it is twice as wide as the others. */
  isWide?: boolean;
  children: ReactNode;
}

/** A chat window's place, on which files and rows of the chat list can be dropped. */
export function ChatDropZone({ groupId, index, isWide, children }: ChatDropZoneProperties) {
  const { t } = useTranslator();
  const [offer, setOffer] = useState<Offer>();
  const isLocked = useGroup(groupId)?.is_lock;
  const filesTarget = isLocked ? "" : groupId;

  useEffect(
    () => () => {
      if (useDroppedFiles.getState().groupId === filesTarget) closeSendDialog();
    },
    [filesTarget],
  );

  /** Also answers for each element that the pointer enters: dropped in that moment, a file would otherwise be lost. */
  function onDragOver(event: DragEvent): void {
    const { types } = event.dataTransfer;
    const hasFiles = types.includes("Files");
    const offered = hasFiles ? "files" : types.includes(DRAGGED_CHAT) ? "chat" : undefined;
    // Left to the browser, which inserts a dropped text into a field only if the page does not handle the event.
    if (!offered && isOverField(event)) return;
    event.preventDefault();
    const isRefused = isSidePanelOpen() || (hasFiles && !filesTarget);
    if (isRefused) event.dataTransfer.dropEffect = "none";
    setOffer(isRefused ? undefined : offered);
  }

  function onDragLeave({ currentTarget, relatedTarget }: DragEvent): void {
    if (!(relatedTarget instanceof Node && currentTarget.contains(relatedTarget))) setOffer(undefined);
  }

  function onDrop(event: DragEvent): void {
    setOffer(undefined);
    const { dataTransfer } = event;
    const hasFiles = dataTransfer.types.includes("Files");
    const text = dataTransfer.getData("text/plain");
    if (!hasFiles && isOverField(event) && !isChatRow(text)) return;
    event.preventDefault();
    if (isSidePanelOpen()) return;

    const files = getDroppedFiles(dataTransfer);
    if (!hasFiles) void openDraggedGroup(text, index);
    else if (filesTarget && files.length > 0) openSendDialog(filesTarget, files);
  }

  return (
    <Zone
      style={{ flex: isWide ? 2 : 1 }}
      onDragEnter={onDragOver}
      onDragOver={onDragOver}
      onDragLeave={onDragLeave}
      onDrop={onDrop}
    >
      {children}
      {offer && (
        // An empty window has a text of its own at the same place, which would shine through.
        <Hint style={groupId ? undefined : { backgroundColor: "#FFFFFF" }}>
          {offer === "files" ? <PaperclipIcon size={40} /> : <ChatIcon size={40} />}
          {t(offer === "files" ? "title_chat_drop_files" : "title_chat_drop_chat")}
        </Hint>
      )}
    </Zone>
  );
}
