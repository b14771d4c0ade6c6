/*
 * Tests the service from outside, over real HTTP and sockets, with `steer` for what a client
 * cannot bring about itself, such as expired tokens, lost answers or cut connections. Each test
 * starts a service of its own, so no chat or fault carries over to the next. The chat and steering
 * tests work through `device`, which signs a person in and collects the events that reach the
 * socket, while the sign-in tests go through `logIn`.
 */
import { createHash, randomBytes } from "node:crypto";
import { isValidPhoneNumber } from "libphonenumber-js";
import { io } from "socket.io-client";
import { afterEach, beforeEach, describe, expect, it, onTestFinished } from "vitest";
import { personalChatId } from "./chat/Chat";
import { sampleChatIds } from "./sample/addSampleChats";
import { drawLandscape } from "./sample/drawLandscape";
import { type Account, daniel, mina, minh } from "./sample/samplePeople";
import { type LocalService, startService } from "./startService";

const { studio, minaAndDaniel } = sampleChatIds;
const sha256 = (source: string | Buffer) => createHash("sha256").update(source).digest("hex");

let service: LocalService;
let printed: string[];
beforeEach(async () => {
  // Emptied for each test, since the password recovery takes its code from the first printed line.
  printed = [];
  service = await startService({ print: (line) => printed.push(line) });
});
afterEach(() => service.close());

/**
 * `status` is the HTTP status and `code` comes from the JSON body; the two can differ. A
 * `FormData` body is passed on as it is, so that `fetch` adds the multipart header with its
 * boundary.
 */
async function post(path: string, body: object = {}, token = "") {
  const response = await fetch(service.url + path, {
    method: "POST",
    headers: { "x-access-token": token },
    body: body instanceof FormData ? body : JSON.stringify(body),
  });
  return { status: response.status, ...(await response.json()) };
}

async function logIn(account: string, password: string) {
  const attempt = { account, device_id: "laptop" };
  const { salt, verify_code } = (await post("/auth/v1/login", attempt)).data;
  // Each step hashes the hex text of the one before. The innermost hash, of password and salt, is
  // also what `password/setup` takes for a new password.
  const proof = sha256(sha256(sha256(password + salt)) + verify_code);
  return post("/auth/v1/login/validate", { ...attempt, password: proof });
}

function connect(token: string) {
  // `forceNew` keeps two devices in one test from sharing a connection, and the short delay makes
  // reconnecting quick.
  const socket = io(service.url, { transports: ["websocket"], forceNew: true, reconnectionDelay: 10 });
  onTestFinished(() => void socket.disconnect());
  const events: [string, unknown][] = [];
  socket.onAny((name, payload) => events.push([name, payload]));
  return {
    socket,
    /** The acknowledgement comes after all earlier pushes, so awaiting it also awaits those. */
    register: () => socket.emitWithAck("Register", { token }),
    events,
  };
}

/**
 * The socket is registered before the device is returned, so it hears everything that the test
 * does from then on.
 */
async function device({ id }: Account) {
  const { token } = service.steer.signIn(id);
  const { register, events, socket } = connect(token);
  await register();
  return {
    socket,
    token,
    chat: (operation: string, body?: object) => post(`/chat/v1/${operation}`, body, token),
    // Registers again only to wait for the pushes under way, then hands out the events and empties
    // the list, so the next call shows just what came since.
    heard: () => register().then(() => events.splice(0)),
  };
}

/**
 * The message text equals the id unless `more` brings another `content`.
 */
const text = (group_id: string, id: string, more = {}) => ({
  id,
  group_id,
  type: "TEXT",
  content: { message: id },
  ...more,
});

