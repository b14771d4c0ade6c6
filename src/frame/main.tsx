/**
 * The entry of every window's page. It first sets everything that modules read while being loaded, then loads the app.
 */
import "@/kit/theme/base.css";
import "./font.css";
import { openDatabase } from "@/database/session/openDatabase";
import { directToLocalService } from "@/foundation/config";
import { logFailure } from "@/foundation/logFailure";
import { initPlatformInfo } from "@/foundation/platformInfo";
import { getStoredLanguage } from "@/foundation/storage/language";
import { setSealingKey } from "@/foundation/storage/sealing";
import { translator } from "@/locales/translator";
import { shortenTimeouts } from "@/services/timeouts";
import { listenForStickyParameters } from "./sticky/stickyParameters";

async function start(container: HTMLElement): Promise<void> {
  const isSticky = new URLSearchParams(location.search).get("screenName") === "planner";
  // Before the first `await`, because the shell sends them as soon as the page is loaded.
  if (isSticky) listenForStickyParameters();

  const [{ sessionKey, version, localServiceUrl, isOfFormerService, shortenedTimeouts }] = await Promise.all([
    window.desktopBridge.getStartRecord(),
    translator.changeLanguage(getStoredLanguage()),
  ]);
  setSealingKey(sessionKey);
  initPlatformInfo(version);
  if (localServiceUrl) directToLocalService(localServiceUrl);
  if (shortenedTimeouts) shortenTimeouts(shortenedTimeouts);

  const [{ renderApp }, database] = await Promise.all([import("./renderApp"), openDatabase(isOfFormerService)]);
  await renderApp(container, isSticky, database);
}

const container = document.getElementById("root");
if (!container) throw new Error("The page has no root element");

start(container).catch((error) => {
  logFailure("start", error);
  container.style.cssText = "display: grid; place-items: center; background: white";
  // The translations may be the part that could not be loaded.
  container.textContent = translator.language ? translator.t("error_app_screen_failed") : "Quillet could not start.";
});
