/** `npm run bench [-- NAME…]`: prints one line per figure with its aim, of all measurements or of the named ones. */
import { giveUp, importTypeScript, installMissingPackages, requireChromium } from "./commands/project.mjs";

installMissingPackages();
const { measurementNames, runMeasurements } = await importTypeScript("bench/runMeasurements.ts");
const names = process.argv.slice(2);
if (names.some((name) => !measurementNames.includes(name))) {
  giveUp(`Usage: npm run bench [-- NAME…], where NAME is one of: ${measurementNames.join(", ")}`);
}
await requireChromium();
if (!(await runMeasurements(names))) process.exitCode = 1;
