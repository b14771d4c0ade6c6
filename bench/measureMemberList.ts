import { daniel, mina } from "@local/service/sample/samplePeople";
import { chatWindow, openChat } from "@tests/support/chat";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { timePress } from "./timePress";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 21;
/** A button ignores a press that follows the last one sooner than this. */
const PAUSE_MS = 600;
const FIRST_ROW = '[role="dialog"] [data-index]';

async function timeOpening({ page }: SignedInApp): Promise<number> {
  const time = await page.getByRole("button", { name: "Members", exact: true }).evaluate(timePress, FIRST_ROW);
  await page.keyboard.press("Escape");
  return time;
}

async function prepare(app: SignedInApp, members: number): Promise<void> {
  const { page, steer } = app;
  steer.addChat({ name: "Club", memberIds: [mina.id, daniel.id, ...steer.addPeople(members - 2)], messages: 20 });
  await page.reload();
  await openChat(page, "Club");
  await chatWindow(page).getByRole("button", { name: "Group Settings" }).click();
  // Not measured, because the first opening loads the code.
  await timeOpening(app);
}

/** The time from the press until the member list is drawn, with 2,000 members compared with 20. */
export const measureMemberList: Measurement = () =>
  withSignedInApp(0, (large) =>
    withSignedInApp(0, async (small) => {
      await Promise.all([prepare(large, 2_000), prepare(small, 20)]);
      const { time, ratio } = await compareInTurns(
        ROUNDS,
        () => large.page.waitForTimeout(PAUSE_MS).then(() => timeOpening(large)),
        () => timeOpening(small),
      );
      return { "members.open.ms": time, "members.open.ratio": atMost(1.5, ratio) };
    }),
  );
