/** Mina founds a protected community under a new anonymous profile, and her friend Daniel finds his way in. */
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { board, boardTab, postItem } from "@tests/support/board";
import { button } from "@tests/support/button";
import { chatWindow, sendText } from "@tests/support/chat";
import { isReadableInProfile } from "@tests/support/isReadableInProfile";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * The word that the search test types, "moon", is part of this name and differs from it only in
 * case.
 */
const NAME = "Moon watchers";
const MASK = "Blue Jay";
const PASSWORD = "full moon";

/**
 * One service and two running apps serve the whole file, so the tests form a chain and must keep
 * their order. The community founded first is the one Daniel joins, his join request supplies the
 * group id for later tests, the deletion comes after everything that needs the group, and the last
 * test quits both apps.
 */
let service: LocalService;
let atMina: RunningApp;
let atDaniel: RunningApp;
const logged: string[] = [];

const dialog = (page: Page, name: string) => page.getByRole("dialog", { name });
/**
 * The search is limited to the "My communities" group, so the same community listed elsewhere on
 * the page does not match.
 */
const tile = (page: Page) => button(page.getByRole("group", { name: "My communities" }), new RegExp(NAME));

beforeAll(async () => {
  service = await startService();
  [atMina, atDaniel] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  // The listeners are attached before signing in, so that lines logged during sign-in are among
  // those searched at the end.
  for (const { page } of [atMina, atDaniel]) page.on("console", (line) => logged.push(line.text()));
  await Promise.all([signIn(atMina.page, mina), signIn(atDaniel.page, daniel)]);
  await waitFor("the sockets", () => [mina, daniel].every(({ id }) => service.steer.isRegistered(id)));
  await Promise.all([atMina, atDaniel].map(({ page }) => button(mainMenu(page), "Community").click()));
});

afterAll(async () => {
  // If the setup fails before the apps are assigned, both variables are still undefined, and the
  // optional calls let the service be closed all the same.
  await Promise.all([atMina?.close(), atDaniel?.close()]);
  await service.close();
});

test("a protected community is founded under a new anonymous profile, and takes that profile's picture", async () => {
  const { page } = atMina;
  await page.getByText("Morning runners").waitFor();
  await photograph(page, "open-chat-tab-en");
  await button(page, "Create new").click();
  const form = dialog(page, "Create community");
  await form.getByPlaceholder("Community name").fill(NAME);
  await form.getByRole("radio", { name: "Business" }).click();
  await photograph(page, "open-chat-create-en");
  await form.getByRole("switch", { name: "Set Entrance Password" }).click();
  await form.getByPlaceholder("Enter Password").fill(PASSWORD);
  await form.getByPlaceholder("Confirm password").fill(PASSWORD);

  await button(form, "Add Multi-profile").click();
  const profileForm = dialog(page, "Create multi-profile");
  await profileForm
    .locator("input[type=file]")
    .setInputFiles({ name: "Hills.png", mimeType: "image/png", buffer: drawLandscape(2).png });
  await profileForm.getByRole("textbox").fill(MASK);
  // Enter in the name field submits the profile. The form must then show the new profile as
  // already chosen, since the test never clicks its radio button.
  await profileForm.getByRole("textbox").press("Enter");
  await form.getByRole("radio", { name: MASK, checked: true }).waitFor();
  await button(form, "Create").click();

  await tile(page).click();
  await sendText(page, "Clear skies tonight.");
  // The community is given no picture of its own, so the only upload made here is the profile's.
  // The fallback text keeps two missing values from passing as equal: with neither a request nor
  // an upload, undefined would be compared with "no upload" and fail.
  expect(service.steer.requests("group/create")[0]?.body.avatar).toBe(service.steer.uploads()[0]?.url ?? "no upload");
});

test("it is found by topic and keyword, and joined by keyboard with the right password only", async () => {
  const { page } = atDaniel;
  await page.getByRole("radio", { name: "Business" }).click();
  await page.getByRole("searchbox").fill("moon");
  await page.keyboard.press("Enter");
  // Waiting for this entry to go shows that the search has replaced the earlier list, so the next
  // key press acts on the results.
  await page.getByText("Freelancers table").waitFor({ state: "detached" });
  await button(page, new RegExp(NAME)).press("Enter");
  await dialog(page, NAME).getByText(MASK).waitFor();
  await photograph(page, "open-chat-overview-en");
  // The key goes to whatever holds the focus, so this step works only if the dialog itself has put
  // the focus on the control that leads on.
  await page.keyboard.press("Enter");
  await button(dialog(page, "Select a profile to participate"), "Join Group").press("Enter");

  const question = dialog(page, "Enter Password");
  // Typing through the page's keyboard waits for no element, so the dialog must be there first.
  // The field must also have the focus by itself, because nothing clicks it. The line break at the
  // end of the text is typed as Enter and submits it.
  await question.waitFor();
  await page.keyboard.type("half moon\n");
  await question.getByText("The password is wrong.").waitFor();
  await question.getByPlaceholder("Enter password").fill(PASSWORD);
  await page.keyboard.press("Enter");
  await dialog(page, NAME).waitFor({ state: "detached" });
  await page.getByText("2/100 people").waitFor();

  await tile(page).press("Enter");
  await sendText(page, "I'll bring the telescope.");
  await chatWindow(atMina.page).getByText("I'll bring the telescope.").waitFor();
});

