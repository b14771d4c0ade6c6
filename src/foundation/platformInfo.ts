import { isNotNullOrEmpty } from "./emptiness";
import { generateUuid } from "./generateUuid";
import { getStoredDeviceId, storeDeviceId } from "./storage/device";

type OperatingSystem = "macos" | "windows" | "linux" | "web";

function detectOperatingSystem(): OperatingSystem {
  const platform = globalThis.navigator?.platform?.trim().toLowerCase() ?? "";
  if (platform.startsWith("mac")) return "macos";
  if (platform.startsWith("win")) return "windows";
  return platform.startsWith("linux") ? "linux" : "web";
}

/** All but `realOS` is empty until `initPlatformInfo` has run. */
export const platformInfo = { realOS: detectOperatingSystem(), deviceName: "", deviceId: "", appVersion: "" };

/** The window keeps using this device id even after a sign-out has deleted the stored one. */
export function initPlatformInfo(appVersion: string): void {
  const storedId = getStoredDeviceId();
  const system = globalThis.navigator?.userAgent.match(/\(([^()]+)\)/)?.[1];
  platformInfo.deviceName = system?.replaceAll(";", ":") ?? platformInfo.realOS;
  platformInfo.deviceId = isNotNullOrEmpty(storedId) ? storedId : generateUuid();
  platformInfo.appVersion = appVersion;
  storeDeviceId(platformInfo.deviceId);
}

export const isMacos = (): boolean => platformInfo.realOS === "macos";