describe("signing in", () => {
  it("takes every printed account, and no wrong password", async () => {
    for (const { id, phone, password } of service.accounts) {
      expect(isValidPhoneNumber(phone), phone).toBe(true);
      expect(await logIn(phone, password)).toMatchObject({ code: 200, data: { uid: id } });
    }
    // A wrong password still gets HTTP 200; only the `code` in the body tells.
    expect(await logIn(mina.phone, "wrong")).toMatchObject({ status: 200, code: 400 });
  });

  it("renews an expired token, also after a lost answer, until the refresh token is spent or refused", async () => {
    const first = (await logIn(mina.phone, mina.password)).data;
    const renew = (token: string) => post("/auth/v1/token/refresh", {}, token);
    const isLost = async (token: string) => (await post("/social/v1/general", {}, token)).data.token_expired;
    service.steer.expireAccessTokens();
    expect((await post("/chat/v1/group/list", {}, first.token)).status).toBe(401);
    expect(await connect(first.token).register()).toMatchObject({ code: 401 });
    // An access token that has run out does not count as lost while it can still be renewed.
    expect(await isLost(first.token)).toBe(false);

    // With `afterActing` the service renews the token and only the answer is lost. The client
    // still holds the old refresh token, so that one has to work a second time.
    service.steer.drop("token/refresh", { afterActing: true });
    await expect(renew(first.refresh_token)).rejects.toThrow();
    const second = (await renew(first.refresh_token)).data;
    expect((await post("/chat/v1/group/list", {}, second.token)).code).toBe(200);
    expect((await renew(first.refresh_token)).status).toBe(401);

    // With the access tokens expired and the refresh tokens refused, no way to renew is left, and
    // `general` now reports the token as expired.
    service.steer.expireAccessTokens();
    service.steer.refuseRefreshTokens();
    expect((await renew(second.refresh_token)).status).toBe(401);
    expect(await isLost(second.token)).toBe(true);
  });

  it("shows nothing to a sign-in until it is approved", async () => {
    service.steer.requireApproval();
    const { token, has_pending_login_request } = (await logIn(mina.phone, mina.password)).data;
    const { register, events } = connect(token);
    expect(has_pending_login_request).toBe(true);
    // Registering already succeeds while the sign-in waits, since the approval itself arrives over
    // this socket.
    expect(await register()).toMatchObject({ code: 200, data: true });
    expect((await post("/chat/v1/group/list", {}, token)).code).toBe(403);

    // Sent while the device still waits. The single event expected below shows that the message is
    // neither pushed now nor delivered later.
    service.steer.as(daniel.id).send(studio, "not for a waiting device");
    service.steer.approveLogin(mina.id);
    await register();
    expect(events).toMatchObject([["LoginRequestAction", { to_devices: ["laptop"] }]]);
    expect((await post("/chat/v1/group/list", {}, token)).code).toBe(200);
  });

  it("recovers a password by the printed code", async () => {
    await post("/auth/v1/password/forgot", { target: mina.email, name: mina.name });
    const redeem = (token?: string) =>
      post("/auth/v1/forgot-password/validate", { account: mina.phone.slice(1), device_id: "laptop", token });
    expect((await redeem("000000")).code).toBe(400);
    // The code is the last six characters of the printed line. The answer also brings the salt for
    // hashing the new password.
    const { token, salt } = (await redeem(printed[0]?.slice(-6))).data;
    await post("/auth/v1/password/setup", { password: sha256(`new${salt}`) }, token);
    expect((await logIn(mina.phone, "new")).code).toBe(200);
  });
});

