/*
 * Shows the files of a chat's draft as a row of tiles above a border, with a button to remove each
 * and one to remove all. The files live in the draft and not in this component, so a removal
 * changes the draft and the row follows from it. A click on a tile opens the preview with all the
 * files, starting at that one. With no files the component renders nothing.
 */
import { changeDraft, useDraft } from "@/chat/input/drafts";
import { MediaType } from "@/formats/MediaType";
import { format } from "@/foundation/format";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { type PickedFile, releasePickedFiles } from "@/messaging";

/**
 * Used for both width and height, so pictures and file icons take the same square.
 */
const TILE_SIZE = 80;

const Row = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.sm,
  paddingInline: Spacing.md,
  borderTop: `1px solid ${theme.color.text[20]}`,
}));

/**
 * Many files scroll sideways within the list, so the button for removing all stays in place beside
 * it.
 */
const List = styled("ul", { display: "flex", flex: 1, gap: Spacing.xs, paddingBlock: Spacing.xsm, overflowX: "auto" });

// The remove button takes the item's colour, and so shows only under the pointer or with the focus.
const Item = styled("li", {
  position: "relative",
  flex: "none",
  color: "transparent",
  states: { hover: { color: "rgba(0, 0, 0, 0.65)" }, focusWithin: { color: "rgba(0, 0, 0, 0.65)" } },
});

/**
 * Hidden overflow cuts a picture to the rounded corners and keeps a long name within the square.
 */
const Tile = styled.button(({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xxs,
  width: TILE_SIZE,
  height: TILE_SIZE,
  overflow: "hidden",
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.secondary,
}));

/**
 * The disc is painted in the text colour, so the item's one colour change shows or hides it. The
 * icon is white with twice that colour's alpha: 0.65 gives 1.3, which is clamped to 1, so it is
 * fully opaque, while transparent gives 0 and the icon vanishes too.
 */
const RemoveButton = styled.button({
  position: "absolute",
  top: Spacing.xxs,
  right: Spacing.xxs,
  display: "flex",
  padding: 3,
  borderRadius: "50%",
  backgroundColor: "currentColor",
});

/** The pasted files that wait for the next sending. */
export function AttachedFiles({ groupId, onRemoved }: { groupId: string; onRemoved(): void }) {
  const { t } = useTranslator();
  // The selector picks only the files out of the draft. Both hooks must stay above the early
  // return, since React needs the same hooks in each render.
  const files = useDraft(groupId, (draft) => draft.files);
  if (files.length === 0) return null;

  // Serves both buttons: one passes a single file, the other the whole list, which empties the
  // draft and makes the row disappear.
  function remove(removed: readonly PickedFile[]): void {
    // Files are compared by identity, so the argument must hold objects from this very list; a
    // copy with the same id would not be removed. Removing b from a, b and c leaves a and c in
    // their order.
    changeDraft(groupId, { files: files.filter((file) => !removed.includes(file)) });
    // The draft gives up the files before they are released, so it does not go on listing files
    // that have been released.
    releasePickedFiles(removed);
    onRemoved();
  }

  return (
    <Row>
      <List aria-label={t("label_chat_attached_files")}>
        {files.map((file, index) => (
          <Item key={file.id}>
            <Tile
              aria-label={file.name}
              title={file.name}
              onClick={() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: files, index })}
            >
              {file.file_type === MediaType.photo ? (
                <MyImage
                  source={file.uri}
                  containerStyle={{ width: "100%", height: "100%" }}
                  childrenError={<span style={{ margin: "auto" }}>{renderFileTypeIcon(file.name)}</span>}
                />
              ) : (
                <>
                  {renderFileTypeIcon(file.name)}
                  <TextXs autolink={false} numberOfLines={1} style={{ maxWidth: "100%", paddingInline: Spacing.xxs }}>
                    {file.name}
                  </TextXs>
                </>
              )}
            </Tile>
            <RemoveButton aria-label={format(t("label_remove_file"), file.name)} onClick={() => remove([file])}>
              <CloseIcon size={14} color="rgb(from currentColor 255 255 255 / calc(alpha * 2))" />
            </RemoveButton>
          </Item>
        ))}
      </List>
      <MyTextButton title={t("title_chat_input_delete_all")} onPress={() => remove(files)} />
    </Row>
  );
}
