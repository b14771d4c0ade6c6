import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import type { Steering } from "@local/service/steering/createSteering";
import { chatRow } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { signIn } from "@tests/support/signIn";
import type { Page } from "playwright-core";

export interface SignedInApp {
  page: Page;
  steer: Steering;
  /** Of "Group 1", "Group 2" and so on, which Mina has with Daniel. */
  groupIds: string[];
}

/** Runs the work in Mina's app, once it has stored so many groups and nothing else. */
export async function withSignedInApp<Result>(
  groups: number,
  work: (app: SignedInApp) => Promise<Result>,
): Promise<Result> {
  const service = await startService({ sampleChats: false });
  try {
    const groupIds = service.steer.addGroups([mina.id, daniel.id], groups);
    const { page, close } = await launchApp({ service });
    try {
      await signIn(page, mina);
      if (groups > 0) await chatRow(page, "Group 1").waitFor();
      return await work({ page, steer: service.steer, groupIds });
    } finally {
      await close();
    }
  } finally {
    await service.close();
  }
}
