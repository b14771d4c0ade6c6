/*
 * Draws the form for a new or existing post and takes it from typing to saving. `usePostForm`
 * holds the input that belongs to `place`, `findProblems` checks it on each render, and
 * `useSubmission` runs the save and supplies the failure text. Both save buttons lead to `save`,
 * which either submits the form or reveals its problems. How the post is stored is up to the
 * parent, which gets the form, its opening state and the attempt in one object.
 */
import { type ReactNode, useId, useRef } from "react";
import { CategoryField } from "@/boards/categories/CategoryField";
import { CATEGORY_GENERAL } from "@/boards/categories/categoryRules";
import { useFetchCategories } from "@/boards/categories/useCategories";
import { askToDeletePost } from "@/boards/posts/postOptions";
import { canPinBoardPost } from "@/boards/posts/postRules";
import { useGroup } from "@/database/hooks/useGroup";
import type { BoardPost } from "@/database/records/BoardPost";
import { getGroupHeading } from "@/database/records/groupNames";
import { isImageFile } from "@/formats/fileKinds";
import { toFileUrl } from "@/formats/mediaAddresses";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { useProblemReveal } from "@/kit/forms/useProblemReveal";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { PlainScrollView, PlainView } from "@/kit/layout/views";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import {
  DocumentInput,
  downloadFileToFolder,
  FileAttachmentList,
  getFileName,
  type ListedFile,
  openFile,
} from "@/media";
import { useSubmission } from "@/services/input/useSubmission";
import type { Attempt } from "@/services/requests/createOnce";
import { PostContentEditor } from "./PostContentEditor";
import { type FormProblems, findProblems, MOST_FILES, type PostForm } from "./postForm";
import { usePostForm } from "./usePostForm";

const MOST_TITLE_CHARACTERS = 100;
const SWITCH = { labelStyle: { fontWeight: 700 }, style: { paddingInline: 0 } };

/** Downloads stored documents instead of opening them, because the page for documents would close the editor. */
function viewFile(file: ListedFile, files: readonly ListedFile[]): void {
  // Only a file that has a `url` and is no image is downloaded. Images, and files without a `url`,
  // are opened together with the list they belong to.
  if (file.url && !isImageFile(file.url)) downloadFileToFolder(toFileUrl(file.url), getFileName(file));
  else openFile(file, files);
}

/**
 * Holds both states of the form, so that the receiver can tell what the user changed.
 */
export interface WrittenPost {
  form: PostForm;
  /** The form as it was before the user changed it. */
  opened: PostForm;
  /**
   * Handed on when a post is created; the modal does not use it for an edit.
   */
  attempt: Attempt;
}

interface PostEditorProperties {
  /** Identifies the editor and its group or post. Input that was neither saved nor dropped is kept there. */
  place: string;
  groupId: string | undefined;
  /** The post to edit. */
  event?: BoardPost;
  fill(): PostForm;
  /** Whether `fill` returns given content, such as a message's text or a category. */
  hasOwnContents: boolean;
  /** Returns whether the post has been saved. */
  onSave(written: WrittenPost, onFailure: (message: string) => void): Promise<boolean>;
  onClose(): void;
}

