/** The side panel and the storage, in Mina's app. */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatWindow, chooseWindowCount, messageField, openChat } from "@tests/support/chat";
import { hasFocus } from "@tests/support/hasFocus";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

let service: LocalService;
let app: RunningApp;
let page: Page;

beforeAll(async () => {
  service = await startService();
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
  // The chats fill the windows in turn: Book club stands in the first and Design studio in the
  // second. All the tests below count on these places.
  await chooseWindowCount(page, 2);
  await openChat(page, "Book club");
  await openChat(page, "Design studio");
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

const { studio } = sampleChatIds;
const panel = () => page.getByRole("complementary", { name: "Group Info" });
const openPanel = (position: number) => button(chatWindow(page, position), "Group Settings").click();
/**
 * A window without a box counts as 0 wide.
 */
const widthOf = async (position: number) => (await chatWindow(page, position).boundingBox())?.width ?? 0;

test("the panel takes the keyboard and a double share, and gives both back with the reader's place", async () => {
  const messages = chatWindow(page, 1).getByRole("region", { name: /^Messages in / });
  await messages.getByText("#1201 ").waitFor();
  await messages.hover();
  // Scrolls up from the newest messages, so that there is a place to lose. The button that leads
  // back to the newest shows that the list has really moved.
  await page.mouse.wheel(0, -1500);
  await button(chatWindow(page, 1), "Go to the newest message").waitFor();
  const readPlace = () =>
    messages.evaluate(async (list) => {
      // Waits until two readings 150 ms apart agree, since a list that is still scrolling would
      // give a place that is out of date at once.
      for (let top = -1; top !== list.scrollTop; await new Promise((resolve) => setTimeout(resolve, 150)))
        top = list.scrollTop;
      const rows = [...list.querySelectorAll<HTMLElement>("[data-message-number]")];
      // The place is the number of the first row that begins at or below the list's upper edge,
      // with its height on the screen, rounded so that fractions of a pixel do not count.
      const first = rows.find((row) => row.getBoundingClientRect().top >= list.getBoundingClientRect().top);
      return [first?.dataset.messageNumber, Math.round(first?.getBoundingClientRect().top ?? 0)];
    });
  // Called just for its wait: the measuring below needs a list at rest.
  await readPlace();
  // A row that begins at the edge stays the first one in view in every width, whatever day the messages are from.
  await messages.evaluate((list) => {
    const { top } = list.getBoundingClientRect();
    const tops = [...list.querySelectorAll("[data-message-number]")].map((row) => row.getBoundingClientRect().top);
    // Moves the nearest row below the edge to 2 pixels beneath it. With the list's top at 100 and
    // rows at 60 and 130, it scrolls by 130 - 100 - 2 = 28, which puts the second row at 102.
    list.scrollTop += Math.min(...tops.filter((each) => each >= top)) - top - 2;
  });
  const place = await readPlace();

  // With two windows, 3 - position is the other one. The panel is opened in each in turn, and the
  // place in the first must survive both, since its width changes either way.
  for (const position of [1, 2]) {
    await button(chatWindow(page, position), "Group Settings").press("Enter");
    await expect.poll(() => hasFocus(panel())).toBe(true);
    // One digit of precision allows a ratio from about 1.95 to 2.05.
    expect((await widthOf(position)) / (await widthOf(3 - position))).toBeCloseTo(2, 1);
    await page.keyboard.press("Tab");
    expect(await hasFocus(panel())).toBe(true);
    await page.keyboard.press("Escape");
    await expect.poll(() => hasFocus(messageField(page, position))).toBe(true);
    expect(await readPlace()).toEqual(place);
  }
});

test("what is done in the second window's panel changes its group, and what arrives beneath stays unread", async () => {
  await openPanel(2);
  const { message_id } = service.steer.as(daniel.id).send(studio, "Under the panel");
  // Only its presence in the page is asked for, since the message lies beneath the panel and need
  // not be visible.
  await chatWindow(page, 2).getByText("Under the panel").waitFor({ state: "attached" });
  await photograph(page, "panel-group-en");
  await panel()
    .locator("input[type=file]")
    .setInputFiles({ name: "Hills.png", mimeType: "image/png", buffer: drawLandscape(2).png });
  await panel().getByRole("button", { name: "Choose a group picture" }).locator("img[src*=photo]").first().waitFor();
  await button(panel(), "Design studio").click();
  await page.getByRole("dialog").getByRole("textbox").fill("*Poster* studio");
  await page.keyboard.press("Enter");
  await button(panel(), "*Poster* studio").waitFor();

  // Each change goes out as its own request with just the field concerned, so a new picture cannot
  // bring an old name along. The list is compared whole, so a third request would fail the test.
  expect(service.steer.requests("group/update").map(({ body }) => body)).toEqual([
    { group_id: studio, avatar: expect.stringMatching(/^http/) },
    { group_id: studio, name: "*Poster* studio" },
  ]);
  // While the panel covers the chat, Mina's mark must stay behind Daniel's message. Closing the
  // panel uncovers it, and the mark then has to reach it.
  expect(service.steer.member(studio, mina.id)?.latestSeen).toBeLessThan(message_id);
  await button(panel(), "Group Settings").click();
  await expect.poll(() => service.steer.member(studio, mina.id)?.latestSeen).toBeGreaterThanOrEqual(message_id);
});

test("the storage lists what was sent under its days, opens what is pressed, and drops what is recalled", async () => {
  await openPanel(2);
  await button(panel(), "Photo/Video (24)").click();
  const tab = panel().getByRole("tabpanel");
  await tab.getByRole("heading").first().waitFor();
  await photograph(page, "storage-pictures-en");

  // The same file twice, so that the two can only be distinguished by position.
  const picture = { ...service.steer.addPicture(5), origin_name: "Twin%20peaks.png" };
  const twins = service.steer.as(daniel.id).send(studio, "", { type: "MEDIA", content: { files: [picture, picture] } });
  // The second twin must open as 2 of 26: the 24 pictures from before and these two, with the
  // newest first. Finding the file by its name would open the first.
  await button(tab, /, Twin peaks\.png, /)
    .nth(1)
    .click();
  await page
    .getByRole("dialog")
    .getByText(/^2 ?\/ ?26$/)
    .waitFor();
  await page.keyboard.press("Escape");
  service.steer.as(daniel.id).recall(studio, twins.message_id);
  // Both pictures belong to one message, so recalling it must take both out of the open list.
  await expect.poll(() => button(tab, /, Twin peaks\.png, /).count()).toBe(0);

  await panel().getByRole("tab", { name: "Files" }).click();
  await tab.getByRole("button", { name: /^Exhibition plan/ }).click();
  await photograph(page, "storage-files-en");
  await panel().getByRole("tab", { name: "Links" }).click();
  await tab.getByRole("button", { name: /Recycled papers/ }).click();
  expect(await tab.getByRole("heading").count()).toBe(2);
  await photograph(page, "storage-links-en");
  // The pressed file comes first and the link second, and nothing else may have been opened, in
  // particular not by the pictures.
  await expect.poll(app.openedLinks).toEqual([expect.stringContaining("/file/"), "https://paper.example/recycled"]);

  await button(panel(), "Back").click();
  await button(panel(), "Link (2)").waitFor();
});

test("the panel goes with its chat, and the next one opens uncovered", async () => {
  // Relies on the panel that the test before has left open in the second window. The next chat
  // takes that window, with the focus in its message field and no panel over it.
  await button(panel(), "Close chat").click();
  await openChat(page, "Weekend hike");
  await expect.poll(() => hasFocus(messageField(page, 2))).toBe(true);
  expect(await panel().count()).toBe(0);
});
