import type { Answer } from "@local/service/http/Answer";

/** Stands between a request and its operation. Answering nothing loses the answer on its way. */
export type Fault = (act: () => Promise<Answer>) => Promise<Answer | undefined>;

/** A path may be named by its end: "message/send" for "/chat/v1/message/send". */
export const matchesPath = (path: string, name: string): boolean => path === name || path.endsWith(`/${name}`);

/** What is to go wrong with the next requests, in the order in which it was asked for. */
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
