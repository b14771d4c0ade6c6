/*
 * Measures the side panel of a chat in two ways: how long it takes to open in a chat of 20,000
 * messages compared with one of 200, and how evenly its grid of 2,000 pictures scrolls. Both run
 * on a page that withChats provides. The two compared chats are sent the same pictures, documents
 * and links, so what differs is the length of the history before them. The long history must be
 * stored before the first timing, or storing would still go on during the rounds.
 */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { chatWindow, openChat } from "@tests/support/chat";
import type { Page } from "playwright-core";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { withChats } from "./measureConversation";
import { latePercentOf } from "./measureList";

const ROUNDS = 31;
const HELD = 60;
const STORED_PICTURES = 2_000;

const settingsTab = (page: Page) => chatWindow(page).getByRole("button", { name: "Group Settings" });

/** Runs in the page. Measures from the press until the counts and the row of pictures are laid out. */
async function timePress(tab: HTMLElement, count: number): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const start = performance.now();
  await new Promise<void>((resolve) => {
    const changes = new MutationObserver(() => {
      const panel = document.querySelector("aside");
      // Both conditions are needed, since the counts and the pictures may arrive at different
      // times. An image without height is not laid out yet.
      if (!panel?.textContent.includes(`Link (${count})`) || !panel.querySelector("img")?.offsetHeight) return;
      changes.disconnect();
      resolve();
    });
    // Observed before the click, so that no change is missed.
    changes.observe(document.body, { childList: true, subtree: true });
    tab.click();
  });
  return performance.now() - start;
}

async function timeOpening(page: Page, name: string): Promise<number> {
  await openChat(page, name);
  // The newest link shows that the chat itself is drawn, so that work is not counted as the
  // panel's.
  await chatWindow(page).getByText(`link.example/${HELD}`).first().waitFor();
  const time = await settingsTab(page).evaluate(timePress, HELD);
  await page.keyboard.press("Escape");
  return time;
}

export const measurePanel: Measurement = () =>
  withChats(
    (steer, memberIds) => {
      const writer = steer.as(daniel.id);
      for (const [name, length] of Object.entries({ Long: 20_000, Short: 200 })) {
        // Leaves room for the 180 messages sent below, three for each number: 19,820 are generated
        // for the long chat and 20 for the short one.
        const groupId = steer.addChat({ name, memberIds, messages: length - 3 * HELD });
        for (let number = 1; number <= HELD; number++) {
          const url = `https://link.example/${number}`;
          for (const type of ["MEDIA", "DOCUMENT"])
            writer.send(groupId, "", { type, content: { files: [steer.addPicture(number)] } });
          writer.send(groupId, url, { content: { message: url, webContent: { url } } });
        }
        steer.as(mina.id).see(groupId);
      }
    },
    async (page) => {
      await openChat(page, "Long");
      // The history is stored from the newest message on, so when a search finds the oldest text, everything is stored.
      await page.getByRole("searchbox", { name: "Enter search term" }).fill("#2 ");
      await page.getByRole("region", { name: "Search Results" }).waitFor({ timeout: 180_000 });
      await page.getByRole("button", { name: "Completed" }).click();
      // Not measured, because the first opening loads the code.
      await timeOpening(page, "Short");

      const { time, ratio } = await compareInTurns(
        ROUNDS,
        () => timeOpening(page, "Long"),
        () => timeOpening(page, "Short"),
      );
      return { "panel.open.ms": time, "panel.open.ratio": atMost(1.2, ratio) };
    },
  );

/** Runs in the page, on the tab with the grid. Scrolls evenly to its end, and returns each frame's duration. */
async function scrollThrough(tab: HTMLElement): Promise<number[]> {
  // Sees only a style set on the element itself, not one from a style sheet.
  const scroller = [...tab.querySelectorAll("div")].find((box) => box.style.overflowY === "auto");
  if (!scroller) throw new Error("The tab holds no list.");
  const durations: number[] = [];
  let lastTime = await new Promise(requestAnimationFrame);
  while (scroller.scrollTop + scroller.clientHeight < scroller.scrollHeight - 1) {
    // A fixed step, unlike the screen per frame in the other scrollThrough: 12,000 pixels take 100
    // frames.
    scroller.scrollTop += 120;
    const time = await new Promise(requestAnimationFrame);
    durations.push(time - lastTime);
    lastTime = time;
  }
  return durations;
}

export const measureStorage: Measurement = () =>
  withChats(
    (steer, memberIds) =>
      void steer.addChat({ name: "Pictures", memberIds, messages: STORED_PICTURES, content: "pictures" }),
    async (page) => {
      await openChat(page, "Pictures");
      await settingsTab(page).click();
      // The number in the name makes this wait until all pictures are counted.
      await page.getByRole("button", { name: `Photo/Video (${STORED_PICTURES})` }).click({ timeout: 60_000 });
      const tab = page.getByRole("tabpanel");
      // Without this wait, the scrolling box might not exist yet, and scrollThrough would throw.
      await tab.getByRole("heading").first().waitFor();
      return { "storage.late.percent": atMost(1, latePercentOf(await tab.evaluate(scrollThrough))) };
    },
  );
