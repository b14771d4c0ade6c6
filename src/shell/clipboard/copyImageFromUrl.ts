import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { buffer } from "node:stream/consumers";
import { app } from "electron";
import type { CopiedImageResult } from "@/bridge/records";
import { toSafeFileName } from "@/shell/files/fileNames";
import { requestFile } from "@/shell/files/requestFile";
import { getLocalServiceUrl } from "@/shell/getLocalServiceUrl";
import { writeClipboardFile } from "./clipboardFiles";

/** Puts a picture on the clipboard as a file, so that other applications can paste it. */
export async function copyImageFromUrl(address: string, system: NodeJS.Platform): Promise<CopiedImageResult> {
  // In a development run the local service is the media host.
  const mediaHost = getLocalServiceUrl();
  const answer = await requestFile(address, {
    isRedirect: (status) => status >= 300 && status < 400,
    plainOrigin: mediaHost && new URL(mediaHost).origin,
    options: { headers: { "User-Agent": "Mozilla/5.0", "Accept-Encoding": "identity" } },
  });
  const picture = await buffer(answer.body);
  const name = toSafeFileName(answer.name || `image_${Date.now()}.jpg`);
  const path = join(app.getPath("temp"), name);
  await writeFile(path, picture);
  await writeClipboardFile(path, system);
  return { success: true, path, name, size: picture.length };
}
