/*
 * Shows the files in a group's draft as tiles that can be previewed or removed, singly or all at
 * once. The draft is the only place that holds the list, so a removal changes the draft and the
 * tiles follow.
 */
import { MediaType } from "@/formats/MediaType";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FileTile, type PickedFile, releasePickedFiles, TileList } from "@/media";
import { changeDraft, useDraft } from "./drafts";

const Row = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.sm,
  paddingInline: Spacing.md,
  borderTop: `1px solid ${theme.color.text[20]}`,
}));

/** The pasted files that will be sent with the next message. */
export function AttachedFiles({ groupId, onRemoved }: { groupId: string; onRemoved(): void }) {
  const { t } = useTranslator();
  const files = useDraft(groupId, (draft) => draft.files);
  if (files.length === 0) return null;

  function remove(removed: readonly PickedFile[]): void {
    // Files are compared by identity, so callers must pass the draft's own objects. From [a, b],
    // removing [a] leaves [b]; removing both leaves an empty list, and the whole row disappears.
    changeDraft(groupId, { files: files.filter((file) => !removed.includes(file)) });
    // Comes after the change, so the draft does not list files that are already released.
    releasePickedFiles(removed);
    // The pressed button vanishes with its tile, so the owner gets a chance to place the focus
    // anew.
    onRemoved();
  }

  return (
    <Row>
      <TileList aria-label={t("label_chat_attached_files")} style={{ flex: 1, paddingBlock: Spacing.xsm }}>
        {files.map((file, index) => (
          <FileTile
            key={file.id}
            file={file}
            isPicture={file.file_type === MediaType.photo}
            hasCaption={file.file_type !== MediaType.photo}
            onPress={() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: files, index })}
            onRemove={() => remove([file])}
          />
        ))}
      </TileList>
      <MyTextButton title={t("title_chat_input_delete_all")} onPress={() => remove(files)} />
    </Row>
  );
}
