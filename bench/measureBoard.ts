import { daniel } from "@local/service/sample/samplePeople";
import type { Steering } from "@local/service/steering/createSteering";
import { board, boardTab, postItem, untilIdle } from "@tests/support/board";
import { openChat } from "@tests/support/chat";
import type { Page } from "playwright-core";
import { atMost, type Measurement } from "./Measurement";
import { withChats } from "./measureConversation";
import { median } from "./median";
import { timePress } from "./timePress";

const ROUNDS = 15;
const LIKES = 5;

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

/** Deletes the newest post before each opening. Its row is deleted last, so then the whole answer has been stored. */
async function timeBoard(page: Page, steer: Steering, name: string, postIds: string[]) {
  const id = postIds.shift();
  steer.as(daniel.id).post("/chat/v1/event/delete", { id });
  await openChat(page, name);
  const list = steer.hold("event/list");
  const open = await boardTab(page).evaluate(timePress, "article");
  const newest = await board(page).getByRole("article").first().getAttribute("aria-label");
  await list.arrived;
  list.release();
  await postItem(page, newest ?? "").waitFor({ state: "detached" });

  const likes: number[] = [];
  for (let place = 0; place < LIKES; place++) {
    await untilIdle(page);
    likes.push(await board(page).getByRole("button", { name: /^Like/ }).nth(place).evaluate(timeLike));
  }
  await board(page).getByRole("button", { name: "Back" }).click();
  return { open, like: median(likes) };
}

export function measureBoard(): ReturnType<Measurement> {
  let steering: Steering;
  const postIds = { Long: [] as string[], Short: [] as string[] };
  return withChats(
    (steer, memberIds) => {
      steering = steer;
      postIds.Long = steer.addPosts(steer.addChat({ name: "Long", memberIds }), daniel.id, 2_000 + ROUNDS);
      postIds.Short = steer.addPosts(steer.addChat({ name: "Short", memberIds }), daniel.id, 50 + ROUNDS);
    },
    async (page) => {
      // Not measured, because the first openings load the code and store the posts.
      for (const name of Object.keys(postIds)) {
        await openChat(page, name);
        await boardTab(page).click();
        await postItem(page, "Post 1").waitFor();
        await board(page).getByRole("button", { name: "Back" }).click();
      }
      const openings: number[] = [];
      const likes: number[] = [];
      for (let round = 0; round < ROUNDS; round++) {
        const long = await timeBoard(page, steering, "Long", postIds.Long);
        const short = await timeBoard(page, steering, "Short", postIds.Short);
        openings.push(long.open / short.open);
        likes.push(long.like / short.like);
      }
      return { "board.open.ratio": atMost(1.3, median(openings)), "board.like.ratio": atMost(1.2, median(likes)) };
    },
  );
}
