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
  /** The ids of "Group 1", "Group 2" and so on, whose members are Mina and Daniel. */
  groupIds: string[];
}

/** Runs the work in Mina's app, after it has stored that many groups and no other data. */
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
