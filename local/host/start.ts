/** `node dist/host/start.js <folder>` does what `electron <folder>` does. */
import * as loader from "node:module";
import { pathToFileURL } from "node:url";
import { app } from "./app";

type Resolve = (name: string, context: object, next: (name: string, context: object) => object) => object;

function answerElectronImportsWith(url: string): void {
  const standIn = { url, shortCircuit: true };
  const { registerHooks }: { register: unknown; registerHooks?: (hooks: { resolve: Resolve }) => void } = loader;
  if (registerHooks) {
    registerHooks({ resolve: (name, context, next) => (name === "electron" ? standIn : next(name, context)) });
    return;
  }
  // Node 20 accepts such hooks only as a module, here as a data address. Unencoded, that would end at the first "?".
  const hooks = `export const resolve = (name, context, next) =>
    name === "electron" ? ${JSON.stringify(standIn)} : next(name, context)`;
  loader.register(`data:text/javascript,${encodeURIComponent(hooks)}`);
}

for (const end of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(end, () => app.quit());

answerElectronImportsWith(pathToFileURL(`${import.meta.dirname}/electron.js`).href);
await import(pathToFileURL(app.mainModule).href);
await app.launch().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
