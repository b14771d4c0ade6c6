import { buildApp } from "@tests/support/buildApp";
import { measurements } from "./measurements";

export const measurementNames = Object.keys(measurements);

/** One after another, so that none disturbs another's times. No names means all. */
export async function runMeasurements(names: string[]): Promise<void> {
  const removeBuild = await buildApp();
  try {
    for (const [name, measure] of Object.entries(measurements)) {
      if (names.length > 0 && !names.includes(name)) continue;
      for (const [figure, value] of Object.entries(await measure())) console.log(figure, Number(value.toFixed(2)));
    }
  } finally {
    await removeBuild();
  }
}
