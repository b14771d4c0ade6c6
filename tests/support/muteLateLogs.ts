import { afterAll } from "vitest";

// What a file's tests leave running may still log while Vitest closes the worker, which then counts as an error.
afterAll(() => {
  for (const method of ["debug", "error", "info", "log", "warn"] as const) console[method] = () => undefined;
});
