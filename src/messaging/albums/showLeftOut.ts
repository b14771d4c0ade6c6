import type { MessageFile } from "@/database/records/MessageContent";
import { format } from "@/foundation/format";
import { showErrorToast, useToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { nameFailedFiles } from "@/media";

/** For a text that names several files. */
const LONG_TOAST_MILLISECONDS = 10_000;

let named: ReadonlyMap<MessageFile, string> = new Map();
let text = "";

/** Names the files that their albums will not get, with the reasons. Those that are still named stay in the toast. */
export function showLeftOut(leftOut: ReadonlyMap<MessageFile, string>): void {
  named = new Map([...(useToast.getState()?.text === text ? named : []), ...leftOut]);
  text = format(translator.t("error_album_files_left_out"), nameFailedFiles(named));
  showErrorToast(text, LONG_TOAST_MILLISECONDS);
}
