import { buildApp } from "@tests/support/buildApp";
import { measurements } from "./measurements";
import { reportFigure } from "./reportFigure";

export const measurementNames = Object.keys(measurements);

/**
 * Runs the named measurements, or all without names, one after the other, so that they do not disturb each other.
 * Returns whether all limits were kept.
 */
export async function runMeasurements(names: string[]): Promise<boolean> {
  const removeBuild = await buildApp();
  let areMet = true;
  try {
    for (const [name, measure] of Object.entries(measurements)) {
      if (names.length > 0 && !names.includes(name)) continue;
      for (const [figureName, figure] of Object.entries(await measure())) {
        areMet = reportFigure(figureName, figure) && areMet;
      }
    }
    return areMet;
  } finally {
    await removeBuild();
  }
}
