/**
 * The entry of every window's page. It first sets everything that modules read while being loaded, then loads the app.
 */
import "@/kit/theme/base.css";
import "./font.css";
import type { StartRecord } from "@/bridge/records";
import { openDatabase } from "@/database/session/openDatabase";
import { directToLocalService } from "@/foundation/config";
import { logFailure } from "@/foundation/logFailure";
import { initPlatformInfo } from "@/foundation/platformInfo";
import { getStoredLanguage } from "@/foundation/storage/language";
import { setSealingKey } from "@/foundation/storage/sealing";
import { translator } from "@/locales/translator";
import { shortenTimeouts } from "@/services/timeouts";
import { listenForStickyParameters } from "./sticky/stickyParameters";

/** Usually the record comes at once, and the splash would only be a flash. */
const SPLASH_DELAY_MILLISECONDS = 300;

/** The system may ask for a password before it gives out the session's key, and must not do so over an empty window. */
async function coverLongWait(record: Promise<StartRecord>, start: Promise<void>): Promise<void> {
  const delay = new Promise((resolve) => setTimeout(resolve, SPLASH_DELAY_MILLISECONDS, "late"));
  if ((await Promise.race([Promise.allSettled([record]), delay])) !== "late") return;
  const { drawEarlySplash } = await import("./splash/drawEarlySplash");
  const removeSplash = drawEarlySplash();
  await Promise.allSettled([start]);
  removeSplash();
}

async function start(container: HTMLElement, isSticky: boolean, record: Promise<StartRecord>): Promise<void> {
  // Before the first `await`, because the shell sends them as soon as the page is loaded.
  if (isSticky) listenForStickyParameters();

  const [{ sessionKey, spareKeys, version, localServiceUrl, isOfFormerService, shortenedTimeouts }] = await Promise.all(
    [record, translator.changeLanguage(getStoredLanguage())],
  );
  setSealingKey(sessionKey, spareKeys);
  initPlatformInfo(version);
  if (localServiceUrl) directToLocalService(localServiceUrl);
  if (shortenedTimeouts) shortenTimeouts(shortenedTimeouts);

  const [{ renderApp }, database] = await Promise.all([import("./renderApp"), openDatabase(isOfFormerService)]);
  await renderApp(container, isSticky, database);
}

const container = document.getElementById("root");
if (!container) throw new Error("The page has no root element");

const isSticky = new URLSearchParams(location.search).get("screenName") === "planner";
const record = window.desktopBridge.getStartRecord();
const started = start(container, isSticky, record);
if (!isSticky) void coverLongWait(record, started);

started.catch((error) => {
  logFailure("start", error);
  container.style.cssText = "display: grid; place-items: center; background: white";
  // The translations may be the part that could not be loaded.
  container.textContent = translator.language ? translator.t("error_app_screen_failed") : "Quillet could not start.";
});
