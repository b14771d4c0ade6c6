import { daniel } from "@local/service/sample/samplePeople";
import type { Steering } from "@local/service/steering/createSteering";
import { board, boardTab, untilIdle } from "@tests/support/board";
import { openChat } from "@tests/support/chat";
import type { Page } from "playwright-core";
import type { Measurement } from "./Measurement";
import { withChats } from "./measureConversation";
import { median } from "./median";

const ROUNDS = 15;
const LIKES = 5;

/** Runs in the page. Measures from the press until the first posts are laid out. */
async function timeOpening(tab: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const start = performance.now();
  await new Promise<void>((resolve) => {
    const changes = new MutationObserver(() => {
      if (!document.querySelector<HTMLElement>("article[aria-label='Post 1']")?.offsetHeight) return;
      changes.disconnect();
      resolve();
    });
    changes.observe(document.body, { childList: true, subtree: true });
    tab.click();
  });
  return performance.now() - start;
}

/** Runs in the page. Measures from the end of the answer until the heart has changed. */
async function timeLike(heart: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  performance.clearResourceTimings();
  await new Promise((resolve) => {
    new MutationObserver(resolve).observe(heart, { attributeFilter: ["aria-pressed"] });
    heart.click();
  });
  const end = performance.now();
  const answer = performance.getEntriesByType("resource").find(({ name }) => name.endsWith("like"));
  if (!answer) throw new Error("No like was answered.");
  return end - answer.startTime - answer.duration;
}

async function timeBoard(page: Page, steer: Steering, name: string, isStored = true) {
  await openChat(page, name);
  const list = steer.hold("event/list");
  if (!isStored) list.release();
  const open = await boardTab(page).evaluate(timeOpening);
  await list.arrived;
  const answered = isStored && page.waitForResponse(/event\/list$/);
  list.release();
  if (answered) await (await answered).finished();
  await untilIdle(page);

  const likes: number[] = [];
  for (let place = 0; place < LIKES; place++) {
    likes.push(await board(page).getByRole("button", { name: /^Like/ }).nth(place).evaluate(timeLike));
    await untilIdle(page);
  }
  await board(page).getByRole("button", { name: "Back" }).click();
  return { open, like: median(likes) };
}

export function measureBoard(): ReturnType<Measurement> {
  let steering: Steering;
  return withChats(
    (steer, memberIds) => {
      steering = steer;
      for (const [name, count] of Object.entries({ Long: 2_000, Short: 50 })) {
        steer.addPosts(steer.addChat({ name, memberIds }), daniel.id, count);
      }
    },
    async (page) => {
      // The first openings load the code and store the posts.
      for (const name of ["Long", "Short"]) await timeBoard(page, steering, name, false);
      const openings: number[] = [];
      const likes: number[] = [];
      for (let round = 0; round < ROUNDS; round++) {
        const long = await timeBoard(page, steering, "Long");
        const short = await timeBoard(page, steering, "Short");
        openings.push(long.open / short.open);
        likes.push(long.like / short.like);
      }
      return { "board.open.ratio": median(openings), "board.like.ratio": median(likes) };
    },
  );
}
