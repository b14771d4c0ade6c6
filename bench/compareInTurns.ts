import { median } from "./median";

type Timing = (round: number) => Promise<number>;

/** Measures both alternately, so that other load of the machine affects both. `time` is that of the large one. */
export async function compareInTurns(rounds: number, timeLarge: Timing, timeSmall: Timing) {
  const times: number[] = [];
  const ratios: number[] = [];
  for (let round = 0; round < rounds; round++) {
    const time = await timeLarge(round);
    times.push(time);
    ratios.push(time / (await timeSmall(round)));
  }
  return { time: median(times), ratio: median(ratios) };
}
