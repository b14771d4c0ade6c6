/*
 * A row of tools for the chat, with pickers whose files go out as soon as they are picked instead
 * of being attached to the draft. Both pickers end in `send`, which checks the draft's send time,
 * starts the sending and then tells the parent. The clock button only passes the wish for a send
 * time on to the parent.
 */
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { isWaiting } from "@/database/records/messageOrder";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { PictureIcon } from "@/kit/icons/PictureIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { DocumentInputPicker, MediaInputPicker, type PickedFile, releasePickedFiles } from "@/media";
import { getDraft, useDraft } from "./drafts";
import { sendPickedFiles } from "./sendDraft";
import { refusePastTime } from "./sendTime";

const ICON_SIZE = 20;

const Row = styled.div(({ theme }) => ({
  display: "flex",
  gap: Spacing.xxs,
  padding: `${Spacing.xxs}px ${Spacing.xsm}px`,
  borderBottom: `1px solid ${theme.color.text[20]}`,
  color: theme.color.text[60],
}));

export function ToolRow({
  onSent,
  onChooseTime,
}: {
  /**
   * Called as soon as the sending has begun, without waiting for its result.
   */
  onSent(files: readonly PickedFile[]): void;
  onChooseTime(): void;
}) {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { group } = useGroupContext();
  // Without an edit this is true; with one, `isWaiting` decides. The selector returns a boolean,
  // so typing does not redraw the row.
  const canSchedule = useDraft(groupId, ({ edit }) => !edit || isWaiting(edit.message));

  function send(files: PickedFile[]): void {
    if (files.length === 0) return;
    // While the group is not known, `!undefined` is true and the time is checked as well.
    if (!group?.settings.has_check_working_time && refusePastTime(getDraft(groupId).scheduleAt)) {
      // Refused files go nowhere else, so they are released here. Accepted ones must not be, since
      // the sending and `onSent` still use them.
      releasePickedFiles(files);
      return;
    }
    void sendPickedFiles(groupId, files);
    onSent(files);
  }

  return (
    <Row>
      <MyIconButton
        icon={<PlusIcon size={ICON_SIZE} />}
        label={t("label_chat_more_tools")}
        onPress={showFeatureDevelopingAlert}
      />
      <MediaInputPicker
        component={<PictureIcon size={ICON_SIZE} />}
        label={t("label_chat_send_media")}
        onMediasSelected={send}
      />
      <DocumentInputPicker
        component={<PaperclipIcon size={ICON_SIZE} />}
        label={t("label_chat_send_documents")}
        onFilesSelected={send}
      />
      <MyIconButton
        icon={<ClockIcon size={ICON_SIZE} />}
        label={t("label_chat_set_send_time")}
        disable={!canSchedule}
        onPress={onChooseTime}
      />
    </Row>
  );
}
