import { uploadOnce } from "@/boards/posts/uploadPostFiles";
import type { PickedFile } from "@/media";
import { underOverlay } from "@/services/requests/underOverlay";

/** Runs `save` with the picture's address, if one was picked. A failed upload stops the save. */
export async function saveWithPicture(
  picture: PickedFile | undefined,
  save: (url: string | undefined) => Promise<unknown>,
  onFailure: (message: string) => void,
): Promise<boolean> {
  let url: string | undefined;
  const upload = async () => {
    url = picture && (await uploadOnce(picture)).url;
  };
  if (picture && !(await underOverlay("uploadPicture", upload, onFailure))) return false;
  return Boolean(await save(url));
}
