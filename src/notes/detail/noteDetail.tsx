/** The detail view of a note, in the side panel and as a dialog. Both work without the contexts of a chat. */

import { useEffect, useRef } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { useMessage } from "@/database/hooks/useMessage";
import { isMyMessage } from "@/database/records/isMyMessage";
import type { Message } from "@/database/records/Message";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyHeader } from "@/kit/headers/MyHeader";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { CenterView, FillView, ScreenContainer } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSmGrey } from "@/kit/text/variants";
import { useTranslator } from "@/locales/translator";
import { NoteContent } from "./NoteContent";
import { openNoteOptions } from "./openNoteOptions";

/** `note` is undefined if the note was deleted or recalled, or if its folder is locked. */
function useShownNote(groupId: string, messageNumber: number | undefined) {
  // The lock is known only from the group. Until that is there, nothing counts as readable, so a
  // note from a locked folder does not appear for a moment.
  const group = useGroup(groupId);
  const stored = useMessage(groupId, messageNumber);
  const readable = group && !group.is_lock ? stored : undefined;
  // The two answers let NoteBody explain a recall but stay blank for a note that is missing or
  // locked. A recalled note in a locked folder gives isRecalled false, because readable is
  // undefined by then.
  return { note: readable?.is_recalled ? undefined : readable, isRecalled: readable?.is_recalled === true };
}

/** After a slow deletion, the user may have closed the note already, or gone on to another one. */
function useCloseIfShown(messageNumber: number | undefined, close: () => void): () => void {
  // A ref, because the function returned below is called long after the render that made it, and
  // has to see what is shown at that later time.
  const shown = useRef<number>(undefined);
  useEffect(() => {
    // The cleanup runs before each change of the number and when the view goes away. After a
    // change the new number is set at once; after closing, undefined remains.
    shown.current = messageNumber;
    return () => {
      shown.current = undefined;
    };
  }, [messageNumber]);
  // If note 5 is being deleted and the user has moved on to note 7, the ref holds 7 while this
  // function still holds 5, so the view stays open.
  return () => {
    if (shown.current === messageNumber) close();
  };
}

function NoteBody({ note, isRecalled }: ReturnType<typeof useShownNote>) {
  const { t } = useTranslator();
  // The key gives each note a fresh component, so the scroll position does not carry over from the
  // note shown before.
  if (note) return <NoteContent key={note.id} note={note} />;
  // The role makes screen readers announce the text when a note is recalled while it is open.
  return <CenterView role="status">{isRecalled && <TextSmGrey>{t("title_message_deleted")}</TextSmGrey>}</CenterView>;
}

function EditButton({ groupId, note }: { groupId: string; note: Message }) {
  const { t } = useTranslator();
  // Comes after the hook, since React needs the same hooks in each render.
  if (!isMyMessage(note)) return null;
  // The editor needs the message itself: its id tells whose kept input to use, and its content is
  // where the editing starts.
  const edit = () => modalManager.open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId, message: note, isEdit: true });
  return <MyIconButton icon={<PencilIcon size={22} />} label={t("btn_app_edit")} onPress={edit} />;
}

/**
 * Shown for notes of other people too; openNoteOptions decides which entries they get.
 */
function OptionsButton({ note, onDeleted }: { note: Message; onDeleted(): void }) {
  const { t } = useTranslator();
  return (
    <MyIconButton
      icon={<MoreIcon size={22} />}
      label={t("title_app_modal_optional")}
      onPress={() => openNoteOptions(note, onDeleted)}
    />
  );
}

interface DetailScreenProperties {
  groupId: string;
  /**
   * The number of the message within its group, as useMessage expects it, and not the message's
   * id.
   */
  messageExtendId: number | undefined;
  /**
   * Called by the back button, and after a deletion if the same note is still shown.
   */
  onClose(): void;
}

/**
 * The caller owns the closing here, whereas the dialog below closes itself.
 */
export function MessageExtendDetailScreen({ groupId, messageExtendId, onClose }: DetailScreenProperties) {
  const { t } = useTranslator();
  const { note, isRecalled } = useShownNote(groupId, messageExtendId);
  const onDeleted = useCloseIfShown(messageExtendId, onClose);
  return (
    <ScreenContainer>
      <MyHeader
        title={t("title_extend_message_view_detail")}
        hideLeftComponent={false}
        onLeftPress={onClose}
        rightCustomComponent={
          note && (
            <>
              <EditButton groupId={groupId} note={note} />
              <OptionsButton note={note} onDeleted={onDeleted} />
            </>
          )
        }
      />
      <NoteBody note={note} isRecalled={isRecalled} />
    </ScreenContainer>
  );
}

const closeModal = () => modalManager.close(ModalName.EXTEND_MESSAGE_DETAIL_MODAL);

/**
 * Shares the lookup, the body and both buttons with the screen above, so a change to those shows
 * in both. Without a readable note, the edit and options buttons vanish, but the dialog can still
 * be closed.
 */
export function MessageExtendDetailModal({
  groupId,
  messageExtendId,
}: ShownModal<ModalName.EXTEND_MESSAGE_DETAIL_MODAL>) {
  const { t } = useTranslator();
  const { note, isRecalled } = useShownNote(groupId, messageExtendId);
  const onDeleted = useCloseIfShown(messageExtendId, closeModal);
  return (
    <MyModalFrame style={{ height: 700 }} onClose={closeModal}>
      <MyModalHeader title={t("title_create_note_message")} onRightPress={closeModal} />
      <FillView>
        <NoteBody note={note} isRecalled={isRecalled} />
      </FillView>
      <ButtonBar style={{ alignItems: "center" }}>
        {note && <EditButton groupId={groupId} note={note} />}
        {note && <OptionsButton note={note} onDeleted={onDeleted} />}
        <MyButton title={t("btn_app_close")} style={{ width: 100, marginLeft: "auto" }} onPress={closeModal} />
      </ButtonBar>
    </MyModalFrame>
  );
}
