import { mkdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { buffer } from "node:stream/consumers";
import { app } from "electron";
import type { CopiedImageResult } from "@/bridge/records";
import { toSafeFileName } from "@/shell/files/fileNames";
import { markAsDownload } from "@/shell/files/markAsDownload";
import { requestFile } from "@/shell/files/requestFile";
import { getLocalServiceUrl } from "@/shell/getLocalServiceUrl";
import { writeClipboardFile } from "./clipboardFiles";

/** Copies take turns, or one would empty the folder under the file that the other puts on the clipboard. */
let lastTurn: Promise<unknown> = Promise.resolve();

/** Not in the temporary folder: users may share that one, and another user could have made this folder first. */
const getFolder = () => join(app.getPath("userData"), "copied-picture");

const removeFolder = () =>
  rm(getFolder(), { recursive: true, force: true }).catch((error) =>
    console.error(`[shell] The picture that was copied before stays behind: ${error}`),
  );

export function forgetCopiedPicture(): void {
  lastTurn = lastTurn.then(removeFolder);
}

/** The clipboard only names the file, so it stays until the next copy or a sign-out, also past the end of this run. */
async function replaceCopiedFile(name: string, picture: Buffer, system: NodeJS.Platform): Promise<string> {
  const folder = getFolder();
  await removeFolder();
  await mkdir(folder, { recursive: true });
  const path = join(folder, name);
  await writeFile(path, picture);
  await markAsDownload(path, system);
  await writeClipboardFile(path, system);
  return path;
}

/** Puts a picture on the clipboard as a file, so that other applications can paste it. */
export async function copyImageFromUrl(address: string, system: NodeJS.Platform): Promise<CopiedImageResult> {
  // In a development run the local service is the media host.
  const mediaHost = getLocalServiceUrl();
  const answer = await requestFile(address, {
    mayBePlain: (origin) => mediaHost !== undefined && origin === new URL(mediaHost).origin,
    headers: { "User-Agent": "Mozilla/5.0" },
  });
  const picture = await buffer(answer.body);
  const name = toSafeFileName(answer.name || `image_${Date.now()}.jpg`);
  const turn = lastTurn.then(() => replaceCopiedFile(name, picture, system));
  lastTurn = turn.catch(() => undefined);
  return { success: true, path: await turn, name, size: picture.length };
}
