/** `npm run gallery`: serves the kit's sections and the sample shop, which needs the local service. */
import { join } from "node:path";
import { giveUp, installMissingPackages } from "./commands/project.mjs";
import { hostService, joinService, printAccounts, takeTurnToPrepare } from "./commands/sharedService.mjs";

if (process.argv.length > 2) giveUp("Usage: npm run gallery (it takes no options)");
/**
 * Held until the service is joined or listening, so a second gallery that waits here finds that
 * service and joins it.
 */
const passTurn = await takeTurnToPrepare();
installMissingPackages();
const service = (await joinService({ opensApp: false })) ?? (await hostService({ opensApp: false }));
passTurn();
printAccounts(service);

const { createServer } = await import("vite");
/**
 * Vite inserts the defined value as code, so the address has to be quoted as a string.
 */
const server = await createServer({
  configFile: join(import.meta.dirname, "gallery/vite.config.ts"),
  define: { "import.meta.env.SERVICE_URL": JSON.stringify(service.url) },
});
await server.listen();
const [address] = server.resolvedUrls.local;
console.log(`The gallery is at ${address}, and its sample shop at ${address}shop/`);

// After closing the gallery, leaving may wait for other terminals. The handler runs once, so a
// second Ctrl+C ends the process at once.
process.once("SIGINT", async () => {
  await server.close();
  await service.leave();
  process.exit(0);
});
