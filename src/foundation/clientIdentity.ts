/** How this installation names itself to the service. */
import { isMacos, platformInfo } from "./platformInfo";

export const getClientType = () => (isMacos() ? "quillet_pc_mac" : "quillet_pc");

export const getClientDeviceId = (): string => `${getClientType()}_${platformInfo.deviceId}`;

export const getDeviceName = (): string => platformInfo.deviceName;

/** The version without its dots, the form in which the service counts versions. */
export const getAppBuildNumber = (): number => Number.parseInt(platformInfo.appVersion.replaceAll(".", ""), 10) || 0;