export function PostEditor({ place, groupId, event, fill, hasOwnContents, onSave, onClose }: PostEditorProperties) {
  const { t } = useTranslator();
  const id = useId();
  // The attachment list has no file input of its own: its button clicks this one.
  const documentInput = useRef<HTMLInputElement>(null);
  const group = useGroup(groupId);
  // Without the overlay, which would hold back what the user types at once.
  const categories = useFetchCategories(groupId, false) ?? [];
  // `editing` keeps the rest, including the form and the handlers for media and documents, and is
  // passed whole to the submission as `kept`.
  const { opened, attempt, drop, change, ...editing } = usePostForm(place, fill, {
    hasOwnContents,
    isExisting: Boolean(event),
  });
  // Empty while the categories are loading, and also if none of them is the general one.
  const generalId = categories.find(({ type }) => type === CATEGORY_GENERAL)?.id ?? "";
  // The default category is laid over the input at each render instead of being written into it. A
  // category list that arrives late therefore neither counts as a change by the user nor replaces
  // a category already chosen. Everything below must read this `form`, not `editing.form`, or the
  // default would be missing in the check and the save.
  const form = { ...editing.form, category_id: editing.form.category_id || generalId };
  const { body, areProblemsShown, revealProblems } = useProblemReveal();
  // Computed from the start but shown only after a failed attempt to save, so a new form does not
  // open with errors. From then on, a message disappears as soon as its field is corrected.
  const problems = findProblems(form);

  // For the close button, with which the user gives up the input, so it is dropped first. A press
  // on Escape or beside the editor does not come through here and leaves the input kept under
  // `place`.
  function close() {
    drop();
    onClose();
  }
  const title = t(event ? "title_newfeeds_edit" : "title_create_newfeeds");
  // Gets `onClose` instead of the local `close`, which would also call `drop`. The group's heading
  // is undefined until the group is known.
  const { failure, isBlocked, submit, refuse } = useSubmission({
    title,
    group: group && getGroupHeading(group),
    kept: editing,
    close: onClose,
  });

  // Counts keys, not values, so `findProblems` must leave out the fields that are fine: a key with
  // the value undefined would still block the save.
  function save() {
    if (Object.keys(problems).length === 0) void submit((onFailure) => onSave({ form, opened, attempt }, onFailure));
    else revealProblems();
  }

  // Gives the id and the translated message for one field, or undefined while there is nothing to
  // show; spreading undefined adds no properties. The input's `aria-describedby` uses the same id
  // as the message, for example "r1-title" for the title if `id` is "r1".
  function problemOf(field: keyof FormProblems) {
    const key = areProblemsShown ? problems[field] : undefined;
    return key && { id: `${id}-${field}`, errorMessage: t(key) };
  }
  // Used for the title and the contents; the category field receives its message directly.
  const drawProblem = (field: keyof FormProblems): ReactNode => (
    <MyErrorText {...problemOf(field)} errorStyle={{ marginInline: 0 }} />
  );

  // Deleting is offered only for an existing post, and `refuse` of the submission is handed to
  // that step.
  const buttons = (
    <>
      {event && (
        <MyIconButton
          icon={<TrashIcon size={22} />}
          label={t("label_app_delete")}
          onPress={() => askToDeletePost(event, refuse)}
        />
      )}
      <MyIconButton icon={<CheckIcon size={22} />} label={t("btn_app_save")} onPress={save} />
      <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={close} />
    </>
  );
  // The notice, the failure text and the lower save button stand outside the scroll view, so they
  // do not scroll away with a long form.
  return (
    <>
      <MyModalHeader title={title} rightCustomComponent={buttons} />
      <PlainScrollView ref={body}>
        <PlainView style={{ gap: Spacing.md, padding: Spacing.md }}>
          {canPinBoardPost(group) && (
            <MyCheckbox
              isChecked={form.is_pinned}
              rightText={t("title_create_announcement_pin_event")}
              style={{ alignSelf: "flex-start" }}
              onClick={(is_pinned) => change({ is_pinned })}
            />
          )}
          <CategoryField
            categories={categories}
            selected={form.category_id}
            errorMessage={problemOf("category")?.errorMessage}
            onSelected={(category_id) => change({ category_id })}
          />
          <div>
            <MyTextInput
              autoFocus
              isRequired
              isShowCount
              label={t("title_create_extend_message_title")}
              placeholder={t("hint_create_announcement_content")}
              maxLength={MOST_TITLE_CHARACTERS}
              value={form.title}
              aria-invalid={Boolean(problemOf("title"))}
              aria-describedby={problemOf("title")?.id}
              style={{ marginInline: 0, marginTop: 0 }}
              onTextChanged={(title) => change({ title })}
            />
            {drawProblem("title")}
          </div>
          <div>
            <MyFieldLabel isRequired>{t("title_create_announcement_content")}</MyFieldLabel>
            <PostContentEditor
              blocks={form.blocks}
              problemId={problemOf("content")?.id}
              onChange={(blocks) => change({ blocks })}
              onRemoveMedia={editing.removeMediaAt}
              onPicked={editing.addMedia}
            />
            {drawProblem("content")}
          </div>
          <DocumentInput ref={documentInput} onPicked={editing.addDocuments} />
          <FileAttachmentList
            files={form.attachment_files}
            isRequire={false}
            maxFiles={MOST_FILES}
            viewFileAttach={(file) => viewFile(file, form.attachment_files)}
            removeItemFile={editing.removeDocument}
            handleDocumentSelection={() => documentInput.current?.click()}
          />
          <MySwitch
            {...SWITCH}
            label={t("title_create_announcement_allow_comment")}
            isOn={form.allow_comment}
            onToggle={(allow_comment) => change({ allow_comment })}
          />
          <MySwitch
            {...SWITCH}
            label={t("title_create_announcement_allow_show_contact")}
            isOn={form.allow_chat_cs}
            onToggle={(allow_chat_cs) => change({ allow_chat_cs })}
          />
        </PlainView>
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MyBottomBarButton title={t("btn_app_save")} onPress={save} />
    </>
  );
}
