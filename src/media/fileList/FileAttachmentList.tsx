/*
 * Draws the files attached to something being edited, and reports presses, removals and requests
 * to add more through callbacks. It keeps no list of its own, so a file disappears only when the
 * owner passes new `files`. The horizontal layout is one row of tiles in the given order. The
 * vertical one puts documents in rows first and pictures in wider tiles below them. Both take
 * their handlers from `propertiesOf`, which keeps the rules for removal in one place.
 */
import type { CSSProperties } from "react";
import { isImageFile, isImageMimeType } from "@/formats/fileKinds";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { FileRow } from "./FileRow";
import { addBoxLook, FileTile, TileList } from "./FileTile";
import type { ListedFile } from "./ListedFile";

const PICTURE_TILE_WIDTH = 140;

const Column = styled.div({ display: "flex", flexDirection: "column", gap: Spacing.xs });

const Heading = styled.div({ display: "flex", alignItems: "center", justifyContent: "space-between" });

const AddBox = styled(DebouncedPressable, ({ theme, disabled }) => ({
  ...addBoxLook(theme),
  opacity: disabled ? 0.4 : undefined,
  states: { hover: { backgroundColor: HOVER_TINT, color: theme.color.text[80] } },
}));

/**
 * Generic, so that the callbacks receive the owner's own type of file and not just a `ListedFile`.
 */
interface FileAttachmentListProperties<Listed extends ListedFile> {
  files: readonly Listed[];
  viewFileAttach?(file: Listed): void;
  /** `index` is the file's place in `files`. */
  removeItemFile?(file: Listed, index: number): void;
  handleDocumentSelection?(): void;
  /**
   * Dims and blocks the add box. Removing and viewing stay possible.
   */
  isDisable?: boolean;
  labelText?: string;
  contentText?: string;
  isRequire?: boolean;
  isHorizontal?: boolean;
  /**
   * In the vertical layout the add box goes away at this number. In the horizontal layout it is
   * only shown in the count.
   */
  maxFiles?: number;
  /** Whether documents can be removed and, in the horizontal layout, added. */
  canAction?: boolean;
  /** Shows a plus button instead of the count. Pictures cannot be removed then. */
  needShowIcon?: boolean;
  onRightIconPress?(): void;
  /**
   * Hides the heading and the vertical add box. The horizontal add box depends on `canAction`
   * alone.
   */
  hideUploadView?: boolean;
  style?: CSSProperties;
}

/** The `type` of a stored file is the service's kind of file, not a MIME type. */
const isPicture = (file: ListedFile) =>
  isImageMimeType(file.type) || isImageFile(getFileName(file)) || isImageFile(file.url);

/** The files of an editor, such as a post's or a planner item's. */
export function FileAttachmentList<Listed extends ListedFile>({
  files,
  isRequire = true,
  maxFiles = 5,
  canAction = true,
  ...list
}: FileAttachmentListProperties<Listed>) {
  const { t } = useTranslator();
  const addText = t("title_create_cagendar_upload_file");
  const pictures = files.filter(isPicture);

  // The index is looked up in `files`, not in `pictures`, because the owner removes by its own
  // order. With a picture, a document and a picture, the last one is second among the pictures but
  // is reported as 2. Without `onRemove`, the row or tile has no remove button.
  const propertiesOf = (file: Listed) => ({
    file,
    onPress: () => list.viewFileAttach?.(file),
    onRemove: (isPicture(file) ? !list.needShowIcon : canAction)
      ? () => list.removeItemFile?.(file, files.indexOf(file))
      : undefined,
  });
  // A file without an `id` falls back to an address, so its key does not depend on its position,
  // which changes when another file is removed.
  const keyOf = (file: Listed) => file.id ?? file.uri ?? file.url;
  const addBox = (text: string) => (
    <AddBox disabled={list.isDisable} onPress={list.handleDocumentSelection}>
      <PlusIcon size={20} />
      {text}
    </AddBox>
  );

  // The two lengths differ only if there is a document, so a list of pictures alone leaves no
  // empty `ul`.
  return (
    <Column style={list.style}>
      {!list.hideUploadView && (
        <Heading>
          <MyFieldLabel isRequired={isRequire} style={{ marginBottom: 0 }}>
            {list.labelText ?? t("title_extend_message_add_file")}
          </MyFieldLabel>
          {list.needShowIcon ? (
            <MyIconButton icon={<PlusIcon size={18} />} label={addText} onPress={list.onRightIconPress} />
          ) : (
            <TextXsGrey>{`${files.length}/${maxFiles}`}</TextXsGrey>
          )}
        </Heading>
      )}
      {list.isHorizontal ? (
        <TileList>
          {canAction && <li>{addBox(addText)}</li>}
          {files.map((file) => (
            <FileTile
              key={keyOf(file)}
              {...propertiesOf(file)}
              isPicture={isPicture(file)}
              hasCaption={!isPicture(file)}
            />
          ))}
        </TileList>
      ) : (
        <>
          {files.length < maxFiles && !list.hideUploadView && addBox(list.contentText ?? addText)}
          {files.length > pictures.length && (
            <ul>{files.map((file) => !isPicture(file) && <FileRow key={keyOf(file)} {...propertiesOf(file)} />)}</ul>
          )}
          {pictures.length > 0 && (
            <TileList>
              {pictures.map((file) => (
                <FileTile key={keyOf(file)} {...propertiesOf(file)} width={PICTURE_TILE_WIDTH} isPicture hasCaption />
              ))}
            </TileList>
          )}
        </>
      )}
    </Column>
  );
}
