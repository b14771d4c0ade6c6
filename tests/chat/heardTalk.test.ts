/** A talk as somebody hears it who works with the keyboard and a screen reader. */
import { startService } from "@local/service/startService";
import { messageField, openChat, sendText } from "@tests/support/chat";
import { hasFocus } from "@tests/support/hasFocus";
import { launchApp } from "@tests/support/launchApp";
import { signIn } from "@tests/support/signIn";
import type { Locator, Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";

/** Runs in the page. Collects what is said without being asked for, in its order. */
function listen() {
  // The same array hangs on window and stays in the observer's closure, so the test can empty it
  // with splice while later lines still arrive in it. Assigning a new array to window would cut
  // the two apart.
  const heard: string[] = [];
  Object.assign(window, { heard });
  const say = (region: Element) => region.textContent && heard.push(region.textContent);
  new MutationObserver((changes) => {
    for (const { target, addedNodes } of changes) {
      // A characterData change has the text node itself as its target. Text nodes have no
      // closest(), so the search for a region starts at the parent.
      const around = target instanceof Element ? target : target.parentElement;
      const region = around?.closest(
        "[aria-live=polite], [aria-live=assertive], [role=status], [role=alert], [role=log]",
      );
      // A status or alert is read whole, even if one word in it changed; emptying it says nothing,
      // as say() skips empty text. Other live regions give just their added nodes, so text edited
      // in place within a log is not said.
      if (region?.matches("[role=status], [role=alert]")) say(region);
      else if (region) for (const node of addedNodes) heard.push(node.textContent ?? "");
      // Of the regions that come with their text, only alerts are said.
      else
        for (const node of addedNodes)
          if (node instanceof Element) for (const alert of node.querySelectorAll("[role=alert]")) say(alert);
    }
  }).observe(document.body, { childList: true, characterData: true, subtree: true });
}

/** What a screen reader says of the element with the focus. */
async function describeFocus(page: Page): Promise<string> {
  // The name, role and description come from the browser's own accessibility tree over the
  // DevTools protocol, which ties this to Chromium. The focused element is fetched as a remote
  // object, and its objectId then picks the node in the tree.
  const session = await page.context().newCDPSession(page);
  const { result } = await session.send("Runtime.evaluate", { expression: "document.activeElement" });
  const { nodes } = await session.send("Accessibility.getPartialAXTree", {
    objectId: result.objectId,
    fetchRelatives: false,
  });
  await session.detach();
  const [node] = nodes;
  const texts = [node?.name?.value, node?.role?.value, node?.description?.value];
  // Missing parts drop out, so a menu item without a description reads "Reply, menuitem". The
  // first clock time becomes 12:00, which keeps the expected lines independent of when the test
  // runs.
  return texts
    .filter(Boolean)
    .join(", ")
    .replace(/\d\d:\d\d/, "12:00");
}

test("a talk with a reply, a recall, a failure and a search is heard as a conversation", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { steer, accounts } = service;
  const [mina, daniel] = accounts;
  const memberIds = [mina.id, daniel.id];
  const lake = steer.addChat({ name: "Lake", memberIds, messages: 0 });
  const work = steer.addChat({ name: "Work", memberIds, messages: 0 });
  const app = await launchApp({ service });
  onTestFinished(app.close);
  const { page } = app;
  await signIn(page, mina);
  await openChat(page, "Lake");
  const messages = page.getByRole("region", { name: "Messages in Lake" });
  await messages.getByText("created group").waitFor();
  await messageField(page).focus();
  // Listening starts once the chat has loaded and the field has the focus, so nothing said while
  // opening gets into the talk. The function is sent to the page as source text and therefore must
  // not use anything defined outside itself.
  await page.evaluate(listen);

  // Spoken lines and focus notes share one list, so the final comparison also checks how they
  // follow each other. Spoken lines enter it at a hear(), not at the moment they are said.
  const talk: string[] = [];
  const noteFocus = async (cause: string) => talk.push(`[${cause}] ${await describeFocus(page)}`);
  async function press(key: string) {
    await page.keyboard.press(key);
    await noteFocus(key);
  }
  /** Waits until so many lines were said. */
  async function hear(count = 1) {
    await expect.poll(() => page.evaluate(() => Reflect.get(window, "heard").length)).toBeGreaterThanOrEqual(count);
    // Copying and emptying happen in one step within the page, so no line can slip in between.
    // Lines beyond the awaited count are taken as well and would show up in the comparison.
    talk.push(...(await page.evaluate(() => Reflect.get(window, "heard").splice(0))));
  }
  async function answer(text: string) {
    const message = steer.as(daniel.id).send(lake, text);
    await hear();
    return message;
  }
  async function write(text: string, lines?: number) {
    await sendText(page, text);
    // When lines is left out, undefined reaches hear() and its default of 1 applies.
    await hear(lines);
  }
  async function goBackTo(place: Locator) {
    // The stops on the way are not noted, so the talk doesn't depend on how many controls lie
    // between. The loop has no limit of its own: if the place can't be reached, the test's timeout
    // ends it.
    while (!(await hasFocus(place))) await page.keyboard.press("Shift+Tab");
    await noteFocus("Shift+Tab");
  }

  await answer("Shall we go to the lake?");
  await write("Yes, on Friday");
  await answer("Who has a tent?");
  // This goes to the other chat just before the next answer. Had it been said, a later hear()
  // would have collected it, and the expected talk has no such line.
  steer.as(daniel.id).send(work, "Nobody at the lake needs this");
  const recalled = await answer("My brother comes, too");

  await goBackTo(messages);
  await press("ArrowUp");
  await page.keyboard.press("Enter");
  // The menu has to be there before the focus is noted, which is why press() isn't used: it would
  // describe the focus right after the key.
  await page.getByRole("menuitem").first().waitFor();
  await noteFocus("Enter");
  await page.keyboard.press("Enter");
  await page.getByRole("group", { name: "Reply Daniel Reed" }).waitFor();
  // The reply group can appear before the focus has moved to the field, so the focus is polled on
  // its own.
  await expect.poll(() => hasFocus(messageField(page))).toBe(true);
  await noteFocus("Enter");
  await write("My sister has one");

  await goBackTo(messages);
  await press("ArrowUp");
  // The recalled message is the one with the focus. Its actions button goes, and the note shows
  // the focus on the article instead. Anything said about the recall would be picked up by the
  // next hear() and break the comparison.
  steer.as(daniel.id).recall(lake, recalled.message_id);
  await messages.getByText("Message has been recalled.").waitFor();
  await noteFocus("recall");

  steer.fail("message/send", { code: 403, message: "You cannot send messages to this user." });
  // The failure is said in two lines: the reason from the service, then "Not sent: Why not?".
  await write("Why not?", 2);
  await write("Which train do we take?");
  await answer("The train at nine");
  await write("See you there");
  await answer("Until Friday");
  // The unread count is part of what a row says, as in "Unread: 1" above. It must be gone before
  // the walk, or the lines would vary with the timing of the receipts.
  await expect.poll(() => messages.getByText(/^Unread/).count()).toBe(0);
  await goBackTo(messages);
  // The walk starts at "Why not?", which stays at the bottom below messages sent after it. Ten
  // steps lead from "Until Friday" up to the line about the created group.
  for (let steps = 0; steps < 10; steps++) await press("ArrowUp");

  const search = page.getByRole("searchbox", { name: "Enter search term" });
  await search.fill("train");
  await search.press("Enter");
  await hear();
  await goBackTo(page.getByRole("region", { name: "Search Results" }));
  // Both messages with "train" are found. Tab lands on "Which train do we take?", and ArrowUp from
  // there reaches the later "The train at nine".
  await press("ArrowUp");

  expect(talk).toEqual([
    "Daniel Reed: Shall we go to the lake?",
    "Sent: Yes, on Friday",
    "Daniel Reed: Who has a tent?",
    "Daniel Reed: My brother comes, too",
    "[Shift+Tab] Daniel Reed My brother comes, too 12:00 Message actions, button",
    "[ArrowUp] Daniel Reed Who has a tent? 12:00 Message actions, button",
    "[Enter] Reply, menuitem",
    "[Enter] Message to Lake, textbox, Reply Daniel Reed Who has a tent?",
    "Sent: My sister has one",
    "[Shift+Tab] Mina Park Reply to Daniel Reed Who has a tent? My sister has one 12:00 Unread: 1 Message actions, button",
    "[ArrowUp] Daniel Reed My brother comes, too 12:00 Message actions, button",
    "[recall] Daniel Reed Message has been recalled. 12:00, article",
    "You cannot send messages to this user.",
    "Not sent: Why not?",
    "Sent: Which train do we take?",
    "Daniel Reed: The train at nine",
    "Sent: See you there",
    "Daniel Reed: Until Friday",
    "[Shift+Tab] Mina Park Why not? 12:00 Not sent Message actions, button",
    "[ArrowUp] Daniel Reed Until Friday 12:00 Message actions, button",
    "[ArrowUp] Mina Park See you there 12:00 Message actions, button",
    "[ArrowUp] Daniel Reed The train at nine 12:00 Message actions, button",
    "[ArrowUp] Mina Park Which train do we take? 12:00 Message actions, button",
    "[ArrowUp] Mina Park Reply to Daniel Reed Who has a tent? My sister has one 12:00 Message actions, button",
    "[ArrowUp] Daniel Reed Message has been recalled. 12:00, article",
    "[ArrowUp] Daniel Reed Who has a tent? 12:00 Message actions, button",
    "[ArrowUp] Mina Park Yes, on Friday 12:00 Message actions, button",
    "[ArrowUp] Daniel Reed Shall we go to the lake? 12:00 Message actions, button",
    "[ArrowUp] 12:00 [Mina Park] created group, article",
    "Search results: 2",
    "[Shift+Tab] Mina Park Which train do we take? 12:00 Message actions, button",
    "[ArrowUp] Daniel Reed The train at nine 12:00 Message actions, button",
  ]);
});
