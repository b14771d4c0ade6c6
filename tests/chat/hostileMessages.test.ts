/** Effects of hostile messages that only a real browser shows: a frozen window, a loaded file, an opened address. */
import { startService } from "@local/service/startService";
import { chatList, chatWindow, openChat } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { signIn } from "@tests/support/signIn";
import { expect, onTestFinished, test } from "vitest";

const LOCAL_FILE = "file:///etc/hostname.png";

test("hostile messages freeze nothing, reach no local file and hide no neighbour", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { steer } = service;
  const [mina, daniel] = service.accounts;
  const groupId = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });
  const app = await launchApp({ service });
  onTestFinished(app.close);
  const { page } = app;
  await signIn(page, mina);
  await openChat(page, "Studio");

  const faults: string[] = [];
  // The listeners are attached before the first hostile message, since events that fired earlier
  // would not be reported.
  page.on("pageerror", (error) => faults.push(error.message));
  page.on("request", (request) => request.url() === LOCAL_FILE && faults.push(request.url()));

  async function receive(type: string, content: object) {
    const { message_id } = steer.as(daniel.id).send(groupId, "", { type, content, mentions: [mina.id] });
    // An ordinary message follows each hostile one. Its text carries the number of the hostile
    // message, so it is unique, and seeing it in both window and list shows that both went on
    // drawing.
    steer.as(daniel.id).send(groupId, `After ${message_id}`);
    for (const place of [chatWindow(page), chatList(page)]) await place.getByText(`After ${message_id}`).waitFor();
    return chatWindow(page).locator(`[data-message-number="${message_id}"]`);
  }

  // Plain objects inherit a property of this name, so looking the type up in an object literal
  // would find a function instead of nothing.
  await receive("constructor", {});
  await receive("MEDIA", { files: [{ url: LOCAL_FILE }] });
  const linked = await receive("TEXT", { webContent: { url: LOCAL_FILE, title: "Trap", image: LOCAL_FILE } });
  await linked.getByText("Trap").click();

  // Counts the drawn elements, because a time would depend on the machine.
  const text = await receive("TEXT", { message: "a.com 01012345678 ".repeat(50_000) });
  // The pattern has 18 characters, so the message is 900,000 long, of which the row may draw fewer
  // than 30,000.
  expect(await text.evaluate((row) => row.textContent.length)).toBeLessThan(30_000);
  const pictures = await receive("MEDIA", { files: Array(20_000).fill({ url: LOCAL_FILE }) });
  expect(await pictures.locator("button").count()).toBeLessThan(1000);

  // The three lists are compared together, so a failure shows what was loaded and what was opened
  // at once. The click on "Trap" would show up here.
  expect([faults, app.openedLinks(), app.openedPaths()]).toEqual([[], [], []]);
});
