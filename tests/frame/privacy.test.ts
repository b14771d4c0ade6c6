/*
 * Plays one session full of marked text, failures and an unfinished upload, then signs out and
 * lets a second user in. The page's console is replaced before the sign-in, so the log covers the
 * whole session. Private words are then searched for in the stored data, and finally, together
 * with the credentials seen by the service, in the log.
 */
import { startService } from "@local/service/startService";
import { chatList, chatWindow, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { readAllStored } from "@tests/support/readAllStored";
import { signIn, signOut } from "@tests/support/signIn";
import { expect, onTestFinished, test } from "vitest";

test("a whole session logs nothing private, and leaves nothing for the next user", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { steer } = service;
  const [mina, daniel] = service.accounts;
  const groupId = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });
  const app = await launchApp({ service });
  onTestFinished(app.close);
  const { page } = app;

  const logged: string[] = [];
  await page.exposeFunction("record", (line: string) => logged.push(line));
  // Recorded in the page, because the browser's own report shortens logged values.
  await page.evaluate(() => {
    // JSON.stringify leaves out an error's message and cause, as they are not enumerable. Copying
    // them makes a secret inside an error visible, and nested causes pass through here as well.
    const withCause = (_: string, value: unknown) =>
      value instanceof Error ? { ...value, message: value.message, cause: value.cause } : value;
    for (const level of ["debug", "info", "log", "warn", "error"] as const) {
      console[level] = (...values) => Reflect.get(window, "record")(JSON.stringify(values, withCause));
    }
  });
  // Catches what the browser reports itself, which does not pass through the replaced functions.
  page.on("console", (entry) => logged.push(entry.text()));
  page.on("pageerror", (error) => logged.push(error.message));

  const sendFile = () =>
    page
      .locator('input[type=file][accept^="image"]')
      .setInputFiles({ name: "holiday.png", mimeType: "image/png", buffer: Buffer.from("secret") });
  const unsent = chatWindow(page).getByText("Not sent");

  await signIn(page, mina);
  await openChat(page, "Studio");
  // Recorded in a second window, because "storage" events are only sent to other windows.
  await page.evaluate(() => {
    // The listener sits in the main page, so it hears what the sticky window stores.
    addEventListener("storage", ({ key }) => console.warn("Another window has stored", key));
    window.desktopBridge.createStickyPlannerWindow({ id: "task", text: "note" });
  });
  await (await app.findWindow("?screenName=planner&id=task")).getByRole("main").waitFor();
  // The next message meets an expired token, so renewing it becomes part of the recorded session.
  steer.expireAccessTokens();
  await sendText(page, "secret sent");
  await expect.poll(() => steer.messages(groupId)).toHaveLength(2);
  steer.as(daniel.id).send(groupId, "secret received");
  await chatWindow(page).getByText("secret received").waitFor();
  // The refusal repeats the private text in its data, so logging the service's answer would also
  // be caught.
  steer.fail("message/send", { code: 403, data: { echo: "secret refused" } });
  await sendText(page, "secret refused");
  await expect.poll(() => unsent.count()).toBe(1);
  steer.fail("message/send", { status: 500 });
  await sendFile();
  await expect.poll(() => unsent.count()).toBe(2);
  // The path is taken from the upload that has just gone through, so that the next one can fail at
  // the upload itself and not at the message.
  const uploadPath = steer.requests().find(({ path }) => path.includes("upload"))?.path ?? "";
  steer.fail(uploadPath, { status: 500 });
  await sendFile();
  await expect.poll(() => unsent.count()).toBe(3);
  // This upload is still under way at the sign-out and is released afterwards, so its late answer
  // must not bring anything back.
  const held = steer.hold(uploadPath);
  await sendFile();
  await held.arrived;
  await messageField(page).fill("secret draft");
  await page.getByPlaceholder("Search").first().fill("secret search");
  expect(await readAllStored(page)).toContain("secret sent");

  await signOut(page);
  held.release();
  const traces = new RegExp(["secret", "holiday", mina.id, mina.nationalNumber, "Mina", groupId].join("|"), "g");
  await expect.poll(async () => (await readAllStored(page)).match(traces)).toBeNull();

  await signIn(page, daniel);
  await chatList(page).waitFor();
  expect(await chatWindow(page).count()).toBe(0);
  await openChat(page, "Studio");
  await chatWindow(page).getByText("secret received").waitFor();
  // Daniel finds no draft and no unsent message of hers. The 3 messages are the 2 counted earlier
  // and his own, so none of the failed ones was delivered later.
  expect([await messageField(page).inputValue(), await unsent.count(), steer.messages(groupId).length]).toEqual([
    "",
    0,
    3,
  ]);

  // Collects the real tokens and passwords from the requests themselves. Requests that lack one of
  // them give undefined, which the filter drops.
  const credentials = steer
    .requests()
    .flatMap(({ headers, body }) => [headers["x-access-token"], body.password, body.refresh_token])
    .filter((value) => typeof value === "string" && value !== "");
  const log = [...logged, app.output()].join("\n");
  // Guards against a search that proves nothing: the list must hold a real token, and the log must
  // mention a known action.
  expect(credentials).toContain(steer.requests("message/send")[0]?.headers["x-access-token"]);
  expect(log).toContain("sendMessage");
  expect(log).not.toMatch(/Another window has stored.*-storage/);
  for (const each of ["secret", mina.password, ...credentials]) expect(log).not.toContain(each);
});
