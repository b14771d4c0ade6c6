/*
 * Reads and writes the device id, stored with no expiry.
 */
import { accessorsOf } from "./entries";
import { StorageKey } from "./StorageKey";

export const [getStoredDeviceId, storeDeviceId] = accessorsOf<string>(StorageKey.KEMA_DEVICE_ID);
