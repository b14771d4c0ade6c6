import type { MessageFile } from "@/database/records/MessageContent";
import { format } from "@/foundation/format";
import { isFailureShown, showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { nameFailedFiles } from "@/media";

const ACTION = "showLeftOut";

/** For a text that names several files. */
const LONG_TOAST_MILLISECONDS = 10_000;

let named: ReadonlyMap<MessageFile, string> = new Map();

/** Names the files that their albums will not get, with the reasons. Those that are still named stay in the toast. */
export function showLeftOut(leftOut: ReadonlyMap<MessageFile, string>): void {
  named = new Map([...(isFailureShown(ACTION) ? named : []), ...leftOut]);
  const text = format(translator.t("error_album_files_left_out"), nameFailedFiles(named));
  showErrorToast(text, LONG_TOAST_MILLISECONDS, ACTION);
}
