/** What Mina and Daniel can do in a group, and in a chat in which nobody has written yet. */
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { button, outwaitDoublePress } from "@tests/support/button";
import { chatWindow, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * Without the sample chats, Mina and Emma have no chat with each other yet, which the third test
 * needs.
 */
const service = await startService({ sampleChats: false });
const { steer } = service;
const studio = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id, emma.id] });
const diary = steer.addChat({ name: "Diary", type: "MYSELF_FOLDER", memberIds: [daniel.id] });

let atMina: RunningApp;
let atDaniel: RunningApp;

beforeAll(async () => {
  [atMina, atDaniel] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  await Promise.all([signIn(atMina.page, mina), signIn(atDaniel.page, daniel)]);
  await waitFor("the sockets", () => [mina, daniel].every(({ id }) => steer.isRegistered(id)));
});

afterAll(async () => {
  await Promise.all([atMina?.close(), atDaniel?.close()]);
  await service.close();
});

async function openMembers(page: Page): Promise<void> {
  await openChat(page, "Studio");
  await button(chatWindow(page), "Group Settings").click();
  await button(page, "Members").click();
}

test("a member gets the role that was chosen, also when another manager is quicker", async () => {
  const { page } = atMina;
  const list = page.getByRole("dialog", { name: "Member" });
  // Posts the promotion straight to the service, so that Daniel is already Admin there when the
  // dialog's own request follows.
  const promote = () => steer.as(mina.id).post("/chat/v1/member/promote", { group_id: studio, members: [daniel.id] });
  const roleOf = () => steer.member(studio, daniel.id)?.role;
  async function choose(role: string, meanwhile = () => {}): Promise<void> {
    await list.getByRole("button", { name: new RegExp(daniel.name) }).click();
    await page.getByText("Change Permissions").click();
    await page.getByRole("radio", { name: new RegExp(role) }).click();
    // Runs when the role has been chosen but not yet applied, which is the moment at which another
    // manager can be quicker.
    meanwhile();
    await button(page, "Apply").click();
  }

  await openMembers(page);
  await choose("Treasurer");
  await expect.poll(roleOf).toBe("GENERAL_STAFF");
  // The service's role and the list on the screen change separately, so each is waited for. The
  // next choice starts from the row as it is shown.
  await list.getByRole("button", { name: /Treasurer/ }).waitFor();
  await outwaitDoublePress();
  await choose("Regular Member");
  await expect.poll(roleOf).toBe("MEMBER");
  await list.getByRole("button", { name: /Treasurer/ }).waitFor({ state: "detached" });
  await outwaitDoublePress();
  // By the time Apply is pressed, Daniel has the role already. The row must still come to show
  // Admin, and the role must stay ADMIN.
  await choose("Admin", promote);
  await list.getByRole("button", { name: /Admin/ }).waitFor();
  expect(roleOf()).toBe("ADMIN");

  // Daniel's own app must show the new role too, without his having done anything for it.
  await openMembers(atDaniel.page);
  await atDaniel.page
    .getByRole("dialog", { name: "Member" })
    .getByRole("button", { name: new RegExp(`Admin.*${daniel.name}`) })
    .waitFor();
  // Both member dialogs are closed, because the later tests go on in the same two pages.
  await atDaniel.page.keyboard.press("Escape");
  await page.keyboard.press("Escape");
});

