/*
 * Runs album upload jobs against a steered chat service, whose answers are delayed, held, dropped
 * or made to fail, and compares what the service ends up with to the app's store, database and
 * toasts. Rules set for one path are used up in the order in which they were set, so a test
 * scripts the fate of each request before it submits. Submitting resolves before the run ends,
 * which is why the tests wait through runsEnded or eventually before they look. The helpers at the
 * top state the three outcomes of a job: added exactly once, resumable, or gone without a trace.
 */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { keptFiles } from "@/database/keptFiles";
import type { AlbumUpload } from "@/database/records/AlbumUpload";
import type { Message } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { MessageState } from "@/database/records/MessageState";
import { getAlbumUploads } from "@/database/repositories/albumUploads";
import { hideToast, useToast } from "@/kit/feedback/toasts";
import { createPickedFile, getFileContent, media, releasePickedFiles } from "@/media";
import { messaging } from "@/messaging/feature";
import { recallMessage } from "@/messaging/sending/recallMessage";
import { getChatStore } from "@/messaging/store/chatStore";
import { removeGroups } from "@/messaging/sync/ChatChanges";
import { ChatService } from "@/services/api/ChatService";
import { clearSession } from "@/services/session/clearSession";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { shortenTimeouts } from "@/services/timeouts";
import { generateAlbumUpload } from "./AlbumUpload";
import { listJobs, pauseUpload } from "./albumJobs";
import { albumUploadProgress } from "./albumUploadProgress";
import { cancelAllUploads } from "./cancelUpload";
import { createAlbum, deleteAlbum } from "./changeAlbums";
import { fetchAlbumDetail, fetchAlbums } from "./fetchAlbums";
import * as runner from "./sendUploadAlbums";
import { submitUploadAlbums } from "./submitUploadAlbums";

const chat = setUpMessaging();
const CHECK = "album/check-duplicate-photos";
const UPLOAD = "upload";
const ADD = "album/add-images";
const NAMES = ["a.png", "b ü.png", "c.png"];

let albumId: string;
let runsEnded: () => Promise<unknown>;

beforeEach(async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const runs = vi.spyOn(runner, "sendUploadAlbums");
  // The results are read at the time of the call, so this waits for the runs started up to then,
  // not for one that starts while it waits.
  runsEnded = () => Promise.all(runs.mock.results.map(({ value }) => value));
  hideToast();
  // A failed job stays as it is, unless a test is about its next run.
  shortenTimeouts({ fetchRetry: 600_000 });
  // The album has to exist at the service before the fetch, which is what brings it into the
  // store.
  albumId = chat.steer.addAlbum({ groupId: chat.id, ownerId: mina.id, name: "Trip" });
  await fetchAlbums(chat.id);
});

/**
 * Each file's content is its own name, so a test can read an upload back and tell which picture it
 * was.
 */
const pick = () => NAMES.map((name) => createPickedFile(new File([name], name, { type: "image/png" })));

const sentPicture = (variant: number) => chat.steer.addPicture(variant) as MessageFile;

async function submit(files: readonly MessageFile[] = pick(), scheduleAt?: Date): Promise<AlbumUpload> {
  const job = generateAlbumUpload(chat.id, albumId, "Trip", files);
  expect(await submitUploadAlbums(job, scheduleAt)).toBe(true);
  return job;
}

const storedStates = async () => (await getAlbumUploads()).map(({ state }) => state);
const albumMessages = () => chat.steer.messages(chat.id).filter(({ type }) => type === "ALBUM");

async function expectNothingLeft({ files }: AlbumUpload): Promise<void> {
  await runsEnded();
  // The job must be gone from the table and from the store, and the contents of its picked files
  // must be released as well.
  expect([await getAlbumUploads(), listJobs(), files.flatMap((file) => getFileContent(file) ?? [])]).toEqual([
    [],
    [],
    [],
  ]);
  // Polled, because the copies are deleted without anyone awaiting it when the job's row goes.
  await eventually(keptFiles.ids).toEqual([]);
}

async function expectAddedOnce(job: AlbumUpload): Promise<void> {
  await eventually(chat.lines).toEqual(["2 ALBUM"]);
  await expectNothingLeft(job);
  // A repeated addition would show here as more than the three names, and a repeated message as a
  // count of 2.
  expect([chat.steer.albumPictures(albumId), albumMessages().length]).toEqual([NAMES, 1]);
  expect(getChatStore().getAlbum(chat.id, albumId)).toMatchObject({ total_images: 3, images: { length: 3 } });
}

