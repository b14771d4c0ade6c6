import { mina } from "@local/service/sample/samplePeople";
import { chatWindow, openChat } from "@tests/support/chat";
import type { Measurement } from "./Measurement";
import { median } from "./median";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 15;

/** Until the album's second picture is laid out. */
interface Times {
  /** From the answer's last byte on the line. */
  open: number;
  /** The page's own share of that: from the moment at which it is handed the answer's text, still unparsed. */
  draw: number;
}

/** Runs in the page. */
async function timePress(opener: HTMLElement): Promise<Times> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  performance.clearResourceTimings();
  let answeredAt = Number.NaN;
  const { text } = Response.prototype;
  Response.prototype.text = async function () {
    const answer = await text.call(this);
    if (this.url.endsWith("album/get-images")) answeredAt = performance.now();
    return answer;
  };
  const drawnAt = await new Promise<number>((resolve) => {
    const changes = new MutationObserver(() => {
      // The cover is at hand before the answer.
      if (!document.querySelector<HTMLElement>('[role="dialog"] [data-column="1"]')?.offsetHeight) return;
      changes.disconnect();
      resolve(performance.now());
    });
    changes.observe(document.body, { childList: true, subtree: true });
    opener.click();
  });
  Response.prototype.text = text;
  const requests = performance.getEntriesByType("resource") as PerformanceResourceTiming[];
  const lastByteAt = requests.findLast(({ name }) => name.endsWith("album/get-images"))?.responseEnd ?? Number.NaN;
  return { open: drawnAt - lastByteAt, draw: drawnAt - answeredAt };
}

/** Each opening is that of another album, whose pictures have not been fetched before. */
async function timeOpening({ page, steer, groupIds: [groupId = ""] }: SignedInApp, name: string, pictures: number) {
  const id = steer.addAlbum({ groupId, ownerId: mina.id, name, pictures });
  steer.as(mina.id).send(groupId, "", { type: "ALBUM", content: { data: { id, name, total_images: pictures } } });
  const time = await chatWindow(page).getByRole("button", { name }).evaluate(timePress);
  await page.keyboard.press("Escape");
  return time;
}

/** From the answer to the first drawn pictures of an album of 2,000, against one of 30. The two take turns. */
export const measureAlbum: Measurement = () =>
  withSignedInApp(1, async (app) => {
    await openChat(app.page, "Group 1");
    // The first opening loads the code.
    await timeOpening(app, "First", 30);
    const rounds: { large: Times; small: Times }[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      const large = await timeOpening(app, `Large ${round}.`, 2_000);
      rounds.push({ large, small: await timeOpening(app, `Small ${round}.`, 30) });
    }
    const ratioOf = (span: keyof Times) => median(rounds.map(({ large, small }) => large[span] / small[span]));
    return {
      "album.open.ms": median(rounds.map(({ large }) => large.open)),
      "album.open.ratio": ratioOf("open"),
      "album.draw.ratio": ratioOf("draw"),
    };
  });
