/*
 * Tells components whether a newer app version is known than the stored one.
 */
import { useSyncExternalStore } from "react";
import { appStorage } from "@/foundation/storage/appStorage";
import { getAppLastVersion, getStoredAppVersion } from "@/foundation/storage/versions";
import { useTranslator } from "@/locales/translator";
import type { MenuBadge } from "@/services/MainTab";

/**
 * A missing version counts as 0: a last version of 5 with none stored gives true, and two missing
 * ones give false.
 */
const isUpdateAvailable = () => (getAppLastVersion() ?? 0) > (getStoredAppVersion() ?? 0);

/**
 * The snapshot is a plain boolean, so a storage change redraws a component only when the answer
 * flips.
 */
export const useIsUpdateAvailable = (): boolean => useSyncExternalStore(appStorage.addListener, isUpdateAvailable);

export function useUpdateBadge(): MenuBadge | undefined {
  const { t } = useTranslator();
  return useIsUpdateAvailable() ? { label: t("label_setting_update_available") } : undefined;
}
