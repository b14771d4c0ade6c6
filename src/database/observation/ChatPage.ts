import type { Message } from "@/database/records/Message";
import { CREATOR } from "./observations";
import { PagedMessages } from "./PagedMessages";
import { WithUsers } from "./WithUsers";

/**
 * The loaded part of a conversation, oldest first, each message with its creator. It begins with the newest messages.
 * Its methods for loading other messages do nothing without a subscriber, and resolve when their rows are published.
 */
export class ChatPage extends WithUsers<Message> {
  private readonly messages: PagedMessages;
  private readonly turning = new Map<"older" | "newer", Promise<void>>();

  constructor(readonly groupId: string) {
    const messages = new PagedMessages(groupId);
    super(messages, CREATOR);
    this.messages = messages;
  }

  get atOldest(): boolean {
    return this.messages.bounds?.from === 1;
  }

  /** Whether the newest messages are loaded. Only then do new, unsent and scheduled ones appear. */
  get atNewest(): boolean {
    return (this.messages.bounds?.to ?? Infinity) === Infinity;
  }

  readonly older = (): Promise<void> => this.turn("older");
  readonly newer = (): Promise<void> => this.turn("newer");
  readonly newest = (): Promise<void> => this.published(this.messages.newest());
  readonly around = (messageNumber: number): Promise<void> => this.published(this.messages.around(messageNumber));

  /**
   * Names a message in view, so that it is kept when the page drops rows; nothing while the reader is at the bottom.
   */
  setReaderAt(messageNumber: number | undefined): void {
    this.messages.readerAt = messageNumber;
  }

  /** A list asks at every scroll event. All calls during a read share its promise. */
  private turn(direction: "older" | "newer"): Promise<void> {
    const turning =
      this.turning.get(direction) ??
      this.published(this.messages[direction]()).finally(() => this.turning.delete(direction));
    this.turning.set(direction, turning);
    return turning;
  }

  private async published(read: Promise<unknown>): Promise<void> {
    await read;
    await this.settled();
  }
}
