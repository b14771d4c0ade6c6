/** Versions as whole numbers: the version text without its dots. */
import { accessorsOf } from "./entries";
import { StorageKey } from "./StorageKey";

export const [getStoredAppVersion, setStoredAppVersion] = accessorsOf<number>(StorageKey.APP_VERSION);

/** The newest version that the service has announced. */
export const [getAppLastVersion, setAppLastVersion] = accessorsOf<number>(StorageKey.APP_LAST_VERSION);

export const [getSkipVersion, setSkipVersion] = accessorsOf<number>(StorageKey.SKIP_VERSION);
