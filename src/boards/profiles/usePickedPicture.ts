import { useEffect, useRef, useState } from "react";
import { type PickedFile, releasePickedFiles, uploadMediaList } from "@/media";
import { underOverlay } from "@/services/requests/underOverlay";

/**
 * The picture of a form. It is uploaded only once, even if the form is sent again, and released when the form closes.
 */
export function usePickedPicture() {
  const [picture, pick] = useState<PickedFile>();
  const uploaded = useRef<{ picture: PickedFile; url: string | undefined }>(undefined);
  useEffect(() => picture && (() => releasePickedFiles([picture])), [picture]);

  async function upload(picked: PickedFile): Promise<void> {
    const { files, failure } = await uploadMediaList([picked]);
    if (failure) throw new Error(failure);
    uploaded.current = { picture: picked, url: files[0]?.url };
  }

  /** Runs `save` with the picture's address, if one was picked. A failed upload stops the save. */
  async function saveWith(
    save: (url: string | undefined) => Promise<unknown>,
    onFailure: (message: string) => void,
  ): Promise<boolean> {
    const isMissing = picture && uploaded.current?.picture !== picture;
    if (isMissing && !(await underOverlay("uploadPicture", () => upload(picture), onFailure))) return false;
    return Boolean(await save(uploaded.current?.url));
  }

  return { picture, pick, saveWith };
}
