import { type KeyboardEvent, useEffect } from "react";
import { getDraft, useDraft } from "@/chat/input/drafts";
import { sendDroppedFiles } from "@/chat/input/sendDraft";
import { refusePastTime } from "@/chat/input/sendTime";
import { formatLocalDateTime } from "@/formats/dates/formatDate";
import { format } from "@/foundation/format";
import { MyTwoButtonBar } from "@/kit/buttons/MyTwoButtonBar";
import { Dialog } from "@/kit/dialogs/Dialog";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FileRow } from "@/media";
import { addDroppedFiles, closeSendDialog, getDroppedFiles, removeDroppedFiles, useDroppedFiles } from "./droppedFiles";

const List = styled("ul", {
  minHeight: 76,
  maxHeight: 380,
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  overflowY: "auto",
});

const SendTime = styled(TextSm, ({ theme }) => ({
  padding: `${Spacing.xxs}px ${Spacing.md}px ${Spacing.xsm}px`,
  color: theme.color.primary,
}));

/** The dialog covers the drop zones, so it accepts further files itself, anywhere in the window. */
function takeDrops(): () => void {
  const listening = new AbortController();
  function take(event: DragEvent): void {
    // The drop that opened the dialog may still be bubbling up to the window.
    if (event.defaultPrevented) return;
    event.preventDefault();
    if (event.type === "drop" && event.dataTransfer) addDroppedFiles(getDroppedFiles(event.dataTransfer));
  }
  for (const type of ["dragenter", "dragover", "drop"] as const) {
    addEventListener(type, take, { signal: listening.signal });
  }
  return () => listening.abort();
}

function confirmSendDialog(): void {
  const { groupId, files } = useDroppedFiles.getState();
  if (refusePastTime(getDraft(groupId).scheduleAt)) return;
  // From here on the messages use the files, so closing the dialog must not release them.
  useDroppedFiles.setState({ files: [] });
  closeSendDialog();
  void sendDroppedFiles(groupId, files);
}

function confirmByEnter(event: KeyboardEvent): void {
  if (event.key !== "Enter" || event.target !== event.currentTarget) return;
  // Closing returns the focus to the message field, where the same key press would insert a line break.
  event.preventDefault();
  confirmSendDialog();
}

export function SendFileMessageModal() {
  const { t } = useTranslator();
  const { groupId, files } = useDroppedFiles();
  const scheduleAt = useDraft(groupId, (draft) => draft.scheduleAt);
  useEffect(takeDrops, []);

  return (
    <Dialog style={{ width: 420 }} onClose={closeSendDialog} onKeyDown={confirmByEnter}>
      <MyModalHeader title={t("title_send_file")} onRightPress={closeSendDialog} />
      <List>
        {files.map((file) => (
          <FileRow
            key={file.id}
            file={file}
            isNameWrapped
            onRemove={() => removeDroppedFiles((each) => each === file)}
          />
        ))}
      </List>
      {scheduleAt && <SendTime>{format(t("title_chat_schedule"), formatLocalDateTime(scheduleAt))}</SendTime>}
      <MyTwoButtonBar
        btnLeft={t("btn_app_cancel")}
        btnRight={format(t("btn_send_file_with_count"), files.length)}
        onPress={(isLeft) => (isLeft ? closeSendDialog() : confirmSendDialog())}
      />
    </Dialog>
  );
}
