/*
 * Starts a window: it installs the features and watchers, does the work that depends on the kind
 * of window, and then draws the root. The main window restores its session before anything is
 * drawn, and reports database trouble in toasts. A sticky window skips that work and only watches
 * for the end of the session.
 */
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import type { OpenedDatabase } from "@/database/session/openDatabase";
import { expectFirstScreen } from "@/foundation/firstScreen";
import { logFailure } from "@/foundation/logFailure";
import { appStorage } from "@/foundation/storage/appStorage";
import { DEFAULT_FOLDER_NAME, setDefaultPath } from "@/foundation/storage/downloads";
import { getUid, hasToken } from "@/foundation/storage/session";
import { showErrorToast } from "@/kit/feedback/toasts";
import { installFieldMenu } from "@/kit/inputs/fieldMenu";
import { translator } from "@/locales/translator";
import { watchSessionRefusal } from "@/services/session/logout";
import { restoreSession } from "@/services/session/restoreSession";
import { watchReachability } from "@/services/watchReachability";
import { App } from "./App";
import { features } from "./features";
import { finishWritesAtClose } from "./finishWritesAtClose";
import { installFeatures } from "./installFeatures";
import { StickyApp } from "./sticky/StickyApp";

/** Longer than usual, because the splash covers the beginning, and the user did nothing that would explain it. */
const LOSS_NOTICE_MILLISECONDS = 12_000;

/**
 * Keyed by the value of `database.loss`; the values are translation keys.
 */
const LOSS_NOTICES = { rows: "error_app_database_damaged", key: "error_app_key_ring_locked" } as const;

/**
 * Not awaited by its caller, so a slow or failing shell does not delay the first drawing. A
 * failure is only logged.
 */
function prepareDownloadFolder(): void {
  window.desktopBridge
    .createFileFolder(DEFAULT_FOLDER_NAME)
    .then(setDefaultPath)
    .catch((error) => logFailure("createFileFolder", error));
}

/**
 * The order matters: the session is restored before `hasToken` is asked. `isInMemory` and `loss`
 * are checked separately, so both notices can appear.
 */
async function prepareMainWindow(database: OpenedDatabase): Promise<void> {
  installFieldMenu();
  watchSessionRefusal();
  await restoreSession(database);
  if (hasToken()) expectFirstScreen();
  prepareDownloadFolder();
  if (database.isInMemory) showErrorToast(translator.t("error_app_database_unavailable"));
  if (database.loss) showErrorToast(translator.t(LOSS_NOTICES[database.loss]), LOSS_NOTICE_MILLISECONDS);
}

/** For sticky windows: closes the window when the session ends. */
function closeWithSession(): void {
  // The listener hears about other entries too, so the uid is compared with the one at the start.
  // It is removed before the window closes.
  const uid = getUid();
  const stop = appStorage.addListener(() => {
    if (getUid() === uid) return;
    stop();
    window.desktopBridge.closeWindow();
  });
}

/** The start work is done here, because an effect of the root would run after those of the screens. */
export async function renderApp(container: HTMLElement, isSticky: boolean, database: OpenedDatabase): Promise<void> {
  // Sticky windows need the installation too, but ignore the returned screens, because `StickyApp`
  // has its own.
  const screens = installFeatures(features);
  watchReachability();
  finishWritesAtClose();
  if (isSticky) closeWithSession();
  else await prepareMainWindow(database);
  createRoot(container).render(<StrictMode>{isSticky ? <StickyApp /> : <App screens={screens} />}</StrictMode>);
}
