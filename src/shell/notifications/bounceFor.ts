import { app } from "electron";

const BOUNCE_LENGTH_MILLISECONDS = 800;

/** Makes the dock icon bounce. Only macOS has a dock. */
export function bounceFor(durationMs = 8000, intervalMs = 600): void {
  const { dock } = app;
  if (!dock) return;
  const startedAt = Date.now();
  const repetition = setInterval(() => {
    const bounce = dock.bounce("informational");
    setTimeout(() => dock.cancelBounce(bounce), BOUNCE_LENGTH_MILLISECONDS);
    if (Date.now() - startedAt >= durationMs) clearInterval(repetition);
  }, intervalMs);
}