describe("messages", () => {
  it("opens a one-to-one chat with its first message and stores a repeated request once", async () => {
    const [sender, receiver, stranger] = [await device(mina), await device(minh), await device(daniel)];
    const group_id = personalChatId(mina.id, minh.id);
    const message = text(group_id, "local", { created_at: "2026-01-02T03:04:05.678Z" });
    // The two have no chat yet; the first message creates it.
    expect((await sender.chat("group/detail", { group_id })).code).toBe(404);

    // The message is stored but its answer is lost, so the client sends the same `id` again. It
    // must get the stored message back, still number 1, and both sides must hear of it just once.
    service.steer.drop("message/send", { afterActing: true });
    await expect(sender.chat("message/send", message)).rejects.toThrow();
    const stored = (await sender.chat("message/send", message)).data;
    expect(stored).toMatchObject({ message_id: 1, created_at: "2026-01-02T03:04:05.678Z" });
    expect(await sender.heard()).toEqual([["NewMessage", stored]]);
    expect(await receiver.heard()).toEqual([["NewMessage", stored]]);
    expect(await stranger.heard()).toEqual([]);
    expect((await receiver.chat("group/list")).data.groups).toMatchObject([{ current_message_id: 1, latest_seen: 0 }]);
  });

  it("lists exactly what changed since a cursor, however soon after it", async () => {
    const { chat } = await device(mina);
    const other = service.steer.as(daniel.id);
    const { message_id } = other.send(studio, "secret");
    // Both cursors are taken right before the changes, which may fall into the same millisecond
    // and must be listed all the same.
    const groupCursor = (await chat("group/list")).data.last_updated_at;
    const messageCursor = (await chat("message/list", { group_id: studio })).data.last_updated_at;
    other.recall(studio, message_id);
    other.post("/chat/v1/group/delete", { group_id: sampleChatIds.hike });

    const { messages } = (await chat("message/list", { group_id: studio, updated_at: messageCursor })).data;
    const groups = (await chat("group/list", { updated_at: groupCursor })).data;
    expect(messages).toMatchObject([{ message_id, is_recalled: true }]);
    expect(groups).toMatchObject({ groups: [{ id: studio }], delete_group_ids: [sampleChatIds.hike] });
    // The recalled text must be gone from the message and also from whatever the group list says
    // about the chat.
    expect(JSON.stringify([messages, groups])).not.toContain("secret");
    // Asking from the new cursor must not bring the same changes again.
    const later = await chat("group/list", { updated_at: groups.last_updated_at });
    expect(later.data).toMatchObject({ groups: [], delete_group_ids: [] });
  });

  it("keeps a scheduled message from the others until its time", async () => {
    const [sender, receiver] = [await device(mina), await device(daniel)];
    const group_id = minaAndDaniel;
    // The number that the message gets on delivery; until then it is listed as -1.
    const next = service.steer.messages(group_id).length + 1;
    const inMilliseconds = (wait: number) => ({ schedule_at: new Date(Date.now() + wait).toISOString() });
    // 2 ** 32 milliseconds are almost 50 days, more than a Node timer can hold (2 ** 31 - 1).
    // Given to one timer as it is, such a wait would shrink to 1 millisecond and deliver the
    // message at once.
    const waiting = await sender.chat("message/send", text(group_id, "surprise", inMilliseconds(2 ** 32)));
    expect(waiting.data.message_id).toBe(-1);
    expect(JSON.stringify(await receiver.chat("message/list", { group_id }))).not.toContain("surprise");
    expect(await receiver.heard()).toEqual([]);

    await sender.chat("message/update", { group_id, message_id: -1, ...inMilliseconds(30) });
    await expect.poll(() => service.steer.messages(group_id)).toHaveLength(next);
    // The last event but one tells the sender which number has replaced -1.
    expect((await sender.heard()).at(-2)).toMatchObject(["ForwardedMessage", { message_id: -1, new_message_id: next }]);
    expect(await receiver.heard()).toMatchObject([["NewMessage", { message_id: next, schedule_at: null }]]);
  });

  it.each([
    ["a stranger's reading", minh, "message/list", { group_id: studio }, 403],
    ["a stranger's writing", minh, "message/send", text(minaAndDaniel, "hello"), 403],
    ["editing another's message", daniel, "message/update", text(studio, "mine", { message_id: 2 }), 403],
    ["recalling another's message", daniel, "message/recall", { group_id: studio, message_id: 2 }, 403],
    ["a member's deleting the group", daniel, "group/delete", { group_id: studio }, 403],
    ["a file that is not uploaded", mina, "message/send", text(studio, "a", { content: { files: [{}] } }), 400],
  ])("refuses %s", async (_case, account, operation, body, code) => {
    // A refusal must also leave the messages of this chat as they were.
    const before = service.steer.messages(studio);
    expect((await (await device(account)).chat(operation, body)).code).toBe(code);
    expect(service.steer.messages(studio)).toEqual(before);
  });
});

