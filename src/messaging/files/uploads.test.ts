/*
 * Checks what becomes of picked files when some of them cannot be uploaded. A form keeps the files
 * that went up and names the rest, whereas an edit is given up as a whole. Files are made to fail
 * by releasing their content before the upload starts. Both tests run against the sample service,
 * with Mina signed in anew for each.
 */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, test } from "vitest";
import type { MessageFile } from "@/database/records/MessageContent";
import { useToast } from "@/kit/feedback/toasts";
import { editMessage } from "@/messaging/sending/editMessage";
import { chatFileUploader } from "./chatFileUploader";
import { handleUpdateMediaFile } from "./handleUpdateMediaFile";
import { createPickedFile, getFileContent, releasePickedFiles } from "./PickedFile";

const client = setUpClientSession();
beforeEach(() => client.signIn(mina.id));

const pick = (name: string) => createPickedFile(new File([`bytes of ${name}`], name));

/**
 * Returns a file whose description is intact but whose bytes are gone, so its upload has nothing
 * to read.
 */
function pickAndLose(name: string): MessageFile {
  const file = pick(name);
  releasePickedFiles([file]);
  return file;
}

test("a form goes on with the files that went up, in their places, and names the others", async () => {
  const stored = { id: "stored", url: "stored.png", origin_name: "stored.png" };
  // The JSON round trip leaves only plain fields, as in a database row; the bytes must still be
  // found for such a copy.
  const fromRow: MessageFile = JSON.parse(JSON.stringify(pick("a.png")));
  const request: { images?: MessageFile[]; avatar?: string } = {};
  await handleUpdateMediaFile({ media: [fromRow, stored, pickAndLose("b.png")], request, hasUpdateAvatar: true });

  // The lost third file drops out, and the uploaded one stays ahead of the one that already had a
  // url.
  expect(request.images?.map((file) => file.origin_name)).toEqual(["a.png", "stored.png"]);
  expect(String(await client.steer.readUpload(request.avatar ?? ""))).toBe("bytes of a.png");
  // The avatar reuses the first image's upload, and the stored file is not sent again, so three
  // files and an avatar cost one upload.
  expect(client.steer.uploads()).toHaveLength(1);
  expect(useToast.getState()?.text).toBe("Could not upload: b.png");
  expect(chatFileUploader.getUploadProgress(fromRow.id ?? "")).toBeUndefined();
});

test("an edit with a file that fails changes nothing, and can be made again", async () => {
  const groupId = client.steer.addChat({ memberIds: [mina.id, daniel.id], messages: 1 });
  const { id, message_id } = await client.steer.as(mina.id).send(groupId, "Plans");
  const kept = pick("a.pdf");
  const edit = (files: MessageFile[]) =>
    editMessage({ id, group_id: groupId, message_id, content: { message: "New", files } });

  expect(await edit([kept, pickAndLose("b.pdf")])).toBe(false);
  expect(useToast.getState()?.text).toBe("Could not upload: b.pdf");
  // Although `a.pdf` could go up, no update is sent while another file of the edit is missing.
  expect(client.steer.requests("message/update")).toEqual([]);

  // The same `kept` object is used again, so the failed try must not have released its content.
  expect(await edit([kept])).toBe(true);
  expect(client.steer.messages(groupId).at(-1)?.content.files).toMatchObject([{ url: expect.any(String) }]);
  // Once the edit is through, the content is let go.
  expect(getFileContent(kept)).toBeUndefined();
});
