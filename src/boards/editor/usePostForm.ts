/*
 * Holds the input of the post editor and changes it as pictures and documents are added or
 * removed. The form lives in useKeptInput, and the functions here pass their changes to it. Picked
 * files have to be released when they leave the form, so a removal changes the form first and then
 * releases the file, while release does this for a whole form.
 */
import { format } from "@/foundation/format";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { keepMedia, type ListedFile, measurePickedFiles, type PickedFile, releasePickedFiles } from "@/media";
import { type KeptInputOptions, useKeptInput } from "@/services/input/useKeptInput";
import { appendMedia, removeMedia } from "./contentBlocks";
import { MOST_FILES, type PostForm } from "./postForm";

const release = ({ blocks, attachment_files }: PostForm): void =>
  releasePickedFiles([...blocks.flatMap(({ media }) => media ?? []), ...attachment_files]);

/** The editor's input. The stored post changes with every like, so it is read only at the beginning. */
export function usePostForm(place: string, fill: () => PostForm, options: KeptInputOptions<PostForm>) {
  const kept = useKeptInput(place, fill, { ...options, release });
  const { input: form, change } = kept;

  async function addMedia(files: PickedFile[]): Promise<void> {
    const media = keepMedia(files);
    change({ blocks: appendMedia(form.blocks, media) });

    // The pictures are shown before they are measured. Text may be typed in the meantime, so the
    // second change builds on the current form, not on the one from the start of this call, and
    // finds each picture by its id.
    const measured = await measurePickedFiles(media);
    change((former) => ({
      ...former,
      blocks: former.blocks.map((block) => ({
        ...block,
        media: measured.find(({ id }) => id === block.media?.id) ?? block.media,
      })),
    }));
  }

  function removeMediaAt(index: number): void {
    // Read before the change, because removeMedia may take the whole block out of the list.
    const removed = form.blocks[index]?.media;
    change({ blocks: removeMedia(form.blocks, index) });
    releasePickedFiles(removed && [removed]);
  }

  function addDocuments(files: PickedFile[]): void {
    // The files are accepted or refused together. Refused ones never enter the form, so they must
    // be released here.
    const attachment_files = [...form.attachment_files, ...files];
    if (attachment_files.length <= MOST_FILES) {
      change({ attachment_files });
      return;
    }
    releasePickedFiles(files);
    showErrorToast(format(translator.t("error_image_choose_max_count"), MOST_FILES));
  }

  function removeDocument(removed: ListedFile, index: number): void {
    change({ attachment_files: form.attachment_files.toSpliced(index, 1) });
    releasePickedFiles([removed]);
  }

  return { ...kept, form, addMedia, removeMediaAt, addDocuments, removeDocument };
}
