/** `npm run bench [-- NAME…]`: prints one line per figure, of all measurements or of the named ones. */
import { importTypeScript, installMissingPackages, requireChromium } from "./commands/project.mjs";

installMissingPackages();
await requireChromium();
const { runMeasurements } = await importTypeScript("bench/runMeasurements.ts");
await runMeasurements(process.argv.slice(2));
