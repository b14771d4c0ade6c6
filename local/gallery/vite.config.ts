import { readFile } from "node:fs/promises";
import { join } from "node:path";
import react from "@vitejs/plugin-react";
import { type Connect, defineConfig } from "vite";

const REPOSITORY = join(import.meta.dirname, "../..");

/** The gallery's sections have no back end, and flags are all that they request from one. */
const serveFlag: Connect.NextHandleFunction = (request, response, next) => {
  const code = request.url?.match(/\/flag\/([A-Z]{2})\.svg$/)?.[1];
  if (!code) return next();
  readFile(join(REPOSITORY, `node_modules/flag-icons/flags/4x3/${code.toLowerCase()}.svg`)).then(
    (flag) => response.setHeader("Content-Type", "image/svg+xml").end(flag),
    () => next(),
  );
};

export default defineConfig({
  root: import.meta.dirname,
  cacheDir: join(REPOSITORY, "node_modules/.vite-gallery"),
  build: {
    rolldownOptions: { input: ["index.html", "shop/index.html"].map((page) => join(import.meta.dirname, page)) },
  },
  resolve: { tsconfigPaths: true },
  plugins: [react(), { name: "flags", configureServer: ({ middlewares }) => void middlewares.use(serveFlag) }],
});
