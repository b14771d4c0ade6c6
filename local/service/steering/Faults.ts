import type { Answer } from "@local/service/http/Answer";

/** Runs in place of a request's operation, which it can call by `act`. When it returns nothing, the answer is lost. */
export type Fault = (act: () => Promise<Answer>) => Promise<Answer | undefined>;

/** A path may be named by its end: "message/send" for "/chat/v1/message/send". */
export const matchesPath = (path: string, name: string): boolean => path === name || path.endsWith(`/${name}`);

/** The faults for the next requests, in the order in which the test asked for them. */
export class Faults {
  private planned: { name: string; times: number; fault: Fault }[] = [];

  add(name: string, times: number, fault: Fault) {
    this.planned.push({ name, times, fault });
  }

  clear() {
    this.planned = [];
  }

  apply(path: string, act: () => Promise<Answer>): Promise<Answer | undefined> {
    const next = this.planned.find(({ name, times }) => times > 0 && matchesPath(path, name));
    if (!next) return act();
    next.times -= 1;
    return next.fault(act);
  }
}
