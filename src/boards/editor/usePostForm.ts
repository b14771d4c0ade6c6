import { useEffect, useState } from "react";
import { format } from "@/foundation/format";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { keepMedia, measurePickedFiles, type PickedFile, releasePickedFiles } from "@/media";
import { appendMedia } from "./contentBlocks";
import { MOST_FILES, type PostForm } from "./postForm";

/** Filled only once, because the stored post changes with every like. Picked files are released at the end. */
export function usePostForm(fill: () => PostForm) {
  const [form, setForm] = useState(fill);
  const [picked] = useState<PickedFile[]>([]);
  useEffect(() => () => releasePickedFiles(picked), [picked]);

  const change = (fields: Partial<PostForm>) => setForm((former) => ({ ...former, ...fields }));

  async function addMedia(files: PickedFile[]): Promise<void> {
    const media = keepMedia(files);
    picked.push(...media);
    change({ blocks: appendMedia(form.blocks, media) });

    const measured = await measurePickedFiles(media);
    setForm((former) => ({
      ...former,
      blocks: former.blocks.map((block) => ({
        ...block,
        media: measured.find(({ id }) => id === block.media?.id) ?? block.media,
      })),
    }));
  }

  function addDocuments(files: PickedFile[]): void {
    picked.push(...files);
    const attachment_files = [...form.attachment_files, ...files];
    if (attachment_files.length <= MOST_FILES) change({ attachment_files });
    else showErrorToast(format(translator.t("error_image_choose_max_count"), MOST_FILES));
  }

  return { form, change, addMedia, addDocuments };
}
