/** The real client with its own local service, without a page. Import it before any module of the database. */
import "fake-indexeddb/auto";
import "./UploadRequest";
import type { LocalService } from "@local/service/startService";
import { startService } from "@local/service/startService";
import { afterEach, beforeEach } from "vitest";
import { beginSession } from "@/database/session/session";
import { getClientDeviceId } from "@/foundation/clientIdentity";
import { directToLocalService } from "@/foundation/config";
import { initPlatformInfo } from "@/foundation/platformInfo";
import { clearSession } from "@/services/session/clearSession";
import { shortenTimeouts, timeouts } from "@/services/timeouts";

// Node has no locks, which a page shares with the other windows. These tests have only one window.
if (!globalThis.navigator?.locks) {
  const locks = { request: (_name: string, work: () => unknown) => work() };
  Object.defineProperty(globalThis, "navigator", { value: { userAgent: "", locks }, configurable: true });
}

export interface ClientSession {
  readonly steer: LocalService["steer"];
  /** Stores a session for the user, like a sign-in, but does not open the socket. */
  signIn(userId: string): Promise<void>;
}

/** Each test of the file starts with a new service, without a session, and with the usual timeouts. */
export function setUpClientSession(): ClientSession {
  const usualTimeouts = { ...timeouts };
  let service: LocalService;

  beforeEach(async () => {
    service = await startService({ sampleChats: false, print: () => {} });
    directToLocalService(service.url);
    initPlatformInfo("1.0.12");
  });

  afterEach(async () => {
    await clearSession();
    await service.close();
    shortenTimeouts(usualTimeouts);
  });

  return {
    get steer() {
      return service.steer;
    },
    signIn: (userId) => beginSession(service.steer.signIn(userId, getClientDeviceId())),
  };
}
