/*
 * Shows the dialog in which a note is written for one or several chats, or an existing one is
 * changed. The modal works out which note or chats are meant, and shows a notice instead of the
 * form while the folder is locked. The form holds its input in useKeptInput and sends it through
 * useSubmission; both work on the same kept entry. Typing updates that entry, saving submits it,
 * and cancelling drops it.
 */
import { LockedNotice, useIsFolderLocked } from "@/chat";
import { useGroup } from "@/database/hooks/useGroup";
import { useMessage } from "@/database/hooks/useMessage";
import { getGroupHeading } from "@/database/records/groupNames";
import { MyTwoButtonBar } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { HeaderWithAction } from "@/kit/headers/HeaderWithAction";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FileAttachPicker, MediaAttachPicker, releasePickedFiles } from "@/media";
import type { NoteEditorProperties } from "@/notes/modalProperties";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { waitingPlaces } from "@/services/requests/createOnce";
import { getFirstValues, isEmptyNote, type NoteValues } from "./NoteValues";
import { createNotes, editNote } from "./saveNote";

const close = () => modalManager.close(ModalName.CREATE_EXTEND_MESSAGE_MODAL);

/**
 * A list of groups wins over the single group, and an empty list counts as none. With groupId "a"
 * and groupIds "b" and "c", the note goes to "b" and "c" but not to "a".
 */
function getTargets({ groupId, groupIds }: NoteEditorProperties): readonly string[] {
  if (groupIds?.length) return groupIds;
  return groupId ? [groupId] : [];
}

/**
 * Covers pictures and documents alike. A new kind of attachment in NoteValues has to be added here
 * too.
 */
const release = ({ medias, files }: NoteValues): void => releasePickedFiles([...medias, ...files]);

interface NoteFormProperties {
  /** Identifies the edited note, or the chats for a new one. Use it as the key. */
  place: string;
  /**
   * Also the title of the submission, beside being shown above the form.
   */
  heading: string;
  opening: NoteEditorProperties;
}

/** Reads its initial content once, and closes by itself only when everything is stored. */
function NoteForm({ place, heading, opening }: NoteFormProperties) {
  const { t } = useTranslator();
  // A message counts as the edited one only when isEdit is set. This value then decides between
  // changing and creating in save, and only a new note can be marked as opened with contents of
  // its own.
  const edited = opening.isEdit ? opening.message : undefined;
  const group = useGroup(opening.groupId);
  // When the database has the note, its first values are read from there and not from the message
  // that was handed in, which may have been outdated since.
  const stored = useMessage(edited?.group_id, edited?.message_id);
  const {
    opened,
    input: values,
    drop,
    ...kept
  } = useKeptInput(place, () => getFirstValues(stored ? { ...opening, message: stored } : opening), {
    hasOwnContents: !edited && !isEmptyNote(getFirstValues(opening)),
    isExisting: Boolean(edited),
    release,
  });
  const { failure, isBlocked, submit, refuse, clearFailure } = useSubmission({
    title: heading,
    group: group && getGroupHeading(group),
    kept,
    // A method in this short form adds no name to its own scope, so the call inside reaches the
    // module's close and does not call itself. The opener's callback runs after the dialog has
    // closed, and not at all when the user cancels.
    close() {
      close();
      opening.callback?.();
    },
  });

  function cancel(): void {
    // Only this gives up the input. Closing through the frame calls close alone, which drops
    // nothing.
    drop();
    close();
  }

  function change(changed: Partial<NoteValues>): void {
    // The failure was about the earlier input, so it goes away with the next change.
    clearFailure();
    // Only the changed fields are passed, for example a title alone; the others have to stay as
    // they are.
    kept.change(changed);
  }

  function save() {
    // A note without any content is refused before a request is made.
    if (isEmptyNote(values)) return refuse(t("error_create_folder_myself_fill"));
    // What counts is whether a messageText was passed at all, not how long it is.
    const endsDraft = opening.messageText !== undefined;
    // An edit hands over the values as they were at opening beside the present ones, so that the
    // two can be compared. A new note goes to the places that waitingPlaces answers for the kept
    // attempt, not directly to the list of targets.
    return submit((onFailure) =>
      edited
        ? editNote(edited, opened, values, onFailure)
        : createNotes(waitingPlaces(kept.attempt, getTargets(opening)), values, endsDraft, onFailure),
    );
  }

  return (
    <>
      <HeaderWithAction
        title={heading}
        icon={<SaveIcon size={22} />}
        label={t("btn_app_save")}
        onPress={save}
        onClose={cancel}
      />
      <PlainScrollView style={{ flex: "0 1 auto", paddingBottom: Spacing.md }}>
        <MyTextInput
          label={t("title_create_extend_message_title")}
          placeholder={t("hint_chat_input")}
          value={values.title}
          maxLength={60}
          autoFocus
          onTextChanged={(title) => change({ title })}
        />
        <MyTextInput
          label={t("title_create_extend_message_detail")}
          placeholder={t("hint_chat_input")}
          value={values.text}
          maxLength={5000}
          multiline
          isShowCount
          isShowClearAll={false}
          onTextChanged={(text) => change({ text })}
        />
        <MySeparator style={{ marginTop: Spacing.md }} />
        <MediaAttachPicker values={values.medias} onchange={(medias) => change({ medias })} />
        <FileAttachPicker value={values.files} onChange={(files) => change({ files })} />
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MyTwoButtonBar
        btnLeft={t("btn_app_cancel")}
        btnRight={t("btn_app_confirm")}
        onPress={(isLeft) => (isLeft ? cancel() : save())}
      />
    </>
  );
}

export function CreateExtendMessageModal(opening: NoteEditorProperties) {
  const { t } = useTranslator();
  const isLocked = useIsFolderLocked(opening.groupId);
  // Names what the input belongs to: "note 7" for an edited note with id 7, "new note a b" for a
  // new one in the chats "a" and "b". The prefix keeps an edit apart from a new note. The same
  // chats in another order make another place.
  const place = opening.isEdit ? `note ${opening.message?.id}` : `new note ${getTargets(opening).join(" ")}`;
  const heading = t(opening.isEdit ? "title_edit_note_message" : "title_create_note_message");
  // The typed text is kept, and comes back once the PIN was entered.
  if (isLocked && opening.groupId) {
    // The form is not drawn in this state, so it unmounts, and is mounted anew with the same place
    // after unlocking. Closing from here uses close and not cancel, which leaves the kept input
    // alone.
    return (
      <MyModalFrame style={{ height: 420 }} onClose={close}>
        <MyModalHeader title={heading} onRightPress={close} />
        <LockedNotice groupId={opening.groupId} />
      </MyModalFrame>
    );
  }
  // The key matters because the form reads its first values once: without it, opening another note
  // in the same dialog would leave the former one's text in the fields.
  return (
    <MyModalFrame onClose={close}>
      <NoteForm key={place} place={place} heading={heading} opening={opening} />
    </MyModalFrame>
  );
}