describe("files", () => {
  const download = (path: string, headers = {}) => fetch(service.url + path, { headers });
  const bytesOf = async (response: Response) => Buffer.from(await response.arrayBuffer());

  it("serves uploads back whole, by range and as thumbnails", async () => {
    // With random bytes, a lost, repeated or misplaced piece changes the hash.
    const film = randomBytes(3_000_000);
    const form = new FormData();
    form.append("files", new File([film], "여행 1.MP4", { type: "video/mp4" }));
    form.append("files", new File([new Uint8Array(drawLandscape(1).png)], "tall.png", { type: "image/png" }));
    form.append("source", "2");
    const [video, photo] = (await post("/file/v1/upload", form, service.steer.signIn(mina.id).token)).data;
    expect(video).toMatchObject({ origin_name: "%EC%97%AC%ED%96%89%201.MP4", file_type: "video", size: film.length });
    expect(photo).toMatchObject({ file_type: "photo", ratio: 75 });

    expect(sha256(await bytesOf(await download(`/media/video/${video.url}`)))).toBe(sha256(film));
    // A range includes both ends, so 10-19 means ten bytes, the same as `subarray(10, 20)`, whose
    // end is exclusive.
    const part = await download(`/media/video/${video.url}`, { range: "bytes=10-19" });
    expect([part.status, await bytesOf(part)]).toEqual([206, film.subarray(10, 20)]);
    // Thumbnails and watermarked pictures are found under `photo` by a prefix, even the thumbnail
    // of a video, but the video itself is not.
    for (const [path, status] of [
      [`/media/photo/thumbnail_${video.id}.png`, 200],
      [`/media/photo/watermark_${photo.url}`, 200],
      [`/media/photo/${video.url}`, 404],
      ["/template/icon/flag/KR.svg", 200],
      ["/template/icon/flag/QQ.svg", 404],
    ] as const) {
      expect((await download(path)).status, path).toBe(status);
    }
  });
});

describe("steering", () => {
  it("holds an answer as it was given, and fails only as often as asked", async () => {
    const { chat, socket, token } = await device(mina);
    const held = service.steer.hold("message/send");
    const sending = chat("message/send", text(studio, "first"));
    // Without this wait the message might not be stored yet, and there would be nothing to edit.
    await held.arrived;
    const { message_id = 0 } = service.steer.messages(studio).at(-1) ?? {};
    service.steer.as(mina.id).edit(studio, message_id, "second");
    held.release();
    // The answer was made before the edit, so it arrives with the older text although the chat
    // already holds the newer one.
    expect((await sending).data.content).toEqual({ message: "first" });

    service.steer.fail("group/list", { status: 500 }, { times: 2 });
    service.steer.fail("Register", { code: 999 });
    const status = async () => (await chat("group/list")).status;
    // Two failures were asked for, so the third request succeeds.
    expect([await status(), await status(), await status()]).toEqual([500, 500, 200]);
    expect(await socket.emitWithAck("Register", { token })).toMatchObject({
      code: 999,
      data: { title: expect.any(String) },
    });
  });

  it("lets a cut socket come back by itself, but not a refused one", async () => {
    const { socket } = await device(mina);
    const next = (event: string) => new Promise((resolve) => socket.once(event, resolve));
    service.steer.cutSocket();
    await next("connect");
    // The library reconnects by itself, but the service does not know whose socket it is until
    // `Register` is sent again.
    expect(service.steer.isRegistered(mina.id)).toBe(false);

    // Set before the cut, because the client is back within milliseconds and could slip through
    // otherwise.
    service.steer.refuseNextHandshake();
    service.steer.cutSocket();
    await next("connect_error");
    // `active` is false once the library has stopped trying.
    expect(socket.active).toBe(false);
  });

  it("leaves a silenced socket open and unanswered", async () => {
    const { socket, token } = await device(mina);
    service.steer.silenceSocket(mina.id);
    // The timeout is the client's own. Nothing has told it that the line is dead, so it still
    // counts as connected until heartbeats fail to arrive.
    await expect(socket.timeout(200).emitWithAck("Register", { token })).rejects.toThrow("timed out");
    expect(socket.connected).toBe(true);
  });
});
