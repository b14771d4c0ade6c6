/*
 * Tests whole and partial uploads in a client session, with a sample user signed in before each
 * test. Through `client.steer` a test expires tokens, slows uploads down or holds them, and reads
 * back what was stored. Together the cases fix what must hold for renewal, ranges, time-outs and
 * cancelling.
 */
import "fake-indexeddb/auto";
import { mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, it } from "vitest";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { translator } from "@/locales/translator";
import { clearSession } from "@/services/session/clearSession";
import { shortenTimeouts } from "@/services/timeouts";
import { FileService } from "./FileService";
import { UploadState, uploadChunkFile } from "./uploadChunkFile";

const client = setUpClientSession();
const note = new File(["Bring boots"], "note.txt", { type: "text/plain" });

beforeEach(() => client.signIn(mina.id));

it("sends the whole form again after a renewal", async () => {
  // The first attempt is sent with an expired token. Both files must still arrive complete when
  // the form is sent again.
  client.steer.expireAccessTokens();
  const stored = await FileService.uploadFiles([note, new File(["Tent"], "list.txt")], UploadSource.CHAT);
  const contents = await Promise.all(stored.map(({ url }) => client.steer.readUpload(url)));
  expect(contents.map(String)).toEqual(["Bring boots", "Tent"]);
});

// `end` is exclusive: in "Bring boots", 6 to 10 gives "boot", and without an end the part runs to
// the last character.
it.each([
  [{ start: 6, end: 10 }, "boot"],
  [{ start: 6 }, "boots"],
])("uploads the part %j of a file, and reports up to 100 percent", async (range, content) => {
  const uri = URL.createObjectURL(note);
  const reports: unknown[] = [];
  const chunk = { uri, name: note.name, type: note.type, ...range };
  const [stored] = await uploadChunkFile(chunk, (...report) => reports.push(report));
  expect(String(await client.steer.readUpload(stored?.url ?? ""))).toBe(content);
  // The percentage refers to the part, not the file: 4 of 11 bytes would otherwise stop at 36.
  expect(reports.at(-1)).toEqual([uri, UploadState.LOADING, 100]);
});

it("lets an upload outlast the time-out while it makes progress", async () => {
  const megabyte = 2 ** 20;
  shortenTimeouts({ request: 2500 });
  // At 16 MB a second, 56 MB take about 3.5 seconds, which is longer than the time-out of 2.5.
  client.steer.limitUploads(16 * megabyte);
  const steps: number[] = [];
  const started = Date.now();
  await FileService.uploadFiles([new File([new Uint8Array(56 * megabyte)], "film.mp4")], UploadSource.CHAT, {
    onUploadProgress: ({ loaded }) => steps.push(loaded),
  });
  expect(Date.now() - started).toBeGreaterThan(2500);
  expect(steps.at(-1)).toBeGreaterThanOrEqual(56 * megabyte);
});

it("gives up an upload that makes no progress", async () => {
  shortenTimeouts({ request: 100 });
  client.steer.hold("upload");
  await expect(FileService.uploadFiles([note], UploadSource.CHAT)).rejects.toThrow(
    translator.t("error_connect_to_server"),
  );
});

it.each([
  ["its caller", (controller: AbortController) => controller.abort()],
  ["a sign-out", clearSession],
])("ends an upload without a message when %s cancels it", async (_, cancel) => {
  const controller = new AbortController();
  const held = client.steer.hold("upload");
  // The rejection is turned into a value at once, so it has a handler while the test still waits
  // for other steps.
  const upload = FileService.uploadFiles([note], UploadSource.CHAT, { signal: controller.signal }).catch(
    (error) => error,
  );
  // Without this wait, the cancellation could come before the request has reached the service.
  await held.arrived;
  await cancel(controller);
  expect(await upload).toMatchObject({ message: "" });
});
