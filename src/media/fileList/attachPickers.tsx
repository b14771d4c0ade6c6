/**
 * Pickers for the attachments of a form. The form owns the lists and is told about the user's changes. A picker
 * releases the picked files that are removed; the form has to release those that stay in the list.
 */

import { type ReactNode, useRef } from "react";
import { format } from "@/foundation/format";
import { showErrorToast } from "@/kit/feedback/toasts";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { PictureIcon } from "@/kit/icons/PictureIcon";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { PlainView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { TextXsGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { translator, useTranslator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { DocumentInputPicker, MediaInputPicker } from "@/media/uploads/filePickers";
import { keepMedia } from "@/media/uploads/keepMedia";
import { type PickedFile, releasePickedFiles } from "@/media/uploads/PickedFile";
import { isVideoItem } from "@/media/viewer/MediaItem";
import { PlayIconOverlay } from "@/media/viewer/PlayIconOverlay";
import { PreviewImage } from "@/media/viewer/PreviewImage";
import { addBoxLook, TILE_SIZE, Tile, TileItem, TileList } from "./FileTile";
import type { ListedFile } from "./ListedFile";
import { CHIP_SIZE, PickedFileChip } from "./PickedFileChip";

const MOST_MEDIA = 10;
const MOST_DOCUMENTS = 5;

type Files = readonly ListedFile[];

/**
 * Adding media at the beginning shifts the index of the listed files, so the index would tie a
 * tile to another file. Stored files may have no `id`; their address serves then.
 */
const keyOf = (file: ListedFile) => file.id ?? file.uri ?? file.url;

/** Cameras reuse names, so the size has to be the same too. */
const notIn = (others: Files) => (file: ListedFile) =>
  !others.some((other) => getFileName(other) === getFileName(file) && other.size === file.size);

/**
 * Holds the rules that both pickers share: how a change releases files, and how many a list may
 * have. It keeps no state and is built anew in each render, so its functions work on the list that
 * is on display.
 */
function listEditor(present: Files, most: number, report: (files: ListedFile[]) => void) {
  function replace(next: ListedFile[], picked: Files = []): void {
    // Files are compared by identity, so `next` has to contain the given objects and not copies;
    // the original of a copy would be released, and the address that both share would end. With A
    // and B present, C and D picked and C, A as the next list, B and D are released. Stored files
    // pass through without effect.
    releasePickedFiles([...present, ...picked].filter((file) => !next.includes(file)));
    report(next);
  }
  return {
    // Goes by position, because two files may have the same name and size. `toSpliced` returns a
    // new array and leaves the form's list as it is. The limit is not checked, so a list that is
    // too long can still be shortened.
    removeAt: (index: number) => replace(present.toSpliced(index, 1)),
    // `picked` has to name the new files that `next` leaves out as well, or they would not be
    // released.
    offer(next: ListedFile[], picked: Files): void {
      // A pick is taken as a whole or not at all: 8 listed and 3 new pictures make 11, so none of
      // the three is added. Duplicates are already gone from `next`, so a full list of 10 still
      // accepts a file that replaces a listed one.
      if (next.length <= most) {
        replace(next, picked);
        return;
      }
      // The listed files are not released here, because the form is told nothing and goes on
      // showing them.
      releasePickedFiles(picked);
      showErrorToast(format(translator.t("error_image_choose_max_count"), most));
    },
  };
}

function Attachments({ label, count, children }: { label: string; count: string; children: ReactNode }) {
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);
  return (
    <PlainView ref={area} tabIndex={-1} style={{ marginInline: Spacing.md, marginTop: Spacing.smd }}>
      <RowView style={{ justifyContent: "space-between" }}>
        <MyFieldLabel>{label}</MyFieldLabel>
        <TextXsGrey>{count}</TextXsGrey>
      </RowView>
      <TileList aria-label={label}>{children}</TileList>
    </PlainView>
  );
}

interface MediaAttachPickerProperties {
  /**
   * The tiles show this list as it is; a change appears once the form passes a new one.
   */
  values: Files;
  onchange(files: ListedFile[]): void;
  disabled?: boolean;
}

/** New files are added at the beginning, and replace listed files of the same name and size. */
export function MediaAttachPicker({ values, onchange, disabled }: MediaAttachPickerProperties) {
  const { t } = useTranslator();
  const theme = useTheme();
  const label = t("title_extend_message_add_media");
  const list = listEditor(values, MOST_MEDIA, onchange);

  // `keepMedia` has already released the other files and named them to the user, so just the media
  // are offered. Listed files that match a new one are filtered out and then released by
  // `replace`. Two equal files within one pick both stay, because the new files are not compared
  // with each other.
  function add(picked: PickedFile[]): void {
    const media = keepMedia(picked);
    // Without this check, a pick with no media in it would report an unchanged list to the form.
    if (media.length > 0) list.offer([...media, ...values.filter(notIn(media))], media);
  }

  // While disabled, the box for adding and the remove actions are gone, but a click on a tile
  // still opens the preview.
  return (
    <Attachments label={label} count={`${values.length}/${MOST_MEDIA}`}>
      {!disabled && (
        <li>
          <MediaInputPicker
            component={<PictureIcon />}
            label={label}
            style={addBoxLook(theme)}
            onMediasSelected={add}
          />
        </li>
      )}
      {values.map((file, index) => (
        <TileItem
          key={keyOf(file)}
          name={getFileName(file)}
          onRemove={disabled ? undefined : () => list.removeAt(index)}
        >
          <Tile
            aria-label={getFileName(file)}
            style={{ position: "relative", width: TILE_SIZE, height: TILE_SIZE }}
            onClick={() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: values, index })}
          >
            <PreviewImage item={file} />
            {isVideoItem(file) && <PlayIconOverlay />}
          </Tile>
        </TileItem>
      ))}
    </Attachments>
  );
}

interface FileAttachPickerProperties {
  value: Files;
  onChange(files: ListedFile[]): void;
  disabled?: boolean;
}

/** New files are added at the end. A file that is already in the list, by name and size, is ignored. */
export function FileAttachPicker({ value, onChange, disabled }: FileAttachPickerProperties) {
  const { t } = useTranslator();
  const theme = useTheme();
  const pickText = t("btn_create_extend_message_select_file");
  const list = listEditor(value, MOST_DOCUMENTS, onChange);
  // Here the listed file wins: with "a b.pdf" listed, picking "c.pdf" and the same "a b.pdf" gives
  // "a b.pdf", "c.pdf". The whole pick is passed along, so that the ignored duplicate is released.
  // `removeAt` is handed over unbound, because the chip adds its index and drops the action while
  // disabled.
  return (
    <Attachments label={t("title_extend_message_add_file")} count={`${value.length}/${MOST_DOCUMENTS}`}>
      {!disabled && (
        <li>
          <DocumentInputPicker
            component={
              <>
                <PaperclipIcon />
                {pickText}
              </>
            }
            label={pickText}
            style={{ ...addBoxLook(theme), width: CHIP_SIZE, height: CHIP_SIZE }}
            onFilesSelected={(picked) => list.offer([...value, ...picked.filter(notIn(value))], picked)}
          />
        </li>
      )}
      {value.map((file, index) => (
        <PickedFileChip key={keyOf(file)} item={file} index={index} disabled={disabled} onRemove={list.removeAt} />
      ))}
    </Attachments>
  );
}
