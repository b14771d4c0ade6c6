import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { daniel, emma, jihoon, linh, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { chatWindow, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { signIn, signOut } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";

const { studio } = sampleChatIds;

let service: LocalService;
let app: RunningApp;
let page: Page;
let earlierMessages: number;

beforeAll(async () => {
  service = await startService();
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
});

afterAll(async () => {
  await app.close();
  await service.close();
});

beforeEach(async () => {
  await openChat(page, "Design studio");
  // Unsent text stays with its chat, so what the previous test left behind has to be removed.
  await messageField(page).fill("");
  earlierMessages = service.steer.messages(studio).length;
});

/**
 * The messages are read anew on each call, which makes this fit for polling. An edited message
 * keeps its place and shows its new text here.
 */
const sent = () => service.steer.messages(studio).slice(earlierMessages);
const sentTexts = () => sent().map(({ content }) => content.message);
const typed = () => messageField(page).inputValue();
const button = (name: string) => chatWindow(page).getByRole("button", { name, exact: true });
const mentionList = () => page.getByRole("listbox", { name: "People to mention" });
const scheduleBar = () => chatWindow(page).getByText(/^Scheduled Send Time/);
/**
 * page.keyboard types into whatever has the focus, so keys pressed too early after a menu or
 * dialog would miss the field.
 */
const waitForTheFocus = () =>
  expect.poll(() => messageField(page).evaluate((field) => field === document.activeElement)).toBe(true);

async function chooseFromMenu(text: string, action: string): Promise<void> {
  // Messages of earlier tests remain in the chat, so the newest match is taken.
  const row = chatWindow(page).getByRole("article").filter({ hasText: text }).last();
  // Wait until the message is sent, because before that its menu has fewer entries.
  await expect.poll(() => row.getByRole("progressbar").count()).toBe(0);
  await row.click({ button: "right" });
  await page.getByRole("menuitem", { name: action }).click();
  await waitForTheFocus();
}

test("quick typing sends each text once and loses no letter; the field grows with its lines", async () => {
  const height = async () => (await messageField(page).boundingBox())?.height;
  // The first Enter sends "One", the second meets an empty field and sends nothing. "Two" is typed
  // without waiting for any answer.
  await page.keyboard.type("One\n\nTwo");
  for (let line = 0; line < 5; line++) await page.keyboard.press("Shift+Enter");
  // "Two" and five line breaks make six lines. Once "Three" is alone in the field, the height is
  // back to that of a single line.
  expect(await height()).toBe(80);
  await page.keyboard.type("lines\nThree");

  await expect.poll(sentTexts).toEqual(["One", "Two\n\n\n\n\nlines"]);
  expect(await typed()).toBe("Three");
  expect(await height()).toBe(26);
});

test("Enter belongs to the input method while it composes, and a Korean name is mentioned", async () => {
  const session = await app.context.newCDPSession(page);
  const compose = (text: string) =>
    session.send("Input.imeSetComposition", { text, selectionStart: text.length, selectionEnd: text.length });
  await page.keyboard.type("@");
  await mentionList().waitFor();
  await photograph(page, "input-mentions");
  // Neither text is committed yet, so the list has to stay open even if nobody's name matches.
  for (const unfinished of ["ㄱ", "기"]) {
    await compose(unfinished);
    expect(await mentionList().count()).toBe(1);
  }
  // Now the syllable is committed and matches nobody, which closes the list. Backspace then leaves
  // the bare "@" for the next attempt.
  await session.send("Input.insertText", { text: "기" });
  await mentionList().waitFor({ state: "detached" });
  await page.keyboard.press("Backspace");
  // The list is already narrowed by a syllable that is still being composed.
  await compose(jihoon.name.slice(0, 1));
  expect(await mentionList().getByRole("option").count()).toBe(1);
  await mentionList().getByRole("option", { name: jihoon.name }).click();
  expect(await typed()).toBe(`@${jihoon.name} `);

  await compose("안");
  // This Enter comes during a composition and must not send. If it did, a message ending in "안"
  // would come first and the comparison below would fail, as it demands exactly one message.
  await session.send("Input.dispatchKeyEvent", { type: "rawKeyDown", key: "Enter", windowsVirtualKeyCode: 229 });
  await session.send("Input.insertText", { text: "안녕" });
  await page.keyboard.press("Enter");
  await expect.poll(sent).toMatchObject([{ content: { message: `@${jihoon.name} 안녕` }, mentions: [jihoon.id] }]);
});

test("mentions are chosen by keyboard and deleted whole", async () => {
  await page.keyboard.type("Hi @");
  await page.keyboard.press("ArrowUp");
  // ArrowUp wraps round to the last option. Its name is read before Enter, because choosing closes
  // the list.
  const last = await mentionList().getByRole("option").last().innerText();
  await page.keyboard.press("Enter");
  expect(await typed()).toBe(`Hi @${last} `);
  // One Backspace removes the mention together with the space after it, leaving "Hi ".
  await page.keyboard.press("Backspace");
  await page.keyboard.type("@dan\nand @");
  // With the list open, Enter would choose a person. Escape closes it, so the next Enter sends,
  // and the lone "@" stays plain text.
  await page.keyboard.press("Escape");
  await page.keyboard.press("Enter");
  await expect.poll(sent).toMatchObject([{ content: { message: `Hi @${daniel.name} and @` }, mentions: [daniel.id] }]);
});

test("Ctrl+Z takes back a stretch at a time, and a deleted mention comes back as one", async () => {
  await page.keyboard.type("A whole sentence");
  await page.keyboard.press("ControlOrMeta+z");
  // A chat that is still being opened can separate the first letter.
  expect((await typed()).length).toBeLessThan(2);

  await messageField(page).fill("");
  await page.keyboard.type("Ask @dan");
  await page.keyboard.press("Enter");
  await page.keyboard.press("Backspace");
  expect(await typed()).toBe("Ask ");
  await page.keyboard.press("ControlOrMeta+z");
  // The name returns without the space that followed it, which is why the text typed next begins
  // with one. It is still a mention: the sent message carries the id.
  expect(await typed()).toBe(`Ask @${daniel.name}`);
  await page.keyboard.press("End");
  await page.keyboard.type(" first\n");
  await expect.poll(sent).toMatchObject([{ content: { message: `Ask @${daniel.name} first` }, mentions: [daniel.id] }]);
});

test("a message from a phone can be edited up to its own length, and a limit is shown before it is reached", async () => {
  // 441 times 5 characters and 4 more make 2209. That is beyond the 1024 of a new message, so the
  // edit takes the message's own length as its limit.
  const text = `${"long ".repeat(441)}tail`;
  service.steer.as(mina.id).send(studio, text);
  await chooseFromMenu("tail", "Edit");
  const limit = chatWindow(page).getByRole("alert");
  expect(await limit.innerText()).toBe("2209/2209");
  await photograph(page, "input-limit");
  for (let letter = 0; letter < 4; letter++) await page.keyboard.press("Backspace");
  expect(await limit.count()).toBe(0);
  // Four characters are free after the deletions, so only "end " gets in. The space at the end is
  // dropped on saving, hence "g long end" below.
  await page.keyboard.type("end and more");
  expect((await typed()).slice(-9)).toBe("long end ");
  await page.keyboard.press("Enter");
  await expect.poll(() => String(sentTexts()[0]).slice(-10)).toBe("g long end");

  await messageField(page).fill("x".repeat(1000));
  await chatWindow(page).getByText("1000/1024").waitFor();
});

test("a long press offers to copy a message; once it is pasted, no mention takes the text past its limit", async () => {
  const text = `${"long ".repeat(204)}@dan`;
  service.steer.as(daniel.id).send(studio, text);
  await chatWindow(page).getByRole("article").getByText(text).hover();
  // The button stays down until the menu appears, which makes this a long press and not a click.
  await page.mouse.down();
  await page.getByRole("menu").waitFor();
  await page.mouse.up();
  await page.getByRole("menuitem", { name: "Copy" }).click();
  await page.getByText("Copied successfully!").waitFor();
  await messageField(page).press("ControlOrMeta+v");
  await mentionList().getByRole("option").click();
  expect(await typed()).toBe(text);

  const cutNotice = page.getByText("Only 1024 characters fit.");
  expect(await cutNotice.count()).toBe(0);
  await messageField(page).press("ControlOrMeta+v");
  await cutNotice.waitFor();
});

test("text and quote wait in their chat", async () => {
  const question = service.steer.as(daniel.id).send(studio, "Matte or glossy?");
  await chooseFromMenu("Matte or glossy?", "Reply");
  await page.keyboard.type("Matte, see");
  await photograph(page, "input-reply");
  await openChat(page, "Weekend hike");
  expect(await typed()).toBe("");

  await openChat(page, "Design studio");
  // Typing goes on without a click, so returning to the chat must also restore the focus and put
  // the caret at the end.
  await page.keyboard.type(" https://paper.example");
  expect(await typed()).toBe("Matte, see https://paper.example");
  await button("Send").click();
  await expect
    .poll(() => sent()[1]?.content)
    .toMatchObject({ quoteMessage: { message_id: question.message_id }, webContent: { url: "https://paper.example" } });
});

test("an edit can be left, survives a refusal, and gives the earlier text back", async () => {
  await sendText(page, "Teh poster");
  await page.keyboard.type("Half a thought");
  await chooseFromMenu("Teh poster", "Edit");
  await page.keyboard.type(" is late");
  expect(await typed()).toBe("Teh poster is late");
  await photograph(page, "input-edit");
  await page.keyboard.press("Escape");
  expect(await typed()).toBe("Half a thought");

  await chooseFromMenu("Teh poster", "Edit");
  // A blank text is not saved and does not end the edit, so the next text still belongs to it.
  await sendText(page, " ");
  service.steer.fail("message/update", { code: 400, message: "Not now" });
  await sendText(page, "The poster");
  await page.getByText("Not now").waitFor();
  expect(await typed()).toBe("Half a thought");
  await chooseFromMenu("Teh poster", "Edit");
  // After the refusal the message shows its old text again, by which the menu finds it, but the
  // edit resumes with the refused wording.
  expect(await typed()).toBe("The poster");

  // The second click must neither repeat the request nor send the draft that has returned to the
  // field.
  await button("Save").dblclick();
  await chatWindow(page).getByText("The poster", { exact: true }).waitFor();
  expect(await typed()).toBe("Half a thought");
  expect(sentTexts()).toEqual(["The poster"]);
  // The service's record also holds updates from earlier tests, so they are told apart by text.
  // Two are expected: the refused one and the saved one.
  const isOfPoster = ({ body }: { body: unknown }) => JSON.stringify(body).includes("The poster");
  expect(service.steer.requests("message/update").filter(isOfPoster)).toHaveLength(2);
});

test("a send time holds for the following messages, but not for the edit of a delivered one", async () => {
  await sendText(page, "Delivered");
  await button("Schedule message").click();
  const picker = page.getByRole("dialog");
  // The 15th of the next month lies in the future whatever today's date is.
  await picker.getByRole("button", { name: "Next month" }).click();
  await picker.getByText("15", { exact: true }).first().click();
  await picker.getByRole("button", { name: "Select" }).click();
  await scheduleBar().waitFor();
  await waitForTheFocus();
  await sendText(page, "Later");
  await sendText(page, "Later too");
  await expect.poll(() => service.steer.scheduledMessages(studio)).toHaveLength(2);
  await photograph(page, "input-schedule");

  // Even in the narrowest chat, the newest message is completely visible, including its footer.
  const list = chatWindow(page).getByRole("region", { name: "Messages in Design studio" });
  await chatWindow(page).evaluate((box) => box.style.setProperty("max-width", "240px"));
  const footer = list.getByText(/ - Pending Delivery$/).last();
  const isFooterInView = async () => {
    const [outer, inner] = await Promise.all([list.boundingBox(), footer.boundingBox()]);
    // A box is null while its element is not visible; the result is then not true and the poll
    // goes on.
    return outer && inner && inner.x >= outer.x && inner.y + inner.height <= outer.y + outer.height;
  };
  await expect.poll(isFooterInView).toBe(true);
  await chatWindow(page).evaluate((box) => box.style.removeProperty("max-width"));

  await chooseFromMenu("Delivered", "Edit");
  // The send time is only hidden during the edit. Afterwards it applies again, so it can be
  // removed below.
  expect(await scheduleBar().count()).toBe(0);
  await sendText(page, "Delivered and mended");
  await expect.poll(sent).toMatchObject([{ content: { message: "Delivered and mended" }, schedule_at: null }]);
  expect(service.steer.requests("message/update").at(-1)?.body).not.toHaveProperty("schedule_at");

  await button("Remove send time").click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Yes" }).click();
  await scheduleBar().waitFor({ state: "detached" });
  await waitForTheFocus();
});

test("of people with similar names, all are offered and only who stands in the text is notified", async () => {
  const rename = ({ id }: typeof linh, name: string) =>
    service.steer.as(id).post("/social/v1/account/profile/update", { name });
  rename(linh, daniel.name);
  rename(emma, `${daniel.name}er`);
  // The app then fetches what has changed.
  service.steer.cutSocket(mina.id);
  await page.keyboard.type("@daniel");
  await expect.poll(() => mentionList().getByRole("option").count()).toBe(3);
  await page.keyboard.press("Enter");
  await page.keyboard.type("hello\n");
  await expect.poll(sent).toHaveLength(1);
  // Two people now have the same name and their order in the list is not presumed. The id tells
  // who was chosen.
  const [first] = sent()[0]?.mentions ?? [];

  await page.keyboard.type("@daniel\n");
  // This deletes the mention of the first namesake. ArrowDown then picks the second, whose text is
  // identical, so a leftover id of the first would show up in the mentions.
  await page.keyboard.press("Backspace");
  await page.keyboard.type("@daniel");
  await page.keyboard.press("ArrowDown");
  // The additional "e" leaves Emma as the only match. The line breaks choose the second namesake,
  // choose Emma and finally send.
  await page.keyboard.type(`\nand @${daniel.name}e\n?\n`);
  const others = [daniel, linh].map(({ id }) => id).filter((id) => id !== first);
  await expect
    .poll(() => sent()[1])
    .toMatchObject({
      content: { message: `@${daniel.name} and @${daniel.name}er ?` },
      mentions: [...others, emma.id],
    });
});

test("a sign-out ends the drafts", async () => {
  // The draft is left unsent on purpose: the next person to sign in opens the same chat and must
  // find the field empty.
  await page.keyboard.type("For nobody else");
  await signOut(page);
  await signIn(page, daniel);
  await openChat(page, "Design studio");
  expect(await typed()).toBe("");
});