test("neither chat, history lines, reactions, board nor members tell her friend who the founder is", async () => {
  const { page } = atDaniel;
  const founder = service.steer.as(mina.id);
  const groupId = String(service.steer.requests("member/join-open-chat")[0]?.body.group_id);
  const { user } = founder.post("/social/v1/account/profile") as { user: { avatar: string } };
  // The search covers the page's whole markup, so a name in a label or a picture's address in an
  // attribute counts as a trace too. It looks once and does not retry: each caller first waits for
  // the content in question, or the check would pass on a page that has not drawn it yet.
  async function expectNoTrace() {
    const shown = await page.locator("body").innerHTML();
    for (const trace of [mina.name, user.avatar]) expect(shown).not.toContain(trace);
  }

  await sendText(atMina.page, "Welcome!");
  await chatWindow(page).getByText("Welcome!").waitFor();
  // This finds the message Daniel sent in the previous test, so that the founder's reaction lands
  // on something of his.
  const own = service.steer
    .messages(groupId)
    .find(({ type, creator_id }) => type === "TEXT" && creator_id === daniel.id);
  founder.react(groupId, own?.message_id ?? 0, "👍");
  // Adding a member makes the chat show a history line, which must name the founder by her mask in
  // square brackets, as in "[Blue Jay]".
  founder.post("/chat/v1/member/add", { group_id: groupId, members: service.steer.addPeople(1) });
  await chatWindow(page).getByText(`[${MASK}]`).waitFor();
  await button(chatWindow(page), /People Who Reacted/).click();
  await page.getByRole("dialog").getByText(MASK).waitFor();
  await expectNoTrace();
  await page.keyboard.press("Escape");

  await button(chatWindow(page), MASK).last().click();
  // The text is there once in the chat already. A count of 2 means that the list of this sender's
  // messages has found it as well.
  await expect.poll(() => page.getByText("Welcome!").count()).toBe(2);
  await expectNoTrace();
  await photograph(page, "open-chat-search-en");
  await button(page, "Completed").click();

  const onBoard = (path: string, body: Record<string, unknown>) => founder.post(`/chat/v1/event/${path}`, body);
  const { categories } = onBoard("category/list", { group_id: groupId }) as { categories: { id: string }[] };
  const post = { group_id: groupId, category_id: categories[0]?.id, title: "Rules", allow_comment: true };
  const { id } = onBoard("create", post) as { id: string };
  onBoard("like", { id });
  onBoard("create-comment", { id, content: { content: "No torches, please." } });
  await boardTab(page).click();
  await postItem(page, "Rules").getByRole("button").first().press("Enter");
  await board(page).getByText("No torches, please.").waitFor();
  await board(page).getByText(MASK).last().waitFor();
  await expectNoTrace();
  await button(board(page), "Back").click();

  await button(chatWindow(page), "Group Settings").click();
  await button(page.getByRole("complementary", { name: "Group Info" }), new RegExp(MASK)).click();
  const card = page.getByRole("dialog").filter({ hasText: "Anonymous Profile" });
  await card.getByText(MASK).waitFor();
  // Counting the buttons exactly makes the test fail as soon as the card of an anonymous member
  // offers one more action.
  expect(await card.getByRole("button").count()).toBe(1);
  await expectNoTrace();
  await page.keyboard.press("Escape");

  // She must still be among the friends to invite, because her absence would reveal that she is an anonymous member.
  await button(page.getByRole("group", { name: "Members" }), "Add").click();
  // Here her real name has to appear, so the check for traces is not made while this dialog is
  // open.
  await page.getByRole("dialog").getByText(mina.name).waitFor();
  await page.keyboard.press("Escape");
});

test("the chat over the tab goes at a press on the menu entry, and when its group is gone", async () => {
  await button(mainMenu(atMina.page), "Community").click();
  await chatWindow(atMina.page).waitFor({ state: "detached" });

  const group_id = service.steer.requests("member/join-open-chat")[0]?.body.group_id;
  service.steer.as(mina.id).post("/chat/v1/group/delete", { group_id });
  await chatWindow(atDaniel.page).waitFor({ state: "detached" });
  // Daniel's search for "moon" is still in place from the second test, so the list ends up empty
  // once the group is gone.
  await atDaniel.page.getByText("No results found.").waitFor();
});

test("scrolling brings the further pages of the popular list", async () => {
  const { page } = atMina;
  // The wheel acts on what lies under the mouse, so the pointer has to rest on the list first.
  await page.getByText("Morning runners").hover();
  await expect
    .poll(async () => {
      // The wheel is turned again at each poll, because a page that arrives makes the list longer
      // and the end moves away.
      await page.mouse.wheel(0, 3000);
      return page.getByText("Học vẽ màu nước").count();
    })
    .toBe(1);
  // First pages are left out, since the list may be opened afresh many times. The rest must be
  // exactly 2 and then 3: a page asked for twice would give 2, 2, 3 and fail.
  const later = service.steer.requests("group/popular-open-chat").filter(({ body }) => body.page_number !== 1);
  expect(later.map(({ body }) => body.page_number)).toEqual([2, 3]);
});

test("neither the password nor its digest is left in a log or on the disk", async () => {
  // The last join request is the one made with the right password. If the wrong attempt was sent
  // too, it stands earlier in the list.
  const digest = String(service.steer.requests("member/join-open-chat").at(-1)?.body.password);
  for (const app of [atMina, atDaniel]) {
    await app.quit();
    // The mask is expected to be readable, which proves that the search can find text in this
    // profile. Without that, finding no password would prove nothing.
    expect(isReadableInProfile(app.profile, MASK)).toBe(true);
    for (const secret of [PASSWORD, digest]) {
      expect(isReadableInProfile(app.profile, secret)).toBe(false);
      expect([...logged, app.output()].join()).not.toContain(secret);
    }
  }
});
