import type { MessageFile } from "@/database/records/MessageContent";
import { format } from "@/foundation/format";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { isPlainFile } from "@/media/viewer/MediaItem";
import { nameFiles } from "./nameFiles";
import { releasePickedFiles } from "./PickedFile";

/** Returns the pictures and videos among the files. Releases the others and tells the user which they are. */
export function keepMedia<Given extends MessageFile>(files: readonly Given[]): Given[] {
  const others = files.filter(isPlainFile);
  if (others.length > 0) {
    releasePickedFiles(others);
    showErrorToast(format(translator.t("error_only_media_files"), nameFiles(others)));
  }
  return files.filter((file) => !others.includes(file));
}
