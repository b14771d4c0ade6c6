/*
 * Sends one form with new, already stored and unreadable files through handleUpdateMediaFile, then
 * compares the request, the uploaded bytes, the toast and the upload progress.
 */
import { mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, test } from "vitest";
import type { MessageFile } from "@/database/records/MessageContent";
import { useToast } from "@/kit/feedback/toasts";
import { chatFileUploader } from "./chatFileUploader";
import { handleUpdateMediaFile } from "./handleUpdateMediaFile";
import { createPickedFile, releasePickedFiles } from "./PickedFile";
import { toPickerFiles } from "./toPickerFiles";

const client = setUpClientSession();
beforeEach(() => client.signIn(mina.id));

const pick = (name: string) => createPickedFile(new File([`bytes of ${name}`], name));

/**
 * Released before it is uploaded, so the test can count on its upload failing.
 */
function pickAndLose(name: string): MessageFile {
  const file = pick(name);
  releasePickedFiles([file]);
  return file;
}

test("a form goes on with the files that went up, in their places, and names the others", async () => {
  const stored = { id: "stored", url: "stored.png", origin_name: "stored.png" };
  // The round trip through JSON leaves plain data without the File, so the upload has to find the
  // bytes by other means than this object.
  const fromRow: MessageFile = JSON.parse(JSON.stringify(pick("a.png")));
  const request: { images: MessageFile[]; avatar?: string } = { images: [{ id: "removed", url: "r.png" }, stored] };
  const inForm = toPickerFiles([stored, { id: "foreign", url: "foreign.png" }]);
  const media = [{ ...fromRow, ratio: 2 }, ...inForm, pickAndLose("b.png")];
  await handleUpdateMediaFile({ media, request, hasUpdateAvatar: true });

  // Four media go in and two remain, in the order of the form. The entry "removed" is gone because
  // media lacks it, and "foreign", which the request did not hold before, is left out.
  expect(request.images).toEqual([client.steer.uploads()[0], stored]);
  expect(String(await client.steer.readUpload(request.avatar ?? ""))).toBe("bytes of a.png");
  expect(client.steer.uploads()).toHaveLength(1);
  expect(useToast.getState()?.text).toBe("Could not upload: b.png");
  expect(chatFileUploader.getUploadProgress(fromRow.id ?? "")).toBeUndefined();
});
