/** The page entry of every window. It settles what modules read while they load, and only then loads the app. */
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
  // Before anything is awaited: the shell sends them as soon as the page has loaded.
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
  // The texts may be what failed to load.
  container.textContent = translator.language ? translator.t("error_app_screen_failed") : "Quillet could not start.";
});
