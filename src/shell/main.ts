/** The entry of the main process. */
import { app } from "electron";
import { registerChannels } from "./channels/registerChannels";
import { nameSocketAgent } from "./nameSocketAgent";
import { chooseProfileFolder } from "./profile";
import { setApplicationMenu } from "./setApplicationMenu";
import { guardPage } from "./windows/guardPage";
import { createWindow, showMainWindow } from "./windows/mainWindow";

function start(): void {
  app.setAppUserModelId("QuilletPc");
  if (app.isPackaged) setApplicationMenu(process.platform);
  registerChannels();
  createWindow();
  app.on("activate", showMainWindow);
  app.on("second-instance", showMainWindow);
}

// Electron keeps one single-instance lock per profile folder, so the folder is chosen first.
chooseProfileFolder(process.argv);

if (app.requestSingleInstanceLock()) {
  app.on("web-contents-created", (_event, contents) => {
    guardPage(contents);
    nameSocketAgent(contents);
  });
  app.on("window-all-closed", () => app.quit());
  // Not awaited: Electron becomes ready only after this module has finished.
  void app.whenReady().then(start);
} else {
  console.log("This profile is open already, so its window comes to the front; --profile NAME opens another.");
  app.quit();
}
