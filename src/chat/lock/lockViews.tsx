import { useEffect, useRef } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useGroup } from "@/database/hooks/useGroup";
import { groupList } from "@/database/observation/groupList";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { LockIcon } from "@/kit/icons/LockIcon";
import { UnlockIcon } from "@/kit/icons/UnlockIcon";
import { CenterView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { toggleLock } from "./toggleLock";

const Notice = styled(CenterView, ({ theme }) => ({
  gap: Spacing.xs,
  padding: Spacing.md,
  backgroundColor: theme.color.secondaryLight,
  textAlign: "center",
}));

const Disc = styled.span(({ theme }) => ({
  display: "grid",
  placeItems: "center",
  width: 72,
  height: 72,
  marginBottom: Spacing.xs,
  borderRadius: "50%",
  backgroundColor: theme.color.primaryLight,
  color: theme.color.primary,
}));

/**
 * A list that has not been read, a group missing from it and an unset `is_lock` all count as not
 * locked.
 */
const isListedAsLocked = (groupId: string | undefined): boolean =>
  groupList.get()?.find(({ id }) => id === groupId)?.is_lock === true;

/** Until the chat's row has been read, the chat list's copy decides, because the input shows a draft at once. */
export function useIsLocked(): boolean {
  const { groupId } = useChatContext();
  const { group, isLoading } = useGroupContext();
  // Once loading is over, the list is no longer asked: a group that was not found counts as not
  // locked.
  return isLoading ? isListedAsLocked(groupId) : group?.is_lock === true;
}

/** Like `useIsLocked`, for views outside a chat. */
export function useIsFolderLocked(groupId: string | undefined): boolean {
  const group = useGroup(groupId);
  // There is no loading flag here, so a missing group is what leads to the list's copy.
  return group ? group.is_lock === true : isListedAsLocked(groupId);
}

/** Modals that contain a copy of a note. */
const NOTE_HOLDERS = [ModalName.PREVIEW_MEDIA_MODAL, ModalName.SHARE_MESSAGE_SHEET, ModalName.MY_MENU_MODAL];

/** Closes these modals when the folder is locked on another device while one of its notes is open. */
export function useClosingAtLock(): void {
  const { group } = useGroupContext();
  // Has three outcomes: locked, readable, or not known while there is no group. The effect below
  // depends on telling the last two apart.
  const isLocked = group && group.is_lock === true;
  // Starts as false, so a folder that is already locked when it is opened closes no modal.
  const wasReadable = useRef(false);
  useEffect(() => {
    if (isLocked && wasReadable.current) for (const name of NOTE_HOLDERS) modalManager.close(name);
    // Set after the check, so that the check sees the former state. An unknown state does not
    // count as readable.
    wasReadable.current = isLocked === false;
  }, [isLocked]);
}

export function LockButton() {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  // The same value picks the icon, the label and the action, so a press does what the button
  // shows.
  const isLocked = useIsLocked();
  return (
    <MyIconButton
      icon={isLocked ? <LockIcon /> : <UnlockIcon />}
      label={t(isLocked ? "title_chat_option_item_unlock" : "title_chat_option_item_lock")}
      onPress={() => toggleLock(groupId, isLocked)}
    />
  );
}

/** Shown in place of all content of a locked folder. */
export function LockedNotice({ groupId }: { groupId: string }) {
  // The notice stands for a locked folder, so it passes true and `toggleLock` asks for the PIN.
  const { t } = useTranslator();
  return (
    <Notice role="status">
      <Disc>
        <LockIcon size={36} />
      </Disc>
      <TextBold>{t("title_chat_folder_locked")}</TextBold>
      <TextSmGrey>{t("title_chat_folder_locked_desc")}</TextSmGrey>
      <MyButton
        title={t("btn_chat_folder_unlock")}
        style={{ minWidth: 160, marginTop: Spacing.sm }}
        onPress={() => toggleLock(groupId, true)}
      />
    </Notice>
  );
}
