import type { WebContents } from "electron";

const UPLOADS = ["*://*/file/*/upload*", "*://*/business/*/import*"];

/**
 * A redirect would take the session's token to another host. Pages refuse that themselves, but not for uploads: these
 * need `XMLHttpRequest` for their progress, and it follows every redirect.
 */
export function refuseUploadRedirects({ session }: WebContents): void {
  session.webRequest.onHeadersReceived({ urls: UPLOADS }, ({ statusCode }, answer) =>
    answer({ cancel: statusCode >= 300 && statusCode < 400 }),
  );
}