async function expectResumable(): Promise<void> {
  await runsEnded();
  // The row says failed while the placeholder still stands in the chat as sending. Resuming needs
  // both.
  expect([await storedStates(), await chat.lines()]).toEqual([[MessageState.STATE_FAILED], ["SENDING ALBUM"]]);
}

/** Simulates a new page, which has the two databases but nothing in memory. */
async function restart({ files }: AlbumUpload): Promise<void> {
  // The originals are released below, so each file without a url must have its copy first.
  // Otherwise the new page would have nothing to upload.
  await eventually(async () => (await keptFiles.ids()).length).toBe(
    listJobs()[0]?.files.filter(({ url }) => !url).length,
  );
  // Aborts the runs without touching their rows, as a closed page would. Pausing would write a
  // failed state to the table.
  cancelAllUploads();
  releasePickedFiles(files);
  getChatStore().reset();
  messaging.start?.();
  // The job has to be back in the store before the registration is reported, and its placeholder
  // must still be in the chat.
  await eventually(listJobs).toHaveLength(1);
  expect(await chat.lines()).toEqual(["SENDING ALBUM"]);
  await messaging.afterRegister?.({ isFirst: true });
}

it("uploads one file after the other, and the placeholder becomes the chat's message", async () => {
  const counts: number[] = [];
  // Listens before the job is submitted, or the first event, with progress 0, could be missed.
  const stop = albumUploadProgress.on("UPLOAD_STATUS_PROGRESS", ({ progress }) => counts.push(progress));
  const job = await submit();
  const [, placeholder] = await chat.rows();
  await expectAddedOnce(job);
  stop();

  expect(counts).toEqual([0, 1, 2, 3]);
  // The message goes out under the placeholder's id, so it replaces the placeholder and does not
  // appear beside it.
  expect(chat.requests("message/send")).toMatchObject([{ id: placeholder?.id }]);
  const avatar = chat.steer.uploads()[0]?.url;
  expect(albumMessages()[0]?.content.data).toMatchObject({ id: albumId, name: "Trip", avatar, total_images: 3 });
});

// Three moments of a run: before any picture is up, with one picture up, and with all of them up
// and the addition already made.
describe.each([
  ["the duplicate check", CHECK],
  ["the second upload", UPLOAD],
  ["the answer of the addition", ADD],
])("during %s", (_, path) => {
  // A delay of 0 is a rule that uses up one request. The rule set after it therefore meets the
  // second upload.
  const letFirstUploadPass = () => path === UPLOAD && chat.steer.delay(UPLOAD, 0);

  async function submitAndHold() {
    letFirstUploadPass();
    // Without beforeActing, the service has already acted when the request is held, and only its
    // answer is kept back.
    const { arrived, release } = chat.steer.hold(path);
    const job = await submit();
    await arrived;
    return { job, release };
  }

  it("a pause holds the job, and resuming finishes it", async () => {
    const { job, release } = await submitAndHold();
    await pauseUpload(job);
    // Comes after the pause, so the late answer reaches a run that has been aborted and must not
    // go on from there.
    release();
    await expectResumable();
    // The addition was already requested when it is the held step. In the other two cases the
    // paused run must not get that far.
    expect(chat.requests(ADD)).toHaveLength(path === ADD ? 1 : 0);
    await submitUploadAlbums(job);
    await expectAddedOnce(job);
  });

  // The resumed run starts while the first one still waits for its answer, so two runs of one job
  // overlap here.
  it("resuming before the first run has ended adds nothing twice", async () => {
    const { job, release } = await submitAndHold();
    await pauseUpload(job);
    await submitUploadAlbums(job);
    release();
    await expectAddedOnce(job);
  });

  it("a lost answer leaves a job that can be resumed", async () => {
    letFirstUploadPass();
    // The service has done its work and only the answer is lost. Blindly repeating the addition
    // would put the pictures into the album twice.
    chat.steer.drop(path, { afterActing: true });
    const job = await submit();
    await expectResumable();
    const uploadsBefore = chat.requests(UPLOAD).length;
    await submitUploadAlbums(job);
    await expectAddedOnce(job);
    // After a lost check all 3 pictures are still to go up. A lost upload answer costs 1, because
    // the run went on to the third picture. After a lost addition none is left to upload.
    expect(chat.requests(UPLOAD).length - uploadsBefore).toBe({ [CHECK]: 3, [UPLOAD]: 1, [ADD]: 0 }[path]);
  });

  it("a restart takes the job up with the kept contents", async () => {
    const { job, release } = await submitAndHold();
    await restart(job);
    release();
    await expectAddedOnce(job);
    // The restart has released the originals, so a picture that goes up after it can only come
    // from its kept copy.
    expect(String(await chat.steer.readUpload(chat.steer.uploads().at(-1)?.url ?? ""))).toBe("c.png");
  });

  // Each of these ends the job from a different side while a request is under way, and the answer
  // arrives only afterwards.
  it.each<[string, () => Promise<unknown>]>([
    ["a recall", async () => recallMessage((await chat.rows()).at(-1) as Message)],
    ["deleting the album", () => deleteAlbum(chat.id, albumId)],
    ["the end of the group", () => removeGroups([chat.id])],
    ["a sign-out", () => clearSession().then(media.clear)],
  ])("%s leaves nothing of the job", async (_, end) => {
    const { job, release } = await submitAndHold();
    await end();
    release();
    await expectNothingLeft(job);
    // A held addition has been made and counts as one request, but no album message may follow it.
    expect([await chat.lines(), albumMessages(), chat.requests(ADD).length]).toEqual([[], [], path === ADD ? 1 : 0]);
  });
});

