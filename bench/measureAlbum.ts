import { mina } from "@local/service/sample/samplePeople";
import { chatWindow, openChat } from "@tests/support/chat";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 15;

/** Runs in the page. Measures from the last byte of the answer until the album's second picture is laid out. */
async function timePress(opener: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const lastByteAt = new Promise<number>((resolve) => {
    new PerformanceObserver((entries, requests) => {
      const answer = entries.getEntries().find(({ name }) => name.endsWith("album/get-images"));
      if (!answer) return;
      requests.disconnect();
      resolve((answer as PerformanceResourceTiming).responseEnd);
    }).observe({ type: "resource" });
  });
  const drawnAt = await new Promise<number>((resolve) => {
    const changes = new MutationObserver(() => {
      // Not the first picture, because the cover is known before the answer.
      if (!document.querySelector<HTMLElement>('[role="dialog"] [data-column="1"]')?.offsetHeight) return;
      changes.disconnect();
      resolve(performance.now());
    });
    changes.observe(document.body, { childList: true, subtree: true });
    opener.click();
  });
  return drawnAt - (await lastByteAt);
}

/** Opens another album each time, so that its pictures have not been fetched before. */
async function timeOpening({ page, steer, groupIds: [groupId = ""] }: SignedInApp, name: string, pictures: number) {
  const id = steer.addAlbum({ groupId, ownerId: mina.id, name, pictures });
  steer.as(mina.id).send(groupId, "", { type: "ALBUM", content: { data: { id, name, total_images: pictures } } });
  const time = await chatWindow(page).getByRole("button", { name }).evaluate(timePress);
  await page.keyboard.press("Escape");
  return time;
}

/** The time from the answer to the first drawn pictures, for an album of 2,000 pictures compared with one of 30. */
export const measureAlbum: Measurement = () =>
  withSignedInApp(1, async (app) => {
    await openChat(app.page, "Group 1");
    // Not measured, because the first opening loads the code.
    await timeOpening(app, "First", 30);
    const { time, ratio } = await compareInTurns(
      ROUNDS,
      (round) => timeOpening(app, `Large ${round}.`, 2_000),
      (round) => timeOpening(app, `Small ${round}.`, 30),
    );
    return { "album.open.ms": time, "album.open.ratio": atMost(1.5, ratio) };
  });
