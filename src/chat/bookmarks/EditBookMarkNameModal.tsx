/*
 * Asks for a new name for a bookmark and sends it to the service. `findProblem` judges the name in
 * the browser first, and only a fit name reaches `updaterBookMark`, through `useSubmission`, which
 * also supplies the failure to show and the blocked state. The button and the Enter key both go
 * through `confirm`.
 */
import { useId, useState } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { getGroupHeading } from "@/database/records/groupNames";
import { InputDialog } from "@/kit/dialogs/InputDialog";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { type TextKey, useTranslator } from "@/locales/translator";
import { updaterBookMark } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";

/**
 * Adds this dialog's properties to the shared interface, so that opening it by its name is type
 * checked.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.EDIT_BOOK_MARK_NAME]: { groupId: string; bookmark: { id: string; name?: string } };
  }
}

/**
 * The field itself accepts 160 characters, so a longer name can be typed or pasted and is then
 * explained rather than cut off silently.
 */
const LONGEST_NAME = 60;

const close = () => modalManager.close(ModalName.EDIT_BOOK_MARK_NAME);

/**
 * Spaces alone count as empty, but they do count towards the length: 60 characters pass, 61 don't.
 */
function findProblem(name: string): TextKey | undefined {
  if (!name.trim()) return "invalid_edit_book_mark_name";
  return name.length > LONGEST_NAME ? "invalid_edit_book_mark_max_name" : undefined;
}

export function EditBookMarkNameModal({ groupId, bookmark }: ShownModal<ModalName.EDIT_BOOK_MARK_NAME>) {
  const { t } = useTranslator();
  const problemId = useId();
  const group = useGroup(groupId);
  const [name, setName] = useState(bookmark.name ?? "");
  // False until the first attempt, so an empty field isn't marked as wrong when the dialog opens.
  // After that, the problem follows every change of the text.
  const [isChecked, setIsChecked] = useState(false);
  const title = t("title_edit_book_mark_name_change_name");
  const { failure, isBlocked, submit } = useSubmission({ title, group: group && getGroupHeading(group), close });
  const problem = isChecked ? findProblem(name) : undefined;

  function confirm(): void {
    setIsChecked(true);
    // Judges the name afresh, since `problem` still comes from the render before `setIsChecked`
    // and is undefined at the first attempt.
    if (findProblem(name)) return;
    void submit((onFailure) => updaterBookMark({ id: bookmark.id, group_id: groupId, name }, onFailure));
  }

  return (
    <InputDialog
      dialog={{
        title,
        leftButtonText: t("btn_edit_book_mark_name_edit"),
        rightButtonText: t("btn_edit_book_mark_name_confirm"),
      }}
      note={
        <>
          <SavingNotice isBlocked={isBlocked} />
          <MyErrorText id={problemId} errorMessage={problem ? t(problem) : failure} errorStyle={{ marginInline: 0 }} />
        </>
      }
      onClose={close}
      onConfirm={confirm}
    >
      <MyTextInput
        value={name}
        placeholder={title}
        maxLength={160}
        autoFocus
        aria-invalid={problem !== undefined}
        aria-describedby={problemId}
        style={{ marginInline: 0, marginTop: 0 }}
        onTextChanged={setName}
        onSubmitEditing={confirm}
      />
    </InputDialog>
  );
}
