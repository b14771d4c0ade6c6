import { availableParallelism } from "node:os";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { writeNotices } from "./local/commands/writeNotices.ts";
import { LongestFirst } from "./tests/support/LongestFirst.ts";
import { canOpenScreen } from "./tests/support/ownScreen.ts";

/** Test runs build into folders of their own. */
const dist = process.env.QUILLET_DIST ?? "dist";

/** On a common screen, only one of Electron's windows can have the focus. */
const mustShareScreen = Boolean(process.env.QUILLET_ELECTRON) && !canOpenScreen();

const forNode = (outDir: string, input: string | string[], format: "es" | "cjs", extension = "js") => ({
  consumer: "server" as const,
  resolve: { noExternal: true as const, external: ["electron"] },
  build: {
    outDir,
    emptyOutDir: false,
    copyPublicDir: false,
    target: "node20",
    minify: false,
    rolldownOptions: {
      input,
      platform: "node" as const,
      output: { format, entryFileNames: `[name].${extension}`, chunkFileNames: `shared-[name].${extension}` },
    },
  },
});

export default defineConfig({
  base: "./",
  resolve: { tsconfigPaths: true },
  plugins: [react()],
  // The files come from the disk. Preloading would put a list of all of them into the start code, to hide no latency.
  build: { outDir: `${dist}/page`, emptyOutDir: true, modulePreload: false },
  environments: {
    shell: forNode(`${dist}/shell`, "src/shell/main.ts", "es"),
    bridge: forNode(`${dist}/shell`, "src/shell/bridge.ts", "cjs", "cjs"),
    host: forNode(`${dist}/host`, ["local/host/start.ts", "local/host/electron.ts"], "es"),
  },
  builder: {
    buildApp: async (builder) => {
      const environments = Object.values(builder.environments);
      const outputs = await Promise.all(environments.map((each) => builder.build(each)));
      // The stand-in is not shipped.
      const shipped = outputs.filter((_, index) => environments[index]?.name !== "host");
      writeNotices(`${dist}/notices.txt`, shipped);
    },
  },
  test: {
    // These limits end a test that hangs. They measure no speed, so they leave room for a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
    // Many tests provoke errors, which the app logs.
    silent: "passed-only",
    setupFiles: ["./tests/support/english.ts", "./tests/support/muteLateLogs.ts"],
    sequence: { sequencer: LongestFirst },
    projects: [
      {
        extends: true,
        test: {
          name: "node",
          include: ["{src,local}/**/*.test.ts", "tests/*.test.ts"],
          setupFiles: ["./tests/support/ownPromises.ts"],
          pool: "vmForks",
        },
      },
      {
        extends: true,
        test: {
          name: "app",
          include: ["{tests/*,bench}/**/*.test.ts"],
          globalSetup: ["./tests/support/globalSetup.ts"],
          setupFiles: ["./tests/support/keepToOneCore.ts"],
          testTimeout: 120_000,
          hookTimeout: 120_000,
          // Each file runs a browser of its own and mostly waits for it: one per core, but at most eight to save memory.
          maxWorkers: mustShareScreen ? 1 : Math.min(8, Math.max(3, availableParallelism())),
          // The other tests come first, since they need all cores.
          sequence: { groupOrder: 1 },
        },
      },
      {
        extends: true,
        test: {
          name: "page",
          include: ["src/**/*.test.tsx"],
          environment: "jsdom",
          setupFiles: ["./tests/support/page.ts"],
          pool: "vmThreads",
        },
      },
    ],
  },
});
