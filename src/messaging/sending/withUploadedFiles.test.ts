/*
 * Runs `editMessage` with picked files through a failed attempt and a second one that works. The
 * request that changes the message may go out only when all uploads have succeeded, and a failure
 * must leave the remaining files usable.
 */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, test } from "vitest";
import type { MessageFile } from "@/database/records/MessageContent";
import { useToast } from "@/kit/feedback/toasts";
import { createPickedFile, getFileContent, releasePickedFiles } from "@/media";
import { editMessage } from "./editMessage";

const client = setUpClientSession();
beforeEach(() => client.signIn(mina.id));

const pick = (name: string) => createPickedFile(new File([`bytes of ${name}`], name));

test("an edit with a file that fails changes nothing, and can be made again", async () => {
  const groupId = client.steer.addChat({ memberIds: [mina.id, daniel.id], messages: 1 });
  const { id, message_id } = await client.steer.as(mina.id).send(groupId, "Plans");
  const kept = pick("a.pdf");
  const lost = pick("b.pdf");
  // Without its content this file cannot be uploaded, while the other one still can.
  releasePickedFiles([lost]);
  const edit = (files: MessageFile[]) =>
    editMessage({ id, group_id: groupId, message_id, content: { message: "New", files } });

  expect(await edit([kept, lost])).toBe(false);
  expect(useToast.getState()?.text).toBe("Could not upload: b.pdf");
  expect(client.steer.requests("message/update")).toEqual([]);

  expect(await edit([kept])).toBe(true);
  expect(client.steer.messages(groupId).at(-1)?.content.files).toMatchObject([{ url: expect.any(String) }]);
  // Success releases the picked content. The failed attempt must not do so, or the second would
  // have had nothing to upload.
  expect(getFileContent(kept)).toBeUndefined();
});
