/*
 * Scrolls a list of 10,000 rows in the built gallery and reports the share of frames that took too
 * long. In the page, scrollThrough collects the durations, and latePercentOf turns them into a
 * percentage; the friends benchmark uses both as well.
 */
import { buildGallery } from "@tests/support/buildGallery";
import { openGalleryFiles } from "@tests/support/openGalleryFiles";
import { atMost, type Measurement } from "./Measurement";

const LATE_MILLISECONDS = 34;

/**
 * Runs in the page. Scrolls from the first row to the last, one screen per frame, and returns the frames' durations.
 */
export async function scrollThrough(rows: HTMLElement): Promise<number[]> {
  const box = rows.offsetParent;
  if (!box) throw new Error("The list is not laid out");
  const nextFrame = () => new Promise<number>(requestAnimationFrame);
  const durations: number[] = [];
  await document.fonts.ready;
  let before = await nextFrame();
  // The tolerance of one pixel is needed because scrollTop can be a fraction while the heights are
  // rounded.
  while (box.scrollTop + box.clientHeight < box.scrollHeight - 1) {
    box.scrollTop += box.clientHeight;
    const now = await nextFrame();
    durations.push(now - before);
    before = now;
  }
  return durations;
}

/**
 * Durations of 16, 34, 50 and 16 give 25, since exactly 34 is not late. Without durations the
 * result is NaN.
 */
export const latePercentOf = (durations: number[]): number =>
  (100 * durations.filter((duration) => duration > LATE_MILLISECONDS).length) / durations.length;

export const measureList: Measurement = async () => {
  const removeBuild = await buildGallery();
  const gallery = await openGalleryFiles();
  try {
    const list = (await gallery.open("Lists")).getByRole("region", { name: "10,000 rows" });
    const durations = await list.getByRole("list").evaluate(scrollThrough);
    await list.getByText("Person 10000").waitFor();
    return { "list.late.percent": atMost(1, latePercentOf(durations)) };
  } finally {
    await gallery.close();
    await removeBuild();
  }
};
