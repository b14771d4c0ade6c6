import { database } from "@/database/database";
import { type Message, MessageModel } from "@/database/records/Message";
import { compareMessages, isMessageListed } from "@/database/records/messageOrder";
import { getMessagesBeyond } from "@/database/repositories/messageQueries";
import { messagesBetween } from "@/database/repositories/messagesBetween";
import { HeldRows, type Revision } from "./HeldRows";

export const MESSAGES_PER_PAGE = 50;
const MOST_HELD_MESSAGES = 400;

interface Bounds {
  /** The lowest loaded number; 1 when nothing older is stored. */
  from: number;
  /** The highest loaded number; infinite when the newest messages are loaded, including unsent and scheduled ones. */
  to: number;
}

/** A chat's messages between two numbers. With a fixed count instead, each new message would drop one at the top. */
export class PagedMessages extends HeldRows<Message> {
  bounds: Bounds | undefined;
  /** The number of a message in view; undefined while the reader is at the bottom. */
  readerAt: number | undefined;

  constructor(private readonly groupId: string) {
    super(MessageModel);
  }

  older(): Promise<boolean> {
    return this.read(async () => {
      if (!this.bounds || this.bounds.from === 1) return undefined;
      const { to } = this.bounds;
      const { rows, from } = await this.readBefore(this.bounds.from, MESSAGES_PER_PAGE);
      return (held) => {
        this.bounds = { from, to };
        return this.keep([...rows, ...held], 0);
      };
    });
  }

  newer(): Promise<boolean> {
    return this.read(async () => {
      if (!this.bounds || this.bounds.to === Infinity) return undefined;
      const { from } = this.bounds;
      const { rows, to } = await this.readAfter(this.bounds.to, MESSAGES_PER_PAGE);
      return (held) => {
        this.bounds = { from, to };
        return this.keep([...held, ...rows], Infinity);
      };
    });
  }

  newest(): Promise<boolean> {
    return this.read(async () => (this.bounds?.to === Infinity ? undefined : this.loadNewest()));
  }

  around(messageNumber: number): Promise<boolean> {
    if (messageNumber <= 0) return this.newest();
    return this.read(async () => {
      const [before, after] = await Promise.all([
        this.readBefore(messageNumber, MESSAGES_PER_PAGE),
        this.readAfter(messageNumber - 1, MESSAGES_PER_PAGE),
      ]);
      return this.replaceBy([...before.rows, ...after.rows], { from: before.from, to: after.to });
    });
  }

  protected async load(): Promise<Revision<Message>> {
    if (!this.bounds) return this.loadNewest();
    const { from, to } = this.bounds;
    const rows = await database.read([MessageModel], async () => [
      ...(await messagesBetween(this.groupId, from, to).toArray()).filter(isMessageListed),
      ...(to === Infinity ? await this.readUndelivered() : []),
    ]);
    return () => this.limit(rows);
  }

  protected belongs(message: Message): boolean {
    if (!this.bounds || message.group_id !== this.groupId || !isMessageListed(message)) return false;
    const { from, to } = this.bounds;
    return message.message_id > 0 ? message.message_id >= from && message.message_id <= to : to === Infinity;
  }

  protected compare(one: Message, other: Message): number {
    return compareMessages(one, other);
  }

  /** A fetch can add a whole history to an open chat. Only the messages around the reader's position are kept. */
  protected override limit(rows: readonly Message[]): readonly Message[] {
    if (rows.length <= MOST_HELD_MESSAGES + MESSAGES_PER_PAGE) return rows;
    const { readerAt = Infinity } = this;
    const index = readerAt > 0 ? rows.findIndex((row) => row.message_id >= readerAt) : -1;
    return this.keep(rows, index < 0 ? Infinity : index - MOST_HELD_MESSAGES / 2);
  }

  protected override forget(): void {
    this.bounds = undefined;
  }

  /** Cuts the list to the maximum, starting as near as possible to `wantedStart`, and adjusts the bounds. */
  private keep(rows: readonly Message[], wantedStart: number): readonly Message[] {
    const delivered = rows.filter((row) => row.message_id > 0);
    if (!this.bounds || delivered.length <= MOST_HELD_MESSAGES) return rows;

    const start = Math.max(0, Math.min(wantedStart, delivered.length - MOST_HELD_MESSAGES));
    const isEndCut = start + MOST_HELD_MESSAGES < delivered.length;
    this.bounds = {
      from: (start > 0 && delivered[start]?.message_id) || this.bounds.from,
      to: (isEndCut && delivered[start + MOST_HELD_MESSAGES - 1]?.message_id) || this.bounds.to,
    };
    return rows.filter((row) => this.belongs(row));
  }

  private replaceBy(rows: readonly Message[], bounds: Bounds): Revision<Message> {
    return () => {
      this.bounds = bounds;
      return rows;
    };
  }

  private async loadNewest(): Promise<Revision<Message>> {
    const [{ rows, from }, undelivered] = await database.read([MessageModel], () =>
      Promise.all([this.readBefore(Infinity, MESSAGES_PER_PAGE), this.readUndelivered()]),
    );
    return this.replaceBy([...rows, ...undelivered], { from, to: Infinity });
  }

  /** Reads one row more than needed, to find out whether there are older ones. */
  private async readBefore(messageNumber: number, count: number) {
    const found = await getMessagesBeyond(this.groupId, messageNumber, "older", count + 1);
    const rows = found.slice(0, count).reverse();
    return { rows, from: (found.length > count && rows[0]?.message_id) || 1 };
  }

  private readAfter(messageNumber: number, count: number) {
    return database.read([MessageModel], async () => {
      const found = await getMessagesBeyond(this.groupId, messageNumber, "newer", count + 1);
      const to = (found.length > count && found[count - 1]?.message_id) || Infinity;
      return { to, rows: to === Infinity ? [...found, ...(await this.readUndelivered())] : found.slice(0, count) };
    });
  }

  private async readUndelivered(): Promise<Message[]> {
    return (await messagesBetween(this.groupId, -Infinity, 0).toArray()).filter(isMessageListed);
  }
}
