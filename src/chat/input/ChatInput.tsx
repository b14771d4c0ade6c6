/*
 * Draws the area in which a chat's messages are written, edited and scheduled. Text, quote, edit
 * and chosen time live in the group's draft, which the parts read and change by groupId, so they
 * need not pass these values to each other. The field and the send button both end in submit,
 * which saves an edit if the draft has one and sends the draft otherwise. Most actions finish by
 * giving the focus back to the field, so that the user can go on typing.
 */
import { type KeyboardEvent, type MouseEvent, memo, type Ref, useId, useImperativeHandle, useRef } from "react";
import { MessageBar } from "@/chat/bubbles/quote/MessageBar";
import { QuotePreviewBar } from "@/chat/bubbles/quote/QuotePreviewBar";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { useMessage } from "@/database/hooks/useMessage";
import { GroupType } from "@/database/records/GroupType";
import { MessageType } from "@/database/records/MessageType";
import { MediaType } from "@/formats/MediaType";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { focusWhenUncovered } from "@/kit/dialogs/holdFocus";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { SmileIcon } from "@/kit/icons/SmileIcon";
import { openFieldMenu } from "@/kit/inputs/fieldMenu";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { AttachedFiles } from "./AttachedFiles";
import { changeDraft, changeWriting, getDraft, getWriting, useDraft } from "./drafts";
import { endEdit } from "./editing";
import { MessageField } from "./MessageField";
import { MessageRequests } from "./MessageRequests";
import { NoteButton } from "./NoteButton";
import { ScheduleBar } from "./ScheduleBar";
import { SendButton } from "./SendButton";
import { saveEdit } from "./saveEdit";
import { sendDraft } from "./sendDraft";
import { chooseSendTime } from "./sendTime";
import { ToolRow } from "./ToolRow";

/**
 * What a parent gets through the ref. useFieldFocus uses it to bring the caret back.
 */
export interface ChatInputHandle {
  focusInput(): void;
}

const Frame = styled.div(({ theme }) => ({
  position: "relative",
  flex: "none",
  borderTop: `1px solid ${theme.color.lineDark}`,
  backgroundColor: theme.color.background.primary,
}));

const InputBar = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "flex-end",
  gap: Spacing.xs,
  padding: `${Spacing.xsm}px ${Spacing.xsm}px ${Spacing.xsm}px ${Spacing.md}px`,
  cursor: "text",
  color: theme.color.text[80],
}));

/**
 * The bar aligns its items at the bottom, so the margin lifts the line to the height of the
 * buttons while the field grows.
 */
const Divider = styled.span(({ theme }) => ({
  height: 20,
  marginBottom: Spacing.xls,
  marginRight: Spacing.xxs,
  borderLeft: `1px solid ${theme.color.lineDark}`,
}));

const Smile = styled(MyIconButton, ({ theme }) => ({ color: theme.color.text[60] }));

interface ChatInputProperties {
  ref?: Ref<ChatInputHandle>;
  /** Called after an edit, a text or picked pictures, but not for documents and pasted files. */
  didSentMessage?(type: MessageType): void;
}

