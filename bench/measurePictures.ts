import { readBack } from "@tests/support/readBack";
import type { Page } from "playwright-core";
import { atMost, type Measurement } from "./Measurement";
import { close, measureHeap, open, withChats } from "./measureConversation";
import { median } from "./median";

const MESSAGES = 500;
const OPENINGS = 41;

/** Counts the elements, because decoded pictures are not in the heap, but are kept as long as their elements. */
async function measureHeld(page: Page) {
  const megabytes = await measureHeap(page);
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send("Memory.getDOMCounters");
  await session.detach();
  return { megabytes, nodes };
}

async function readWhole(page: Page, name: string) {
  await open(page, name, MESSAGES);
  await page.getByRole("region", { name: /^Messages in / }).evaluate(readBack, { until: 1, pixelsPerFrame: 600 });
  await close(page);
  return measureHeld(page);
}

export const measurePictures: Measurement = () =>
  withChats(
    (steer, memberIds) => {
      steer.addChat({ name: "Texts", memberIds, messages: MESSAGES });
      for (const name of ["Pictures", "More pictures"])
        steer.addChat({ name, memberIds, messages: MESSAGES, content: "pictures" });
    },
    async (page) => {
      // Compared in pairs, because the load of the machine changes during the run.
      const ratios: number[] = [];
      for (let round = 0; round < OPENINGS; round++) {
        const texts = await open(page, "Texts", MESSAGES);
        await close(page);
        ratios.push((await open(page, "Pictures", MESSAGES)) / texts);
        await close(page);
      }
      // Read once before, so that the engine has compiled the code, which also needs memory.
      const before = await readWhole(page, "Pictures");
      const after = await readWhole(page, "More pictures");
      return {
        "chat.pictures.ratio": atMost(1.3, median(ratios)),
        "chat.pictures.left.mb": after.megabytes - before.megabytes,
        "chat.pictures.left.nodes": after.nodes - before.nodes,
      };
    },
  );