// The same job is submitted again while its addition is still on the way to the service.
it("waits for an addition that the service has yet to act on, and repeats one that never came", async () => {
  const { arrived, release } = chat.steer.hold(ADD, { beforeActing: true });
  const job = await submit();
  await arrived;
  const look = vi.spyOn(ChatService, "getImagesFromAlbum");
  await submitUploadAlbums(job);
  // A round trip to the database, which gives the second run time to look too early if it were
  // going to.
  await getAlbumUploads();
  // A look at this point would find the pictures missing, and the run would add them again.
  expect(look).not.toHaveBeenCalled();
  release();
  await expectAddedOnce(job);

  // Dropped before the service acts, so this time the pictures really are missing and the addition
  // has to be repeated.
  chat.steer.drop(ADD);
  const next = await submit([sentPicture(0)]);
  await runsEnded();
  await submitUploadAlbums(next);
  await runsEnded();
  // Sorting puts the capital H before the small letters. One entry for each picture shows that
  // neither addition was doubled.
  expect(chat.steer.albumPictures(albumId)?.sort()).toEqual(["Hills 1.png", ...NAMES]);
});

it("runs when the contents cannot be kept, and names the album when it is not stored", async () => {
  vi.spyOn(keptFiles, "put").mockRejectedValue(new Error("The disk is full"));
  // Removes the album from the store only. The service still has it, and the message can take the
  // name from the job.
  getChatStore().deleteAlbum(chat.id, albumId);
  await expectAddedOnce(await submit());
  expect(albumMessages()[0]?.content.data).toMatchObject({ id: albumId, group_id: chat.id, name: "Trip" });
});

it("adds a message's files without an upload, and refuses them the second time", async () => {
  const files = [sentPicture(0), sentPicture(1)];
  // These files already have a url, so nothing is uploaded. The time lies a second in the past,
  // and the message goes out without a schedule.
  await submit(files, new Date(Date.now() - 1000));
  await eventually(chat.lines).toEqual(["2 ALBUM"]);
  expect(chat.requests("message/send")[0]).not.toHaveProperty("schedule_at");

  await expectNothingLeft(await submit(files));
  // The second job adds nothing: still one message, no upload, and only the first job's addition.
  expect([await chat.lines(), chat.requests(UPLOAD), chat.requests(ADD).length]).toEqual([["2 ALBUM"], [], 1]);
  expect(useToast.getState()?.text).toBe("The album has these pictures already.");
});

