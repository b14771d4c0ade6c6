/** What Mina writes on a board or for a community: it stands once when answers are lost, and outlives stray clicks. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { board, boardTab, postItem } from "@tests/support/board";
import { button } from "@tests/support/button";
import { chatWindow, chooseWindowCount, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

const service = await startService({ sampleChats: false });
const { steer } = service;
const studio = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id] });
steer.addChat({ name: "Picnic", memberIds: [mina.id, daniel.id] });
const choir = steer.addChat({ name: "Choir", memberIds: [daniel.id, mina.id] });
steer.addPosts(choir, daniel.id, 1);
/**
 * The second id belongs to Post 2, the post on which the comment editor writes and whose details
 * it reads back.
 */
const [, talk = ""] = steer.addPosts(studio, daniel.id, 2);

let app: RunningApp;
let page: Page;

beforeAll(async () => {
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
  // A later test removes her from a chat and expects the page to react with no action of hers, so
  // her connection has to be registered first.
  await waitFor("the socket", () => steer.isRegistered(mina.id));
  await chooseWindowCount(page, 2);
  for (const title of ["Studio", "Picnic"]) await openChat(page, title);
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

const dialog = (name: string) => page.getByRole("dialog", { name });
const postTitle = () => dialog("Create post").getByRole("textbox", { name: /^Title/ });
const commentField = () => page.getByRole("textbox", { name: "Write a comment" });
/**
 * Asks the service directly, past the page, so a check does not depend on what the app shows. The
 * answer's type is claimed by the caller and not checked.
 */
const asMina = <Answer>(path: string, body: object = {}) => steer.as(mina.id).post(path, { ...body }) as Answer;

/** Longer than the time in which a button takes repeated presses for one. */
const HUMAN_PACE = { interval: 700 };

/**
 * Clicks again until the dialog is there, but not once it is visible, so nothing behind an open
 * dialog is pressed. A click whose dialog is not up yet counts as a miss, and the next try comes
 * 700 ms later.
 */
async function openDialog(opener: Locator, name: string) {
  const press = async () => {
    if (!(await dialog(name).isVisible())) await opener.click();
    return dialog(name).isVisible();
  };
  await expect.poll(press, HUMAN_PACE).toBe(true);
}

async function openTab(name: string) {
  // Dialogs can lie on top of each other, as the category editor's two do, so Escape is pressed
  // until none is left and the menu can be reached.
  while (await page.getByRole("dialog").count()) await page.keyboard.press("Escape");
  await button(mainMenu(page), name).click();
}

async function openBoard() {
  await openTab("Chat");
  if (!(await board(page).isVisible())) await boardTab(page, 1).click();
  await postItem(page, "Post 1").waitFor();
}

async function openPost(title: string) {
  await openBoard();
  await postItem(page, title).getByText(title, { exact: true }).click();
  await commentField().waitFor();
}

/**
 * What the tests need to know of a kind of entry, so that one test body serves them all. The tests
 * call open again and again, from whatever state the last step left, and it has to reach the same
 * field without clearing it.
 */
interface Editor {
  /** The request that creates the entry, and the one that lists what exists. */
  path: string;
  /**
   * Its answers are dropped too in the lost-answer case, to keep the app from finding its entry
   * before the connection is back.
   */
  listPath: string;
  open(): Promise<void>;
  write(text: string): Promise<void>;
  read(): Promise<string>;
  submit(): Promise<void>;
  /** The texts that the service has stored, as another device of hers reads them. */
  stored(): (string | undefined)[];
}

/**
 * The keys name the tests, and the table of ways out looks editors up by them, so a renamed key
 * has to change there too.
 */
const editors: Record<string, Editor> = {
  post: {
    path: "event/create",
    listPath: "event/list",
    async open() {
      await openBoard();
      await openDialog(button(board(page), "Create post"), "Create post");
    },
    async write(text) {
      // The text goes into both fields because stored reads the titles while read looks at the
      // content.
      await postTitle().fill(text);
      await dialog("Create post").getByRole("textbox", { name: "Content" }).fill(text);
    },
    read: () => dialog("Create post").getByRole("textbox", { name: "Content" }).inputValue(),
    // With force, the click skips Playwright's wait for a button that can take it. The second
    // press comes while the first request is still out, when that wait might not end.
    submit: () => button(dialog("Create post"), "Save").last().click({ force: true }),
    stored: () =>
      asMina<{ events: { title: string }[] }>("/chat/v1/event/list", { group_id: studio }).events.map(
        ({ title }) => title,
      ),
  },
  comment: {
    path: "event/create-comment",
    listPath: "event/detail",
    open: () => openPost("Post 2"),
    write: (text) => commentField().fill(text),
    read: () => commentField().inputValue(),
    submit: () => commentField().press("Enter"),
    stored: () =>
      asMina<{ comments: { content: { content: string } }[] }>("/chat/v1/event/detail", { id: talk }).comments.map(
        ({ content }) => content.content,
      ),
  },
  category: {
    path: "event/category/create",
    listPath: "event/category/list",
    async open() {
      await openBoard();
      await openDialog(button(board(page), "Set category"), "Set category");
      await openDialog(button(dialog("Set category"), "Add category").first(), "Detailed list");
    },
    async write(text) {
      await dialog("Detailed list")
        .getByRole("button", { name: /^Category name/ })
        .click();
      // The input for the name opens from a button, and Enter hands the text back to it. So read
      // looks at the button's text, which may hold more than the name, and the tests ask whether
      // it contains the text.
      await page.getByPlaceholder("Input category name").fill(text);
      await page.keyboard.press("Enter");
    },
    read: () =>
      dialog("Detailed list")
        .getByRole("button", { name: /^Category name/ })
        .innerText(),
    submit: () => button(dialog("Detailed list"), "Save").click({ force: true }),
    stored: () =>
      asMina<{ categories: { title: string }[] }>("/chat/v1/event/category/list", { group_id: studio }).categories.map(
        ({ title }) => title,
      ),
  },
  profile: {
    path: "profile-anonymous/create",
    listPath: "profile-anonymous/get-list-profile-anonymous",
    async open() {
      await openTab("Community");
      await openDialog(button(page, "Anonymous Profile"), "Anonymous Profile");
      await openDialog(button(dialog("Anonymous Profile"), "Create multi-profile"), "Create multi-profile");
    },
    write: (text) => dialog("Create multi-profile").getByRole("textbox").fill(text),
    read: () => dialog("Create multi-profile").getByRole("textbox").inputValue(),
    submit: () => button(dialog("Create multi-profile"), "Save").click({ force: true }),
    stored: () =>
      asMina<{ profile_anonymous_list: { name: string }[] }>(
        "/social/v1/profile-anonymous/get-list-profile-anonymous",
      ).profile_anonymous_list.map(({ name }) => name),
  },
  community: {
    path: "group/create",
    listPath: "group/list",
    async open() {
      await openTab("Community");
      await openDialog(button(page, "Create new"), "Create community");
      // Her own profile, without which nothing is created.
      await dialog("Create community").getByRole("radio", { name: mina.name }).waitFor();
    },
    write: (text) => dialog("Create community").getByPlaceholder("Community name").fill(text),
    read: () => dialog("Create community").getByPlaceholder("Community name").inputValue(),
    submit: () => button(dialog("Create community"), "Create").click({ force: true }),
    stored: () => asMina<{ groups: { name: string }[] }>("/chat/v1/group/list").groups.map(({ name }) => name),
  },
};

test.each(Object.entries(editors))(
  "a new %s is made once by two presses, whatever becomes of the answers",
  async (_, editor) => {
    const countOf = (text: string) => editor.stored().filter((each) => each === text).length;
    const requests = () => steer.requests(editor.path).length;

    await editor.open();
    await editor.write("Slow answer");
    // Set before the first press, so that its request is surely caught. The second press falls
    // between arrived and release, when the app knows nothing of the outcome yet.
    const held = steer.hold(editor.path);
    await editor.submit();
    await held.arrived;
    await editor.submit();
    held.release();
    await expect.poll(() => countOf("Slow answer")).toBe(1);
    await page.getByRole("progressbar").waitFor({ state: "detached" });

    await editor.open();
    await editor.write("Lost answer");
    // The service stores the entry but its answer is lost, so from the page this looks the same as
    // a request that never arrived.
    steer.drop(editor.path, { afterActing: true });
    const before = requests();
    // The app then looks for its own entry, and gets no answer to that either.
    steer.drop(editor.listPath, { times: Infinity });
    await editor.submit();
    await page
      .getByText(/Cannot connect/)
      .first()
      .waitFor();
    steer.clearFaults();
    // Pressed until no connection error is left, since a single press may fall into the time in
    // which a button ignores it.
    const pressAgain = async () => {
      await editor.submit();
      await page.getByRole("progressbar").waitFor({ state: "detached" });
      return page.getByText(/Cannot connect/).count();
    };
    await expect.poll(pressAgain, HUMAN_PACE).toBe(0);
    // Each text is stored once, and the last 1 says how: for all the presses on "Lost answer", one
    // create request went out. The retry settled on the stored entry and did not ask for another.
    expect([countOf("Slow answer"), countOf("Lost answer"), requests() - before]).toEqual([1, 1, 1]);
  },
);

type Way = [name: string, leave: () => Promise<unknown>];

const OUT_OF_A_DIALOG: Way[] = [
  ["a click beside it", () => page.mouse.click(5, 5)],
  ["Escape", () => page.keyboard.press("Escape")],
];

test.each<[string, Way[]]>([
  ["post", OUT_OF_A_DIALOG],
  ["category", OUT_OF_A_DIALOG],
  ["profile", OUT_OF_A_DIALOG],
  ["community", OUT_OF_A_DIALOG],
  [
    "comment",
    [
      ["another post", () => postItem(page, "Post 1").getByText("Post 1", { exact: true }).click()],
      ["Back", () => button(board(page), "Back").click()],
      ["another tab", () => openTab("Friends")],
      [
        "another chat's board",
        async () => {
          await button(board(page), "Back").click();
          await openChat(page, "Picnic");
        },
      ],
    ],
  ],
])("a %s in writing outlives every way out, and nothing of it a sign-out", async (name, ways) => {
  const editor = editors[name] as Editor;
  await editor.open();
  // Written once, before the loop. Each way out has to keep the same text that the ways before it
  // have kept, because a lost one is not written again.
  await editor.write("Half a thought");
  for (const [way, leave] of ways) {
    await leave();
    await editor.open();
    await expect.poll(editor.read, { message: way }).toContain("Half a thought");
  }
  while (await page.getByRole("dialog").count()) await page.keyboard.press("Escape");
  await signOut(page);
  await signIn(page, mina);
  // The windows are set up anew after the sign-in. The editors rely on Studio being in window 1,
  // here and in the tests that follow.
  await chooseWindowCount(page, 2);
  for (const title of ["Studio", "Picnic"]) await openChat(page, title);
  await editor.open();
  expect(await editor.read()).not.toContain("Half a thought");
});

test("who is removed from a group in the middle of a sentence finds it again after being invited anew", async () => {
  async function openChoirBoard() {
    if (await board(page).isVisible()) await button(board(page), "Back").click();
    await openChat(page, "Choir");
    // Choir may open in either window, so both are asked and the title picks the right one.
    await chatWindow(page, 1).or(chatWindow(page, 2)).filter({ hasText: "Choir" }).getByTitle("Noticeboard").click();
    await postItem(page, "Post 1").getByText("Post 1", { exact: true }).click();
    await commentField().waitFor();
  }
  const asDaniel = (path: string) => steer.as(daniel.id).post(path, { group_id: choir, members: [mina.id] });

  await openTab("Chat");
  await openChoirBoard();
  // Two drafts are open at the removal: a comment under a post and, in a dialog above the board,
  // the title of a new post.
  await commentField().fill("I sing the alto");
  await openDialog(button(board(page), "Create post"), "Create post");
  await postTitle().fill("Alto parts");
  asDaniel("/chat/v1/member/remove");
  // The board goes without a press of hers, yet the dialog over it stays, with its text.
  await board(page).waitFor({ state: "detached" });
  expect(await postTitle().inputValue()).toBe("Alto parts");
  await page.keyboard.press("Escape");

  asDaniel("/chat/v1/member/add");
  await openChoirBoard();
  expect(await commentField().inputValue()).toBe("I sing the alto");
  await openDialog(button(board(page), "Create post"), "Create post");
  expect(await postTitle().inputValue()).toBe("Alto parts");
  await button(dialog("Create post"), "Close").click();
});

test("the post editor takes what is typed while its categories are being fetched", async () => {
  await openBoard();
  // Two seconds without categories. The typing goes to whatever has the focus, so the title has to
  // take it without waiting for the list.
  steer.delay("event/category/list", 2000);
  await openDialog(button(board(page), "Create post"), "Create post");
  await postTitle().waitFor();
  await page.keyboard.type("Typed at once");
  expect(await postTitle().inputValue()).toBe("Typed at once");
  await dialog("Create post").getByText("General").waitFor();
});

test("signing out of the community tab asks for nothing more", async () => {
  await openTab("Community");
  // This community was made by the first table of tests, so the test cannot run on its own.
  await page.getByRole("group", { name: "My communities" }).getByText("Slow answer").waitFor();
  const searches = () => steer.requests("group/popular-open-chat").length;
  const before = searches();
  await signOut(page);
  await signIn(page, daniel);
  // The difference counts the searches from just before the sign-out until Daniel is in. A request
  // sent in between would show here, or as a message about permission.
  expect([searches() - before, await page.getByText("You do not have permission").count()]).toEqual([0, 0]);
});
