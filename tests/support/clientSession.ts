/** The real client against a local service of its own, without a page. Import it before anything of the database. */
import "fake-indexeddb/auto";
import type { LocalService } from "@local/service/startService";
import { startService } from "@local/service/startService";
import { afterEach, beforeEach } from "vitest";
import { beginSession } from "@/database/session/session";
import { getClientDeviceId } from "@/foundation/clientIdentity";
import { directToLocalService } from "@/foundation/config";
import { initPlatformInfo } from "@/foundation/platformInfo";
import { clearSession } from "@/services/session/clearSession";
import { shortenTimeouts, timeouts } from "@/services/timeouts";

export interface ClientSession {
  readonly steer: LocalService["steer"];
  /** Stores a session of that user, as a finished sign-in does. The socket stays closed. */
  signIn(userId: string): Promise<void>;
}

/** Every test of the file gets a fresh service, nobody signed in, and the usual time-outs. */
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
