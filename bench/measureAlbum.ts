import { mina } from "@local/service/sample/samplePeople";
import { chatWindow, openChat } from "@tests/support/chat";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 15;

/**
 * Runs in the page. Measures from the first byte of the answer until the album's second picture is laid out: its cover is
 * known before.
 */
async function timePress(opener: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const firstByteAt = new Promise<number>((resolve) => {
    new PerformanceObserver((entries, requests) => {
      const answer = entries.getEntries().find(({ name }) => name.endsWith("album/get-images"));
      if (!answer) return;
      requests.disconnect();
      resolve((answer as PerformanceResourceTiming).responseStart);
    }).observe({ type: "resource" });
  });
  const drawnAt = await new Promise<number>((resolve) => {
    const changes = new MutationObserver(() => {
      if (!document.querySelector<HTMLElement>('[role="dialog"] [data-column="1"]')?.offsetHeight) return;
      changes.disconnect();
      resolve(performance.now());
    });
    changes.observe(document.body, { childList: true, subtree: true });
    opener.click();
  });
  return drawnAt - (await firstByteAt);
}

interface KnownAlbum {
  id: string;
  name: string;
}

/** Fills and opens an album that the app knows as empty, so that its pictures come with an answer to the press. */
async function timeOpening({ page, steer, groupIds: [group_id = ""] }: SignedInApp, album: KnownAlbum, count: number) {
  const images = Array.from({ length: count }, (_, variant) => steer.addPicture(variant));
  const as = steer.as(mina.id);
  as.post("/chat/v1/album/add-images", { group_id, album_id: album.id, images });
  as.send(group_id, "", { type: "ALBUM", content: { data: { ...album, total_images: count } } });
  const time = await chatWindow(page).getByRole("button", { name: album.name }).evaluate(timePress);
  await page.keyboard.press("Escape");
  return time;
}

/** The time until an album shows its first pictures, for one of 2,000 pictures compared with one of 30. */
export const measureAlbum: Measurement = () =>
  withSignedInApp(1, async (app) => {
    const [groupId = ""] = app.groupIds;
    const addAlbum = (name: string): KnownAlbum => {
      return { id: app.steer.addAlbum({ groupId, ownerId: mina.id, name }), name };
    };
    const first = addAlbum("First");
    const large = Array.from({ length: ROUNDS }, (_, round) => addAlbum(`Large ${round}.`));
    const small = Array.from({ length: ROUNDS }, (_, round) => addAlbum(`Small ${round}.`));
    await openChat(app.page, "Group 1");
    // Not measured, because the first opening loads the code and the list of albums.
    await timeOpening(app, first, 30);
    const { time, ratio } = await compareInTurns(
      ROUNDS,
      (round) => timeOpening(app, large[round] ?? first, 2_000),
      (round) => timeOpening(app, small[round] ?? first, 30),
    );
    return { "album.open.ms": time, "album.open.ratio": atMost(1.5, ratio) };
  });
