/** `npm run fix`: formats all files, repairs what the linter can repair, and lists what is left. */
import { giveUp, installMissingPackages, runTool } from "./commands/project.mjs";

if (process.argv.length > 2) giveUp("Usage: npm run fix (it takes no options)");
installMissingPackages();
if (!runTool("@biomejs/biome", "biome", "check", "--write", "--error-on-warnings")) process.exitCode = 1;
