/** Creating a group and managing a folder, with Mina and Daniel at two apps. */
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { daniel, emma, jihoon, linh, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { button, outwaitDoublePress } from "@tests/support/button";
import { chatRow, chatWindow, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

let service: LocalService;
let atMina: RunningApp;
let atDaniel: RunningApp;

beforeAll(async () => {
  service = await startService();
  // Both apps talk to the same service, so what Mina does can reach Daniel only by way of it.
  [atMina, atDaniel] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  await Promise.all([signIn(atMina.page, mina), signIn(atDaniel.page, daniel)]);
  // A finished sign-in does not mean that the socket is up, and what is pushed before that could
  // be missed.
  await waitFor("the sockets", () => [mina, daniel].every(({ id }) => service.steer.isRegistered(id)));
});

afterAll(async () => {
  // An app is undefined if the setup failed before its launch; the service is still closed then.
  await Promise.all([atMina?.close(), atDaniel?.close()]);
  await service.close();
});

const lastBody = (path: string) => service.steer.requests(path).at(-1)?.body;

test("a group is created with a picture, friends and working times, and the invited have it at once", async () => {
  const { page } = atMina;
  const form = page.getByRole("dialog", { name: "Create group" });
  await button(page, "Add Chat Room").click();
  await form.getByRole("textbox").fill("*Print* club");
  await form
    .locator("input[type=file]")
    .setInputFiles({ name: "Hills.png", mimeType: "image/png", buffer: drawLandscape(2).png });
  for (const { name } of [daniel, emma]) await form.getByRole("checkbox", { name }).click();
  await form.getByRole("switch").click();
  // Sun is the one day that is pressed, and the request below carries the days 0 to 5. The country
  // likewise ends as a time zone: Vietnam as 7.
  await button(form, "Sun").click();
  await form.getByRole("button", { name: /Country/ }).click();
  await page.getByRole("radio", { name: /Vietnam/ }).click();
  await photograph(page, "group-create-en");
  await button(form, "Done").click();
  await form.waitFor({ state: "detached" });

  // The members are compared in order, and Emma comes first although Daniel was ticked first. The
  // fallback "no upload" makes the check fail if no picture was uploaded, where two undefined
  // values might have matched.
  expect(lastBody("group/create")).toMatchObject({
    members: [emma.id, daniel.id],
    avatar: service.steer.uploads()[0]?.url ?? "no upload",
    settings: { has_check_working_time: true, working_times: [{ days_of_week: [0, 1, 2, 3, 4, 5], tz: 7 }] },
  });
  await chatRow(page, "*Print* club").waitFor();
  // Creating a group adds its row to the list but opens no window.
  expect(await chatWindow(page).count()).toBe(0);
  await openChat(atDaniel.page, "*Print* club");
  await chatWindow(atDaniel.page).getByText("created group").waitFor();
});

test("the owner changes a folder's consultants and hands it to one of them, who can then edit it", async () => {
  const openFolder = (page: Page) => mainMenu(page).getByRole("button", { name: "Courses" }).click();
  async function toggleConsultant(page: Page, name: string): Promise<void> {
    const editor = page.getByRole("dialog", { name: "Edit Channel" });
    await button(page, "Edit Folder").click();
    await editor.getByRole("searchbox").fill(name);
    await editor.getByRole("checkbox", { name }).click();
    // The search is cleared before saving, so the picture shows the whole editor and not just the
    // person searched for.
    await editor.getByRole("searchbox").clear();
    await photograph(page, "folder-editor-en");
    await button(editor, "Edit").click();
    await editor.waitFor({ state: "detached" });
  }

  const { page } = atMina;
  // Daniel has the folder open before it becomes his, so his app must pick up the new rights while
  // it is showing it.
  await Promise.all([openFolder(page), openFolder(atDaniel.page)]);
  await toggleConsultant(page, linh.name);
  await button(page, "Leave").click();
  await button(page.getByRole("alertdialog"), "Leave").click();
  const handOver = page.getByRole("dialog", { name: "Assign Admin" });
  await handOver.getByRole("radio", { name: daniel.name }).waitFor();
  // Daniel is the one candidate. Linh, whose tick was just changed, is not offered, and neither is
  // Mina herself.
  expect(await handOver.getByRole("radio").count()).toBe(1);

  // The first attempt gets no answer. The dialog must then stay with its choice intact, so that
  // pressing Select again is enough.
  service.steer.drop("group-folder/leave");
  await button(handOver, "Select").click();
  await handOver.getByText("Cannot connect").waitFor();
  await photograph(page, "folder-hand-over-en");
  // Without this pause the second press could be taken for a repetition of the first and be
  // ignored.
  await outwaitDoublePress();
  await button(handOver, "Select").click();
  await mainMenu(page).getByRole("button", { name: "Courses" }).waitFor({ state: "detached" });
  await chatRow(page, "Design studio").waitFor();

  // Daniel's save lists him and Jihoon, without Mina, who has left, and without Linh, whom she had
  // removed.
  await toggleConsultant(atDaniel.page, jihoon.name);
  expect(lastBody("group-folder/update")).toMatchObject({ members: [daniel.id, jihoon.id] });
});
