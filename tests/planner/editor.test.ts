/** A to-do from a message to its chat: Mina makes and shares it, Daniel accepts it, Emma declines. */
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatWindow, openChat } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import type { Locator, Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";

/**
 * The helpers take the page as a parameter because two people's windows are used side by side.
 */
const editor = (page: Page) => page.getByRole("form");
const card = (page: Page, name: string) => page.getByRole("group", { name, exact: true });
const openPlanner = (page: Page) => mainMenu(page).getByText("Planner").click();

test("a to-do is made from a picture, shared, floated as a note and talked about", async () => {
  const service = await startService({ sampleChats: false });
  // Each clean-up is registered as soon as its object exists, so it also runs when a later step
  // fails. The method is passed on without its object and has to work without `this`.
  onTestFinished(service.close);
  const { steer } = service;
  const chatId = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });
  // The picture is the chat's only message, and the to-do is made from it. Its file name is what
  // the test looks for in the chat and later in the note.
  steer.as(daniel.id).send(chatId, "", { type: "MEDIA", content: { files: [steer.addPicture(1)] } });
  const [app, danielsApp] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  onTestFinished(app.close);
  onTestFinished(danielsApp.close);
  const [page, atDaniel] = [app.page, danielsApp.page];
  await Promise.all([signIn(page, mina), signIn(atDaniel, daniel)]);

  await openChat(page, "Studio");
  await button(chatWindow(page), "Hills 2.png").click({ button: "right" });
  await page.getByRole("menuitem", { name: "Add to Planner" }).click();
  await button(page, "Add To-do").click();
  await editor(page).getByRole("textbox", { name: "Title" }).fill("Poster");
  await editor(page).getByRole("radio", { name: "B" }).click();
  await editor(page).getByLabel("Write detailed To-do").click();
  // The line break is typed as Enter and starts a second step, which is why the service is
  // expected to hold two entries in check_list.
  await page.keyboard.type("Set the title\nOrder a proof");
  // The last file input is the one for attachments: brief.txt is expected among attachment_files,
  // while the picture from the chat is expected among images.
  await editor(page)
    .locator("input[type=file]")
    .last()
    .setInputFiles({ name: "brief.txt", mimeType: "text/plain", buffer: Buffer.from("A1") });
  await button(editor(page), "Add").click();
  for (const { name } of [daniel, emma]) await page.getByRole("checkbox", { name }).click();
  await button(page, "Done").click();
  await photograph(page, "planner-editor-new");
  await button(editor(page), "Save").last().click();
  await editor(page).waitFor({ state: "detached" });

  // Read as Emma, who was ticked above, so the list also proves that the to-do was shared. An
  // array in toMatchObject must have the same length, so there is exactly one item.
  const { datas } = steer.as(emma.id).planner.list("2000-01-01", "2100-01-01");
  expect(datas).toMatchObject([
    {
      priority: "B",
      check_list: [{ title: "Set the title" }, { title: "Order a proof" }],
      images: [{ file_type: "photo" }],
      attachment_files: [{ origin_name: "brief.txt" }],
    },
  ]);
  const id = datas[0]?.id ?? "";
  // Emma has no window in this test; her refusal goes straight to the service.
  steer.as(emma.id).planner.answer(id, "REFUSE");

  // This panel stays open behind the planner. Near the end, "Group Info" must be gone when the
  // chat is entered from the to-do.
  await button(chatWindow(page), "Group Settings").click();
  await Promise.all([openPlanner(page), openPlanner(atDaniel)]);
  await button(card(atDaniel, "Poster"), "Poster").click();
  // nth counts from 0, so this is the second status step. It takes any locator because the same
  // step is sought in Daniel's form and on Mina's card.
  const secondStep = (within: Locator) => within.getByRole("group", { name: "Status" }).getByRole("button").nth(1);
  // Daniel cannot move the status before he has accepted. After "Add to Planner" the same button
  // takes his click, and Mina's card follows without a reload.
  expect(await secondStep(editor(atDaniel)).getAttribute("aria-disabled")).toBe("true");
  await photograph(atDaniel, "planner-editor-invited");
  await button(editor(atDaniel), "Add to Planner").click();
  await secondStep(editor(atDaniel)).click();
  await expect.poll(() => secondStep(card(page, "Poster")).getAttribute("aria-current")).toBe("step");

  await card(page, "Poster").click({ button: "right" });
  // The note is a window of its own, found by the item's id in its address.
  const note = await app.findWindow(`?screenName=planner&id=${id}`);
  await note.getByRole("heading", { name: "Poster" }).waitFor();
  await button(card(page, "Poster"), "Poster").click();
  await editor(page).getByRole("textbox", { name: "Title" }).fill("Flyer");
  await button(editor(page), "Save").last().click();
  // The title is changed in the main window, and the open note must take it over.
  await note.getByRole("heading", { name: "Flyer" }).waitFor();
  await note.getByRole("slider", { name: "Transparency" }).press("Home");
  // Home moves the slider to its lowest value, at which the note is still visible at an opacity of
  // 0.3.
  expect(await note.getByRole("main").evaluate((main) => getComputedStyle(main).opacity)).toBe("0.3");
  await button(note, "Hills 2.png").click();
  // The picture is pressed in the note, but its dialog opens in the main window.
  await page.getByRole("dialog").waitFor();
  await page.keyboard.press("Escape");

  await button(card(page, "Flyer"), "Flyer").click();
  for (const each of [page, atDaniel]) {
    await button(editor(each), "Enter Chat Room").click();
    await chatWindow(each).getByText("Flyer").first().waitFor();
  }
  expect(await page.getByText("Group Info").count()).toBe(0);

  // The deletion comes from the service, and the note stays open and says that its item is gone.
  steer.as(mina.id).planner.delete(id);
  await note.getByText("This item could not be found.").waitFor();
});
