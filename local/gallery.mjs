import { join } from "node:path";
import { installMissingPackages } from "./commands/project.mjs";

installMissingPackages();
const { createServer } = await import("vite");
const server = await createServer({ configFile: join(import.meta.dirname, "gallery/vite.config.ts") });
await server.listen();
console.log(`The gallery is at ${server.resolvedUrls.local[0]}`);