it("names the pictures that can never go up, and adds the others", async () => {
  chat.steer.fail(UPLOAD, { code: 400, message: "Too large." });
  const files = pick();
  // Releases the content of b ü.png before the job starts. With a.png refused by the service, only
  // c.png can go up.
  releasePickedFiles(files.slice(1, 2));
  const job = await submit(files);
  await eventually(chat.lines).toEqual(["2 ALBUM"]);
  await expectNothingLeft(job);
  expect(useToast.getState()?.text).toMatch(/a\.png \(Too large\.\), b ü\.png \(.*closed/);
  expect([chat.steer.albumPictures(albumId), albumMessages()[0]?.content.data]).toMatchObject([
    ["c.png"],
    { total_images: 1 },
  ]);

  // One refusal for each of the three pictures is enough, since a refusal is not tried again. With
  // no picture left, no message is sent.
  chat.steer.fail(UPLOAD, { code: 400, message: "Too large." }, { times: 3 });
  await expectNothingLeft(await submit());
  expect(await chat.lines()).toEqual(["2 ALBUM"]);
});

describe("by itself, a job goes on", () => {
  // Replaces the long wait set above, so a test can go through dozens of retries.
  beforeEach(() => shortenTimeouts({ fetchRetry: 2 }));

  // The last column counts upload requests. Three failed uploads and three good ones make 6, while
  // failures of the check or the addition repeat no upload and leave 3. None of them may show a
  // toast.
  it.each([
    ["a service that takes no more for now", CHECK, { code: 429 }, 3],
    ["a service that takes no more uploads for now", UPLOAD, { status: 429 }, 6],
    ["a broken upload", UPLOAD, { status: 502 }, 6],
    ["a lost addition", ADD, { status: 503 }, 3],
  ] as const)("after %s", async (_, path, failure, uploads) => {
    chat.steer.fail(path, failure, { times: 3 });
    await expectAddedOnce(await submit());
    expect([chat.requests(UPLOAD).length, useToast.getState()]).toEqual([uploads, null]);
  });

  // One picture goes up, 61 tries fail, one succeeds and one more fails. Neither the long outage
  // nor the single failure after it may cost a picture.
  it("with all pictures after an outage of some minutes that ends by and by", async () => {
    chat.steer.delay(UPLOAD, 0);
    chat.steer.fail(UPLOAD, { status: 502 }, { times: 61 });
    chat.steer.delay(UPLOAD, 0);
    chat.steer.fail(UPLOAD, { status: 502 });
    await expectAddedOnce(await submit());
  });

  // After a.png has failed and b ü.png has gone up, 30 failures meet the three that wait. That is
  // more than six for each, the number at which a single failing picture is given up below, but
  // here no other picture goes up in between.
  it("with all pictures after an outage that has begun with the failure of a single one", async () => {
    chat.steer.fail(UPLOAD, { status: 502 });
    chat.steer.delay(UPLOAD, 0);
    chat.steer.fail(UPLOAD, { status: 502 }, { times: 30 });
    await submit([...pick(), createPickedFile(new File(["d"], "d.png", { type: "image/png" }))]);
    await eventually(chat.lines).toEqual(["2 ALBUM"]);
    expect(chat.steer.albumPictures(albumId)).toEqual([...NAMES, "d.png"]);
  });

  it("with all pictures when the line is away for long before the last one", async () => {
    chat.steer.delay(UPLOAD, 0, { times: 2 });
    const last = chat.steer.hold(UPLOAD, { beforeActing: true });
    const job = await submit();
    await last.arrived;
    const reconnect = chat.cutSocket();
    // The app must have noticed the loss of the line before the uploads break, so that the
    // failures are put down to the line and not to the picture.
    await eventually(getSocketState).not.toBe(SocketState.REGISTERED);
    chat.steer.drop(UPLOAD, { times: 10 });
    last.drop();
    // Two uploads that passed, the held one and ten dropped ones. The last picture has then broken
    // eleven times and must still not be given up.
    await eventually(() => chat.requests(UPLOAD).length).toBe(2 + 1 + 10);
    await reconnect();
    await expectAddedOnce(job);
  });

  it.each([
    ["the service fails", "first", 0],
    ["the connection breaks", "second", 1],
    ["the connection breaks", "last", 2],
  ])("without the picture at which %s each time: the %s one", async (fault, _, index) => {
    const spoil = (times: number) =>
      fault === "the service fails"
        ? chat.steer.fail(UPLOAD, { status: 500 }, { times })
        : chat.steer.drop(UPLOAD, { times });
    // For index 1, the first upload passes, the second fails once, the third passes, and then each
    // further try of the second fails.
    chat.steer.delay(UPLOAD, 0, { times: index });
    spoil(1);
    chat.steer.delay(UPLOAD, 0, { times: 2 - index });
    spoil(Infinity);
    await submit();
    await eventually(chat.lines).toEqual(["2 ALBUM"]);
    // toSpliced returns a copy, so the shared NAMES stay whole for the other tests.
    expect(chat.steer.albumPictures(albumId)).toEqual(NAMES.toSpliced(index, 1));
    expect(useToast.getState()?.text).toContain(`: ${NAMES[index]} (`);
    // Two uploads that succeed, and six tries of the one that does not.
    expect(chat.requests(UPLOAD)).toHaveLength(2 + 6);
  });

  // After a.png, 120 uploads break, one is refused with 413 and one more breaks. Only the refused
  // b ü.png is left out, and the breaks are not held against the other two.
  it("with the last two pictures when the connection has broken for long before a third one is refused", async () => {
    chat.steer.delay(UPLOAD, 0);
    chat.steer.drop(UPLOAD, { times: 3 * 40 });
    chat.steer.fail(UPLOAD, { status: 413 });
    chat.steer.drop(UPLOAD);
    await submit([...pick(), createPickedFile(new File(["d"], "d.png", { type: "image/png" }))]);
    await eventually(chat.lines).toEqual(["2 ALBUM"]);
    expect(chat.steer.albumPictures(albumId)).toEqual(["a.png", "c.png", "d.png"]);
  });

  it("without the last two pictures when the connection has broken at each forty times", async () => {
    chat.steer.delay(UPLOAD, 0);
    chat.steer.drop(UPLOAD, { times: Infinity });
    await submit();
    await eventually(chat.lines).toEqual(["2 ALBUM"]);
    expect(chat.steer.albumPictures(albumId)).toEqual(NAMES.slice(0, 1));
    // One success, then forty tries for each of the two that are left. Neither is given up after
    // six, because both keep failing.
    expect(chat.requests(UPLOAD)).toHaveLength(1 + 40 + 40);
  });

  it("until the service has failed at a single picture for half an hour", async () => {
    chat.steer.fail(UPLOAD, { status: 500 }, { times: Infinity });
    await submit(pick().slice(0, 1));
    await eventually(chat.lines).toEqual([]);
    // No other picture goes up to show that the service works, so the limit is forty tries and not
    // six. The job then ends without a message, and the toast names the picture.
    expect([chat.requests(UPLOAD).length, useToast.getState()?.text]).toEqual([
      40,
      expect.stringMatching(/: a\.png \(/),
    ]);
  });
});

it("leaves out a picture also when the others went up before a restart", async () => {
  chat.steer.drop(UPLOAD);
  chat.steer.delay(UPLOAD, 0, { times: 2 });
  chat.steer.drop(UPLOAD, { times: Infinity });
  const job = await submit();
  await expectResumable();
  // Shortened only now, because with short waits the job would have gone on by itself before it
  // was seen as resumable.
  shortenTimeouts({ fetchRetry: 2 });
  await restart(job);
  await eventually(chat.lines).toEqual(["2 ALBUM"]);
  // No upload succeeds after the restart, so the two earlier ones must still count when a.png is
  // given up.
  expect(chat.steer.albumPictures(albumId)).toEqual(NAMES.slice(1));
});

/** Does to the picked files what pulling out their card does, or editing them. */
function loseOriginals(files: readonly MessageFile[]): void {
  // The error with which a browser rejects reading a file that has changed on disk.
  const fail = () => Promise.reject(new DOMException("The file has changed", "NotReadableError"));
  for (const file of files) {
    const slice = () => ({ arrayBuffer: fail });
    // Changes the File object in place, so whoever already holds it fails too, whether it reads by
    // slices or as a stream.
    Object.assign(getFileContent(file) ?? {}, { slice, stream: () => new ReadableStream({ pull: fail }) });
  }
}

describe("originals that are lost while they wait", () => {
  it("go up from their copies", async () => {
    const { arrived, release } = chat.steer.hold(UPLOAD);
    const job = await submit();
    await arrived;
    // The originals may be spoiled only when all three copies exist, or the test would depend on
    // how fast the copying is.
    await eventually(keptFiles.ids).toHaveLength(3);
    loseOriginals(job.files);
    release();
    await expectAddedOnce(job);
  });

  it("are named when they could not be copied either", async () => {
    vi.spyOn(keptFiles, "put").mockRejectedValue(new Error("The disk is full"));
    const files = pick();
    // Only a.png stays readable. Without copies the other two are lost for good, and one toast
    // names both with their common reason.
    loseOriginals(files.slice(1));
    const job = await submit(files);
    await eventually(chat.lines).toEqual(["2 ALBUM"]);
    await expectNothingLeft(job);
    expect(chat.steer.albumPictures(albumId)).toEqual(["a.png"]);
    expect(useToast.getState()?.text).toMatch(/: b ü\.png, c\.png \(.*changed/);
  });
});

it("names a few of many refused pictures, and does so once", async () => {
  chat.steer.fail(UPLOAD, { code: 400, message: "The storage is full." }, { times: 20 });
  const texts: unknown[] = [];
  const stop = useToast.subscribe((toast) => texts.push(toast?.text));
  const files = Array.from({ length: 21 }, (_, index) => createPickedFile(new File(["a"], `${index}.png`)));
  await expectNothingLeft(await submit(files));
  stop();
  // Of the 20 refused pictures three are named and 17 counted. The list has one entry, so there
  // was a single toast for the whole job.
  expect(texts).toEqual(["Not added to the album: 0.png, 1.png, 2.png +17 (The storage is full.)"]);
  expect(chat.steer.albumPictures(albumId)).toEqual(["20.png"]);
});

it("ends with the reason when its album was deleted elsewhere", async () => {
  chat.steer.drop(CHECK);
  const job = await submit();
  await expectResumable();
  // Deleted from another device while the job rests. Resuming must end the job with the service's
  // reason and not leave it to fail again.
  chat.elsewhere.post("/chat/v1/album/delete", { album_id: albumId });
  await submitUploadAlbums(job);
  await expectNothingLeft(job);
  expect(useToast.getState()?.text).toBe("This album does not exist.");
});

it("drops a job without files, and one whose album is gone when its files are up", async () => {
  await expectNothingLeft(await submit([]));
  // The uploads succeed and only the addition is refused, so the job has to go although all its
  // files are up.
  chat.steer.fail(ADD, { code: 404, message: "No such album." });
  await expectNothingLeft(await submit());
  expect([await chat.lines(), useToast.getState()?.text]).toEqual([[], "No such album."]);
});

describe("fetching", () => {
  const names = () => Object.values(getChatStore().albums.byGroupId[chat.id]?.byId ?? {}).map(({ name }) => name);

  it("takes away an album that was deleted elsewhere with its jobs, and spares what is newer than the request", async () => {
    // Two drops, one for the job of the old album and one for the later job. Both stay in the
    // store as failed.
    chat.steer.drop(CHECK, { times: 2 });
    await submit();
    chat.elsewhere.post("/chat/v1/album/delete", { album_id: albumId });
    chat.steer.addAlbum({ groupId: chat.id, ownerId: daniel.id, name: "His" });
    // The answer is made up now and delivered later, so it lacks the album that is created below.
    const { arrived, release } = chat.steer.hold("album/get-all-album");
    const fetched = fetchAlbums(chat.id);
    await arrived;

    await createAlbum(chat.id, "New", expect.unreachable, {}, (id) => {
      // From here on submit uses the new album.
      albumId = id;
    });
    const newer = await submit();
    release();
    await fetched;
    // "Trip" and its job are gone, while "New" and its job stay although the answer does not list
    // them.
    expect([names(), listJobs().map(({ id }) => id)]).toEqual([["His", "New"], [newer.id]]);
    expect(await chat.lines()).toEqual(["SENDING ALBUM"]);
  });

  it("does not take an album of another group for one of this group", async () => {
    const otherId = chat.steer.addChat({ memberIds: [mina.id, daniel.id] });
    const foreignId = chat.steer.addAlbum({ groupId: otherId, ownerId: mina.id, name: "Private", pictures: 2 });
    const preview = vi.fn();
    expect(await fetchAlbumDetail(chat.id, foreignId, preview)).toBe("");
    // The pictures are handed to the preview, but the foreign album must not enter this group's
    // list.
    expect(preview.mock.lastCall?.[0]).toHaveLength(2);
    expect(names()).toEqual(["Trip"]);
  });

  it("does not let an old answer hide the pictures that have just been added", async () => {
    const { arrived, release } = chat.steer.hold("album/get-images");
    const fetched = fetchAlbumDetail(chat.id, albumId);
    await arrived;
    const job = await submit();
    // The run has to be over before the release, so that the outdated answer without pictures is
    // the last to arrive.
    await runsEnded();
    release();
    await fetched;
    await expectAddedOnce(job);
  });
});
