import { setTimeout as pause } from "node:timers/promises";
import { type Answer, httpError, refused, success } from "@local/service/http/Answer";
import type { Faults } from "./Faults";

export type Failure = { status: number } | { code: number; message?: string; data?: unknown };

export interface HeldAnswer {
  /** Resolves once the request is being held. */
  arrived: Promise<void>;
  release(): void;
  /** Loses the request or, if its operation is done already, only the answer. */
  drop(): void;
  /** Answers with a refusal. */
  fail(failure: Failure): void;
}

type Outcome = (answer: () => Promise<Answer>) => Promise<Answer | undefined>;

const DATA_BY_CODE: Record<number, unknown> = {
  999: {
    title: "Under maintenance",
    sub_title: "Quillet will be back shortly.",
    time_title: "Expected time",
    time: "02:00 to 04:00",
  },
  888: { required_update_message: "<p>This version is no longer supported.</p>" },
};

const toAnswer = (failure: Failure): Answer =>
  "status" in failure
    ? httpError(failure.status, "The request failed.")
    : refused(failure.code, failure.message ?? "The service refused.", failure.data ?? DATA_BY_CODE[failure.code]);

/** `path` is a whole HTTP path, its end ("message/send"), or "Register". `times` may be `Infinity`. */
export const steerAnswers = (faults: Faults) => ({
  /** Holds back the answer, but does the operation at once. With `beforeActing`, the operation waits too. */
  hold(path: string, { beforeActing = false } = {}): HeldAnswer {
    const arrival = createSignal();
    const release = createSignal<Outcome>();
    faults.add(path, 1, async (act) => {
      const answer = beforeActing ? undefined : await act();
      arrival.give();
      const settle = await release.given;
      return settle(async () => answer ?? act());
    });
    return {
      arrived: arrival.given,
      release: () => release.give((answer) => answer()),
      drop: () => release.give(async () => undefined),
      fail: (failure) => release.give(async () => toAnswer(failure)),
    };
  },

  /** Loses the request or, with `afterActing`, only its answer. */
  drop(path: string, { times = 1, afterActing = false } = {}) {
    faults.add(path, times, async (act) => {
      if (afterActing) await act();
      return undefined;
    });
  },

  delay(path: string, milliseconds: number, { times = 1 } = {}) {
    faults.add(path, times, async (act) => pause(milliseconds, await act(), { ref: false }));
  },

  /** Refuses the request and skips the operation. The codes 999 and 888 come with the data that their screens show. */
  fail(path: string, failure: Failure, { times = 1 } = {}) {
    faults.add(path, times, async () => toAnswer(failure));
  },

  /** Answers any path with a success and this data. The path's own operation is only done with `afterActing`. */
  answer(path: string, data: unknown, { times = 1, afterActing = false } = {}) {
    faults.add(path, times, async (act) => {
      if (afterActing) await act();
      return success(data);
    });
  },

  /** Forgets the faults that no request has met yet. */
  clearFaults: () => faults.clear(),
});

function createSignal<Value = void>() {
  let give: (value: Value) => void = () => {};
  const given = new Promise<Value>((resolve) => {
    give = resolve;
  });
  return { give, given };
}
