/*
 * Measures how a chat's board copes with size: opening it and liking in it with about 2,000 posts
 * against about 50, and liking a post with 1,000 comments against one with 50. Both measurements
 * create their data on the service through the first callback of `withChats`, before the app
 * starts, and then drive the signed-in page in the second. Functions that run in the page are sent
 * there by `evaluate`, so they can use only their own body and argument. Large and small take
 * turns, and only ratios of their times are returned.
 */
import { daniel } from "@local/service/sample/samplePeople";
import type { Steering } from "@local/service/steering/createSteering";
import { board, boardTab, postItem, untilIdle } from "@tests/support/board";
import { openChat } from "@tests/support/chat";
import type { Page } from "playwright-core";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { withChats } from "./measureConversation";
import { median } from "./median";
import { timePress } from "./timePress";

const ROUNDS = 15;
const LIKES = 5;

/** Runs in the page. Measures from the end of the answer until the heart has changed. */
async function timeLike(heart: HTMLElement): Promise<number> {
  // Lets work left over from the previous step finish, for a second at most, so that it is not
  // counted.
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  // Entries of earlier likes would also end with "like", and `find` would return the oldest of
  // them.
  performance.clearResourceTimings();
  await new Promise((resolve) => {
    // Observing begins before the click, so even a change made during the click is noticed.
    new MutationObserver(resolve).observe(heart, { attributeFilter: ["aria-pressed"] });
    heart.click();
  });
  const end = performance.now();
  const answer = performance.getEntriesByType("resource").find(({ name }) => name.endsWith("like"));
  if (!answer) throw new Error("No like was answered.");
  // Start plus duration is the end of the answer. A request that starts at 100 and takes 20, with
  // the heart changing at 128, gives 8.
  return end - answer.startTime - answer.duration;
}

/** Deletes the newest post before each opening. Its row is deleted last, so then the whole answer has been stored. */
async function timeBoard(page: Page, steer: Steering, name: string, postIds: string[]) {
  // `shift` also shortens the caller's array, so each round deletes another post.
  const id = postIds.shift();
  steer.as(daniel.id).post("/chat/v1/event/delete", { id });
  await openChat(page, name);
  // Holding the list's answer makes the press show what the app has already stored, and keeps the
  // deleted post in place until its label has been read.
  const list = steer.hold("event/list");
  const open = await boardTab(page).evaluate(timePress, "article");
  const newest = await board(page).getByRole("article").first().getAttribute("aria-label");
  await list.arrived;
  list.release();
  // Only the released answer can remove this row, so its disappearance shows that the opening's
  // work is over before any like is timed.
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
  // Set by the first callback, which `withChats` calls before the second one.
  let steering: Steering;
  // The keys are also the names of the chats, by which the warm-up opens them.
  const postIds = { Long: [] as string[], Short: [] as string[] };
  return withChats(
    (steer, memberIds) => {
      steering = steer;
      // Each round deletes one post, so the 15 extra ones bring the chat from 2,015 down to 2,000
      // and never below.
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
        // Dividing within a round compares two neighbouring timings, so a slow phase of the
        // machine affects both: 12 ms against 10 ms gives 1.2.
        openings.push(long.open / short.open);
        likes.push(long.like / short.like);
      }
      return { "board.open.ratio": atMost(1.5, median(openings)), "board.like.ratio": atMost(1.2, median(likes)) };
    },
  );
}

/** Runs in the page. Measures from the click until the changed heart is laid out. */
async function timeHeart(heart: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const start = performance.now();
  await new Promise((resolve) => {
    new MutationObserver(resolve).observe(heart, { attributeFilter: ["aria-pressed"] });
    heart.click();
  });
  // The observer is called before the browser has laid out the change. Reading a size forces the
  // layout, so its cost is included.
  heart.getBoundingClientRect();
  return performance.now() - start;
}

/** Opens the post and likes it several times, after the requests of its opening have been answered and stored. */
async function timeLikesOfPost(page: Page, steer: Steering, title: string): Promise<number> {
  // The hold has to exist before the click, or the request could pass before anyone waits for it.
  const seen = steer.hold("event/seen");
  await postItem(page, title).getByText(title, { exact: true }).click();
  await seen.arrived;
  seen.release();
  // The same heart is pressed each time. Every press has to change `aria-pressed`, or `timeHeart`
  // would wait forever.
  const heart = board(page).getByRole("button", { name: "Like", exact: true });
  const likes: number[] = [];
  for (let round = 0; round < LIKES; round++) {
    await untilIdle(page);
    // A button takes presses that follow each other faster for one.
    await page.waitForTimeout(600);
    likes.push(await heart.evaluate(timeHeart));
  }
  await untilIdle(page);
  await board(page).getByRole("button", { name: "Close" }).click();
  return median(likes);
}

/**
 * Each turn yields the median of 5 likes per post, so the ratio rests on 7 pairs of medians, or 35
 * presses of each heart.
 */
const TURNS = 7;
const MANY_COMMENTS = 1_000;
const FEW_COMMENTS = 50;

export function measureComments(): ReturnType<Measurement> {
  let steering: Steering;
  return withChats(
    (steer, memberIds) => {
      steering = steer;
      // The order matters: the first post gets the 1,000 comments, and the comparison below takes
      // "Post 1" for the large one.
      const [many, few] = steer.addPosts(steer.addChat({ name: "Talk", memberIds }), daniel.id, 2);
      for (const [id, count] of [
        [many, MANY_COMMENTS],
        [few, FEW_COMMENTS],
      ] as const) {
        for (let number = 1; number <= count; number++) {
          const content = { content: `Comment ${number}, of a usual length.` };
          steer.as(daniel.id).post("/chat/v1/event/create-comment", { id, content });
        }
      }
    },
    async (page) => {
      await openChat(page, "Talk");
      await boardTab(page).click();
      const { ratio } = await compareInTurns(
        TURNS,
        () => timeLikesOfPost(page, steering, "Post 1"),
        () => timeLikesOfPost(page, steering, "Post 2"),
      );
      return { "comments.like.ratio": atMost(1.3, ratio) };
    },
  );
}
