/** The board over the chat windows, in Mina's app. */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { board, boardTab, postItem, untilIdle } from "@tests/support/board";
import { button } from "@tests/support/button";
import { chooseWindowCount, messageField, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * The tests share one page and one service. Each test but the last ends by leaving the board with
 * "Back", so that the next can open it from the tab again. The last one takes Mina out of the hike
 * group and so has to stay behind any test that needs her there.
 */
let service: LocalService;
let app: RunningApp;
let page: Page;

beforeAll(async () => {
  service = await startService();
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
  await chooseWindowCount(page, 2);
  // The order of opening settles the numbers used below: "Weekend hike" stands in window 1 and
  // "Design studio" in window 2.
  await openChat(page, "Weekend hike");
  await openChat(page, "Design studio");
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

const { studio, hike } = sampleChatIds;
const chips = () => board(page).getByRole("group", { name: "Board category" });
const chipTitles = () => chips().getByRole("button").allInnerTexts();

/** Turns the mouse wheel until the row is drawn, and resolves when it has come to rest. */
async function scrollTo(row: Locator) {
  // Rows far from view are not in the page at all, so a count of 0 means the wheel must turn
  // further. Once the row exists the wheel stays still, and the poll ends at 1. Callers must have
  // put the mouse over the list beforehand.
  const turn = async () => {
    if (!(await row.count())) await page.mouse.wheel(0, 1000);
    return row.count();
  };
  await expect.poll(turn).toBe(1);
  await row.scrollIntoViewIfNeeded();
}

test("the board is that of its own window, and leaves the chats beneath unread and as they were", async () => {
  await messageField(page, 2).fill("Half a thought");
  // The focus is moved to the other window on purpose, so that its return to window 2 at the end
  // is the board's doing.
  await messageField(page, 1).click();
  await boardTab(page, 2).click();
  await button(postItem(page, "Hanging plan for the spring exhibition"), "Like 4").click();
  await button(board(page), "Like 5").waitFor();
  // This message arrives while the board covers the chat. Its id is the mark against which the
  // read position is compared, before and after the board is closed.
  const { message_id } = service.steer.as(daniel.id).send(studio, "Beneath the board");
  await photograph(page, "board-list");

  await postItem(page, "Hanging plan for the spring exhibition").getByRole("button").first().press("Enter");
  await board(page).getByText("Do we need the long ladder?").waitFor();
  await page.keyboard.press("Tab");
  await page.keyboard.press("Tab");
  expect(await button(board(page), "Close").evaluate((element) => element === document.activeElement)).toBe(true);
  // A post is marked as seen only after it has been open for a moment.
  await waitFor("the post's seen mark", () => service.steer.requests("event/seen").length > 0);
  // Choosing another category takes the post out of the list, yet the open post beside it must
  // stay, as its comment shows.
  await button(chips(), "Gallery").click();
  await postItem(page, "Hanging plan for the spring exhibition").waitFor({ state: "detached" });
  await board(page).getByText("Do we need the long ladder?").waitFor();
  await photograph(page, "board-post");
  // A read position below the new message's id means it is still unread, although the board of the
  // same group has been in use meanwhile.
  expect(service.steer.member(studio, mina.id)?.latestSeen).toBeLessThan(message_id);

  await button(board(page), "Back").click();
  await expect.poll(() => messageField(page, 2).evaluate((field) => field === document.activeElement)).toBe(true);
  expect(await messageField(page, 2).inputValue()).toBe("Half a thought");
  // With the board gone the chat is in view again, and the read position now has to catch up with
  // the message.
  await expect.poll(() => service.steer.member(studio, mina.id)?.latestSeen).toBe(message_id);
});

test("the owner moves, makes and deletes categories", async () => {
  await boardTab(page, 2).click();
  await postItem(page, "Morning light in Đà Lạt").waitFor();
  // A drag aims at positions measured on the page, so the chips must have stopped moving before it
  // begins.
  await untilIdle(page);
  await button(chips(), "Gallery").dragTo(button(chips(), "General"));
  await expect.poll(chipTitles).toEqual(["All", "Gallery", "General", "Market", "Notices", "Leads"]);

  await button(board(page), "Set category").click();
  await button(page.getByRole("listitem", { name: "Gallery" }), "Delete category").click();
  await button(page.getByRole("alertdialog"), "Confirm").click();
  await page.getByRole("listitem", { name: "Gallery" }).waitFor({ state: "detached" });
  await photograph(page, "board-categories");
  await button(page, "Add category").first().click();
  await page.getByRole("button", { name: /^Category name/ }).click();
  await page.getByPlaceholder("Input category name").fill("Recipes");
  await page.keyboard.press("Enter");
  await photograph(page, "board-category-form");
  await button(page, "Save").click();
  await page.getByRole("listitem", { name: "Recipes" }).waitFor();
  await button(page.getByRole("dialog"), "Close").click();
  // Against the order after the drag, "Gallery" is gone and "Recipes" has joined at the end, while
  // the others keep their places.
  expect(await chipTitles()).toEqual(["All", "General", "Market", "Notices", "Leads", "Recipes"]);
  expect(await button(chips(), "All").getAttribute("aria-pressed")).toBe("true");
  await button(board(page), "Back").click();
});

test("in a narrow window the post takes the list's place, and gives it back with the keyboard", async () => {
  // The size is kept because the later tests use the same page and need the wide layout back.
  const size = await page.evaluate(() => ({ width: innerWidth, height: innerHeight }));
  await boardTab(page, 2).click();
  const title = postItem(page, "Small etching press for sale").getByRole("button").first();
  await title.waitFor();
  await untilIdle(page);
  await page.setViewportSize({ ...size, width: 830 });
  await title.press("Enter");
  await board(page).getByText("Ten years old and still true.").waitFor();
  expect(await chips().isVisible()).toBe(false);
  await photograph(page, "board-narrow");
  await button(board(page), "Close").press("Enter");
  // Closing the post must return the focus to the title that opened it, so that someone using the
  // keyboard goes on from the same place in the list.
  expect(await title.evaluate((element) => element === document.activeElement)).toBe(true);
  await button(board(page), "Back").click();
  await page.setViewportSize(size);
});

test("of a thousand comments only those near view are drawn, a like redraws none, and later ones move none", async () => {
  const [id] = service.steer.addPosts(studio, daniel.id, 1);
  const comment = (content: string) =>
    service.steer.as(daniel.id).post("/chat/v1/event/create-comment", { id, content: { content } });
  // All thousand are made before the post is opened, so they belong to its first loading and do
  // not arrive one by one.
  for (let number = 1; number <= 1000; number++) comment(`Reply ${number}`);
  await boardTab(page, 2).click();
  await postItem(page, "Post 1").getByText("Post 1", { exact: true }).click();
  const comments = page.getByRole("list", { name: "Comments" });
  await comments.getByText("Reply 1000").waitFor();
  await untilIdle(page);
  expect(await comments.getByRole("listitem").count()).toBeLessThan(50);

  const heart = button(board(page), "Like").last();
  // The handle keeps the counting object alive in the page, where the observers go on adding to
  // it. A plain evaluate would hand back a copy with both counts still at zero.
  const changes = await comments.evaluateHandle((list) => {
    const seen = { comments: 0, heart: 0 };
    const redraws = { childList: true, characterData: true, subtree: true };
    new MutationObserver((records) => (seen.comments += records.length)).observe(list, redraws);
    const like = [...document.querySelectorAll("[aria-pressed]")].find((each) => each.ariaLabel === "Like");
    if (like)
      new MutationObserver((records) => (seen.heart += records.length)).observe(like, {
        attributeFilter: ["aria-pressed"],
      });
    return seen;
  });
  await heart.click();
  await board(page).getByRole("img", { name: mina.name }).waitFor();
  await untilIdle(page);
  // No change may reach the comments, and the heart's pressed state may be written only once.
  // Switching on, back off and on again would count 3.
  expect(await changes.jsonValue()).toEqual({ comments: 0, heart: 1 });

  // The filter matches parts of a text, so the number must not begin a longer one: "Reply 97"
  // would also match 970 to 979, while "Reply 970" fits one comment of the thousand.
  const reply = comments.getByRole("listitem").filter({ hasText: "Reply 970" });
  await comments.getByText("Reply 1000").hover();
  await scrollTo(reply);
  const place = await reply.boundingBox();
  // She gets these only with the answer to her own comment.
  for (let number = 1; number <= 20; number++) comment(`Later ${number}`);
  await button(reply, "Reply").click();
  await page.keyboard.type("Mine\n");
  await comments.getByText("Mine").waitFor();
  // Twenty-one comments have been added below by now, and the row must not have shifted. With 0
  // digits of precision, a difference of less than half a pixel passes.
  expect((await reply.boundingBox())?.y).toBeCloseTo(place?.y ?? 0, 0);
  await button(board(page), "Back").click();
});

test("a member cannot open a post without rights, reads a long board to its end, and loses it with the group", async () => {
  const owner = (path: string, body: object) =>
    service.steer.as(daniel.id).post(`/chat/v1/${path}`, { group_id: hike, ...body });
  service.steer.addPosts(hike, daniel.id, 120);
  const permissions = [{ role_id: `${hike}_MEMBER`, permission: "NO_PERMISSION" }];
  // The permission is taken away before Mina opens the board, so that her click on a post brings
  // up the notice in place of the post.
  owner("event/category/update", { id: `${hike}_general`, permissions });

  await boardTab(page, 1).click();
  await postItem(page, "Post 1").click();
  await button(page.getByRole("alertdialog", { name: "Notice" }), "Confirm").click();
  // The owner could drag this chip in the other group; for a mere member the attribute must be
  // missing altogether.
  expect(await button(chips(), "General").getAttribute("draggable")).toBeNull();

  await postItem(page, "Post 2").hover();
  await scrollTo(postItem(page, "Post 120"));
  // The removal comes from the owner's side while her board is open, and it has to close without
  // any action of hers.
  owner("member/remove", { members: [mina.id] });
  await board(page).waitFor({ state: "detached" });
});
