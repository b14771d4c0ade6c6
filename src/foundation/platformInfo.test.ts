/*
 * Plays a first start, a restart and a sign-out in one sequence, in which each step relies on the
 * storage left by the one before.
 */
import { expect, test } from "vitest";
import { getAppBuildNumber, getClientDeviceId } from "./clientIdentity";
import { initPlatformInfo } from "./platformInfo";
import { clearStorageOnLogout } from "./storage/clearStorageOnLogout";
import { storeDeviceId } from "./storage/device";

test("the device id outlives a restart, and a sign-out until the next start", () => {
  storeDeviceId("  ");
  initPlatformInfo("25.11.7");
  const id = getClientDeviceId();
  expect(id).toMatch(/^quillet_pc_(mac_)?[\da-f-]{36}$/);
  expect(getAppBuildNumber()).toBe(25117);

  initPlatformInfo("25.11.7");
  clearStorageOnLogout();
  // The id is still held in memory, although its stored copy is gone.
  expect(getClientDeviceId()).toBe(id);

  initPlatformInfo("25.11.7");
  // This start finds no stored id and therefore generates another.
  expect(getClientDeviceId()).not.toBe(id);
});
