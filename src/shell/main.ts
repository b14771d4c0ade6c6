/** The entry of the main process. */
import { app, dialog } from "electron";
import { registerChannels } from "./channels/registerChannels";
import { endWhenIdle } from "./endApp";
import { nameSocketAgent } from "./nameSocketAgent";
import { assertWritable, chooseProfileFolder } from "./profile";
import { refuseUploadRedirects } from "./refuseUploadRedirects";
import { setApplicationMenu } from "./setApplicationMenu";
import { guardPage } from "./windows/guardPage";
import { createWindow, showMainWindow } from "./windows/mainWindow";

async function start(): Promise<void> {
  // Electron keeps one single-instance lock per profile folder, so the folder is chosen first.
  chooseProfileFolder(process.argv);
  if (!app.requestSingleInstanceLock()) {
    assertWritable();
    console.log("This profile is open already, so its window comes to the front; --profile NAME opens another.");
    app.quit();
    return;
  }
  app.on("web-contents-created", (_event, contents) => {
    guardPage(contents);
    nameSocketAgent(contents);
    refuseUploadRedirects(contents);
  });
  app.on("window-all-closed", endWhenIdle);

  await app.whenReady();
  app.setAppUserModelId("QuilletPc");
  if (app.isPackaged) setApplicationMenu(process.platform);
  registerChannels();
  createWindow();
  app.on("activate", showMainWindow);
  app.on("second-instance", showMainWindow);
}

/** Electron would go on without a window, and hold the profile. */
async function endFailedStart(error: unknown): Promise<void> {
  // Linux shows no dialog before the app is ready.
  await app.whenReady();
  dialog.showErrorBox("Quillet could not start", error instanceof Error ? error.message : String(error));
  app.exit(1);
}

if (app.isPackaged) {
  // Whoever starts the app with a debugging port could read the session's key. Electron reads them after this module.
  for (const name of ["remote-debugging-port", "remote-debugging-pipe"]) app.commandLine.removeSwitch(name);
}
// Not awaited: Electron becomes ready only after this module has finished.
start().catch(endFailedStart);
