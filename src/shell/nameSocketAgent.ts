import type { WebContents } from "electron";
import { SOCKET_DEVICE_PARAMETER } from "@/bridge/records";

/** The service knows a socket's device by its "User-Agent". Electron keeps only the last such listener of a session. */
export function nameSocketAgent({ session }: WebContents): void {
  session.webRequest.onBeforeSendHeaders({ urls: ["ws://*/*", "wss://*/*"] }, ({ url, requestHeaders }, send) => {
    const deviceId = new URL(url).searchParams.get(SOCKET_DEVICE_PARAMETER) ?? "";
    const isDeviceId = /^[\w-]+$/.test(deviceId);
    send({ requestHeaders: isDeviceId ? { ...requestHeaders, "User-Agent": `web/${deviceId}` } : requestHeaders });
  });
}
