import { getSessionNumber } from "@/database/session/sessionNumber";
import { SessionEndedError } from "@/foundation/SessionEndedError";

/** Runs tasks one at a time per group, in the order in which they were added. Groups do not wait for each other. */
export class GroupQueue {
  private readonly lastTasks = new Map<string, Promise<unknown>>();

  /** A task is skipped when its session ends before its turn. */
  add<Result>(groupId: string, task: () => Promise<Result>): Promise<Result> {
    const sessionNumber = getSessionNumber();
    const result = Promise.resolve(this.lastTasks.get(groupId)).then(() => {
      if (sessionNumber !== getSessionNumber()) throw new SessionEndedError();
      return task();
    });

    const leave = () => this.lastTasks.get(groupId) === ended && this.lastTasks.delete(groupId);
    const ended: Promise<unknown> = result.then(leave, leave);
    this.lastTasks.set(groupId, ended);
    return result;
  }
}