test("in a low window a group is created by keyboard alone, and its line names who made it", async () => {
  const { page } = atMina;
  // 200 % on a screen of 1366 x 768.
  const session = await atMina.context.newCDPSession(page);
  // Doubling the scale halves the room: 1366 / 2 = 683 and 768 / 2 = 384, in CSS pixels.
  await session.send("Emulation.setDeviceMetricsOverride", {
    width: 683,
    height: 384,
    deviceScaleFactor: 2,
    mobile: false,
  });
  await button(page, "Add Chat Room").press("Enter");
  const form = page.getByRole("dialog", { name: "Create group" });
  const name = form.getByRole("textbox");
  const box = await name.boundingBox();
  // The whole name field must lie within the height of 384. A field from y = 350 to 390, for
  // instance, would fail, as would a missing box.
  expect(box && box.y > 0 && box.y + box.height < 384).toBe(true);
  // Nothing has been clicked, so the name arrives only if the form has put the focus into its
  // first field by itself.
  await page.keyboard.type("Evening");
  await photograph(page, "group-create-low-en");
  await session.send("Emulation.clearDeviceMetricsOverride");

  await form.getByRole("searchbox").focus();
  await page.keyboard.type(daniel.name);
  // Enter in the search field must tick the friend who was found and not send the form; the
  // checkbox is waited for in the form, which is still open.
  await page.keyboard.press("Enter");
  await form.getByRole("checkbox", { name: daniel.name, checked: true }).waitFor();
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowDown");
  // The arrow keys must lead from the search field into the list of friends, where the focus rests
  // on a checkbox.
  expect(await page.locator(":focus").getAttribute("role")).toBe("checkbox");
  let steps = 0;
  // Counts the Tab presses up to Done. The limit of 10 ends the loop if the focus never gets
  // there, and the check then allows 3 at most, so the friends cannot each be a stop of their own.
  for (; steps < 10 && (await page.locator(":focus").getAttribute("aria-label")) !== "Done"; steps++)
    await page.keyboard.press("Tab");
  expect(steps).toBeLessThan(4);
  await page.keyboard.press("Enter");
  await form.waitFor({ state: "detached" });
  await openChat(atDaniel.page, "Evening");
  // Read in Daniel's window, so the line must name Mina to somebody else and not just to herself.
  await chatWindow(atDaniel.page).getByText(`[${mina.name}] created group`).waitFor();
});

test("a chat in which nobody has written offers nothing that cannot work yet", async () => {
  const { page } = atMina;
  await button(mainMenu(page), "Friends").click();
  await page.getByText(emma.name).first().click();
  await button(page.getByRole("dialog"), "1:1 Chat").click();
  await button(chatWindow(page), "Group Settings").click();
  const panel = page.getByRole("complementary", { name: "Group Info" });
  await panel.getByText("Members").waitFor();
  // The buttons for leaving, for the link and for the noticeboard all need a chat that the service
  // knows, and this one begins with its first message.
  for (const name of ["Leave", "Chat Room Link", /^Noticeboard/])
    expect(await panel.getByRole("button", { name }).count()).toBe(0);
  await photograph(page, "panel-unwritten-en");
  await panel.getByRole("button", { name: /^Album/ }).click();
  await page.getByRole("tab", { name: "Album" }).click();
  expect(await page.getByText("Add Album").count()).toBe(0);
  // Opening the album of such a chat must not end in the service's refusal either.
  expect(await page.getByText("This chat does not exist.").count()).toBe(0);

  // The id of a chat between two people is both their ids, sorted and joined by "&", so it is the
  // same whoever writes first. Emma's message brings the chat into being, and the open album must
  // then offer its button without another click.
  steer.as(emma.id).send([mina.id, emma.id].sort().join("&"), "Hello");
  await page.getByText("Add Album").waitFor();
});

test("a memo folder is locked only once there is a PIN to open it with", async () => {
  const { page } = atDaniel;
  // A missing member counts as not locked, so the answer is a plain true or false.
  const isLocked = () => steer.member(diary, daniel.id)?.isLocked === true;
  await button(mainMenu(page), "Chat myself").click();
  await openChat(page, "Diary");
  await button(chatWindow(page), "Lock Chat Room").click();
  await page.getByText("You need a PIN code to open a locked folder again.").waitFor();
  await button(page, "Set PIN code").click();
  await page.getByLabel("PIN code", { exact: true }).and(page.locator(":focus")).waitFor();
  await page.keyboard.type("135790");
  await page.keyboard.press("Enter");
  await page.getByRole("dialog").waitFor({ state: "detached" });
  // Setting the PIN must not lock the folder by itself, although the wish to lock led there.
  // Locking takes a second press.
  expect(isLocked()).toBe(false);
  // The same button was pressed a moment ago, and a press too soon after could be ignored.
  await outwaitDoublePress();
  await button(chatWindow(page), "Lock Chat Room").click();
  await button(chatWindow(page), "Unlock Chat Room").waitFor();
  expect(isLocked()).toBe(true);
});