export const ChatInput = memo(function ChatInput({ ref, didSentMessage }: ChatInputProperties) {
  const { t } = useTranslator();
  const { groupId, scrollToBottom } = useChatContext();
  // A memo chat has no tool row and no emoji button, and shows the note button in place of the
  // send button unless a message is being edited.
  const isMemo = useGroupTraits().groupType === GroupType.MYSELF_FOLDER;
  // If the draft has both an edit and a quote, the edit goes first: only its bar is drawn, and
  // closing the bar ends the edit.
  const edited = useDraft(groupId, (draft) => draft.edit?.message);
  const quote = useDraft(groupId, (draft) => draft.quote);
  const chosenTime = useDraft(groupId, (draft) => getWriting(draft).scheduleAt);
  // Runs without an edit too, since hooks must be called on every render. While it gives
  // undefined, the copy in the draft stands in for the stored message.
  const stored = useMessage(groupId, edited?.message_id);
  // An edit without a chosen time shows the message's own, which may change meanwhile.
  const scheduleAt = chosenTime ?? (stored === undefined ? edited : stored)?.schedule_at;
  const field = useRef<HTMLTextAreaElement>(null);
  // Links the field to the bar that describes it. The edit bar and the quote bar are never drawn
  // together, so they can share the id.
  const barId = useId();

  const focusInput = () => field.current && focusWhenUncovered(field.current);
  useImperativeHandle(ref, () => ({ focusInput }));

  // With undefined the choice is dropped, and scheduleAt falls back to the time of the edited
  // message, if there is one.
  function setSendTime(scheduleAt: Date | undefined): void {
    changeWriting(groupId, { scheduleAt });
    focusInput();
  }
  const chooseTime = () => chooseSendTime(scheduleAt, setSendTime);

  function submit(): void {
    // A press on the send button can take the focus, so it is returned before anything is sent.
    focusInput();
    // Read before sendDraft, so the check of the text below sees what was submitted, whatever
    // sending does to the draft.
    const { edit, text } = getDraft(groupId);
    if (edit) {
      // A function rather than a value, because the user may have moved the focus elsewhere while
      // the edit is being saved.
      const hasKeyboard = () => field.current?.matches(":focus") ?? false;
      // Reported only once the save has succeeded, and as TEXT in a memo chat too.
      void saveEdit(groupId, hasKeyboard).then((isSaved) => isSaved && didSentMessage?.(MessageType.TEXT));
    } else if (sendDraft(groupId, isMemo)) {
      scrollToBottom();
      // A draft can be sent without letters, for example with pasted files alone. Then the list
      // scrolls, but nothing is reported.
      if (text.trim()) didSentMessage?.(isMemo ? MessageType.EXTEND_MESSAGE : MessageType.TEXT);
    }
  }

  /** Handles right clicks on the field and on the box around it. */
  function openInputMenu(event: MouseEvent): void {
    // Keeps the browser's own menu from opening as well. The field's menu starts 30 pixels above
    // the pointer: a click at 700 gives 670.
    event.preventDefault();
    if (field.current) openFieldMenu(field.current, { left: event.clientX, top: event.clientY - 30 });
  }

  function closeBar(): void {
    if (edited) endEdit(groupId);
    else changeDraft(groupId, { quote: undefined });
    focusInput();
  }

  function onKeyDown(event: KeyboardEvent): void {
    // Without an edit or a quote, Escape is left to the elements further up. Otherwise it is used
    // up here, so that it does not also close something around the chat.
    if (event.key !== "Escape" || !(edited || quote)) return;
    event.preventDefault();
    event.stopPropagation();
    closeBar();
  }

  return (
    <Frame onKeyDown={onKeyDown}>
      <MessageRequests groupId={groupId} onRequest={focusInput} />
      {scheduleAt && (
        <ScheduleBar
          scheduleAt={scheduleAt}
          isEditing={edited !== undefined}
          onChooseTime={chooseTime}
          onTurnOff={() => setSendTime(undefined)}
        />
      )}
      {!isMemo && (
        <ToolRow
          onChooseTime={chooseTime}
          onSent={(files) => {
            scrollToBottom();
            focusInput();
            // One file that is not a document is enough: a PDF picked together with a photo gives
            // a single MEDIA report.
            if (files.some((file) => file.file_type !== MediaType.file)) didSentMessage?.(MessageType.MEDIA);
          }}
        />
      )}
      {edited && (
        <MessageBar
          id={barId}
          title={t("title_chat_editing")}
          message={edited}
          closeLabel={t("label_chat_cancel_edit")}
          onClose={closeBar}
        />
      )}
      {!edited && quote && <QuotePreviewBar id={barId} message={quote} turnOffQuote={closeBar} />}
      <InputBar onClick={focusInput} onContextMenu={openInputMenu}>
        <MessageField
          groupId={groupId}
          describedBy={edited || quote ? barId : undefined}
          fieldRef={field}
          onSubmit={submit}
        />
        {!isMemo && (
          <>
            <Smile icon={<SmileIcon size={20} />} label={t("label_chat_emoji")} onPress={showFeatureDevelopingAlert} />
            <Divider />
          </>
        )}
        {isMemo && !edited ? (
          <NoteButton
            groupId={groupId}
            onStored={() => {
              // Storing a note scrolls and restores the focus like sending does, but does not call
              // didSentMessage.
              scrollToBottom();
              focusInput();
            }}
          />
        ) : (
          <SendButton groupId={groupId} isEditing={edited !== undefined} onPress={submit} />
        )}
      </InputBar>
      <AttachedFiles groupId={groupId} onRemoved={focusInput} />
    </Frame>
  );
});
