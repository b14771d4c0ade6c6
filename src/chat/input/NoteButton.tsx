/*
 * A button that reads the draft at the press rather than subscribing to it, so typing does not
 * redraw it, and that empties the draft only from the callback it hands to the modal.
 */
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { changeDraft, getDraft, NO_TEXT } from "./drafts";

/** Opens the note editor with the typed text, which stays in the draft until the note is stored. */
export function NoteButton({ groupId, onStored }: { groupId: string; onStored(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();

  function callback(): void {
    // `changeDraft` merges, so files and kept edits stay. The quote and the time must be named as
    // undefined; left out, they would pass to the next text.
    changeDraft(groupId, { ...NO_TEXT, quote: undefined, scheduleAt: undefined });
    onStored();
  }

  return (
    <MyIconButton
      icon={<PlusIcon size={20} />}
      label={t("label_chat_write_note")}
      style={{ color: color.primaryContrast, backgroundColor: color.primary }}
      onPress={() =>
        modalManager.open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, {
          groupId,
          messageText: getDraft(groupId).text,
          callback,
        })
      }
    />
  );
}
