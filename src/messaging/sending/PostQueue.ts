import { GroupQueue } from "@/messaging/GroupQueue";
import { timeouts } from "@/services/timeouts";

/** Posts what the service has to get in order, such as the messages of one chat or the edits of one message. */
export class PostQueue {
  private readonly turns = new GroupQueue();

  /** The next posts with this key wait for the work. */
  hold(key: string, work: () => Promise<void>): void {
    this.turns.add(key, work).catch(() => {});
  }

  /**
   * Returns the answer. The next post with the same key goes out when this one is answered or `arrival` resolves, and
   * after ten seconds at the latest, because an answer may never come.
   */
  async add<Answer>(key: string, post: () => Promise<Answer>, arrival?: Promise<unknown>): Promise<Answer> {
    const { answer } = await this.turns.add(key, async () => {
      const answer = post();
      await new Promise((endTurn) => {
        const timer = setTimeout(endTurn, timeouts.precedingMessage);
        void Promise.race(arrival ? [answer, arrival] : [answer])
          .then(endTurn, endTurn)
          .finally(() => clearTimeout(timer));
      });
      return { answer };
    });
    return answer;
  }
}
