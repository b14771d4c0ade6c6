/** With a service that sets its own `created_at`, a push does not match the unsent row; only the answer does. */
import "fake-indexeddb/auto";
import { mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { beforeEach, describe, expect, it } from "vitest";
import type { Message } from "@/database/records/Message";
import { getCancelledMessages } from "@/database/repositories/cancellations";
import { editMessage } from "./editMessage";
import { sendScheduleNow } from "./messageCommands";
import { outbox } from "./outbox";
import { recallMessage } from "./recallMessage";
import { submitMessage } from "./submitMessage";

const chat = setUpMessaging();
// Without this, a push could be matched to the unsent row by its time, and the cases below would
// not arise.
beforeEach(() => chat.steer.setOwnCreatedAt());

const SEND = "message/send";
const allAnswered = () => eventually(() => outbox.size).toBe(0);
const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000);
const lastRow = async () => (await chat.rows()).at(-1) as Message;

describe.each(["push", "answer"])("with the %s first", (first) => {
  /** Returns the unsent row after both the answer and the push have arrived. */
  async function send(text: string, scheduleAt?: Date): Promise<Message> {
    // The socket is cut before the message is posted, so its push cannot come until `reconnect` is
    // called.
    const reconnect = first === "answer" ? chat.cutSocket() : undefined;
    const answer = chat.steer.hold(SEND);
    // One second after the epoch, a time that the service's own cannot equal by chance.
    const message = { ...chat.build(text, scheduleAt), created_at: new Date(1000) };
    await submitMessage(message);
    const unsent = (await chat.rows()).find(({ id }) => id === message.id) as Message;
    await answer.arrived;
    // With the push first, the unsent row and the delivered one stand side by side until the
    // answer joins them. With the socket cut, there is only the unsent row.
    await eventually(chat.lines).toHaveLength(reconnect ? 1 : 2);
    answer.release();
    await allAnswered();
    await reconnect?.();
    // This row was read before the answer, so it still looks unsent to whoever uses it.
    return unsent;
  }

  it("a text is sent, edited and recalled, and stands once", async () => {
    await send("Draft");
    expect(await chat.lines()).toEqual(["2 Draft"]);
    // The stored row has taken over the service's time.
    expect((await lastRow()).created_at).not.toEqual(new Date(1000));
    await editMessage({ ...(await lastRow()), content: { message: "Final" } });
    expect(await chat.lines()).toEqual(["2 Final"]);
    await recallMessage(await lastRow());
    expect(await chat.lines()).toEqual(["2 recalled"]);
  });

  it("a scheduled text is moved and goes out, and stands once", async () => {
    await send("Later", inMinutes(1));
    const time = inMinutes(2);
    await editMessage({ ...(await lastRow()), content: undefined, schedule_at: time });
    expect([await chat.lines(), (await lastRow()).schedule_at]).toEqual([["-1 Later"], time]);
    // Only the time was changed, so the request must not carry the text, which could overwrite a
    // newer one.
    expect(chat.requests("message/update")[0]).not.toHaveProperty("content");
    await sendScheduleNow(chat.id, -1);
    await eventually(chat.lines).toEqual(["2 Later"]);
  });

  it("a text that was delivered while the user still confirmed is recalled", async () => {
    // The row passed on is the outdated one without a number, although the message has already
    // been delivered.
    await recallMessage(await send("Oops"));
    await eventually(chat.lines).toEqual(["2 recalled"]);
  });
});

it("takes a cancelled scheduled message out again when a late push brings it back", async () => {
  const answer = chat.steer.hold(SEND);
  await submitMessage({ ...chat.build("Later", inMinutes(1)), created_at: new Date(1000) });
  await eventually(chat.lines).toEqual(["SENDING Later", "-1 Later"]);
  // Taken now for the late push, because the recall removes the message from the service's list.
  const [waiting] = chat.steer.scheduledMessages(chat.id);
  // The last row is the one that was pushed, so the one before it is the row that is still being
  // sent.
  await recallMessage((await chat.rows()).at(-2) as Message);
  answer.release();
  await eventually(chat.lines).toEqual([]);
  // The note stays, but with the number 0, so that it can still match the message if that turns up
  // again.
  await eventually(getCancelledMessages).toMatchObject([{ message_id: 0 }]);

  chat.steer.push(mina.id, "UpdatedMessage", waiting);
  // The first recall took the message away; a further one has to answer the push.
  await eventually(() => chat.requests("message/recall").length).toBeGreaterThan(1);
  await eventually(chat.lines).toEqual([]);
});

it("does not lose a text to another that the service has given the same time", async () => {
  const reconnect = chat.cutSocket();
  // The user's own text below gets this same time. If the time alone decided, "One" would be taken
  // for the delivery of "Two", and the failed row would vanish.
  const { created_at } = chat.elsewhere.send(chat.id, "One");
  chat.steer.fail(SEND, { code: 403 });
  await submitMessage({ ...chat.build("Two"), created_at: new Date(created_at) });
  await allAnswered();
  await reconnect();
  expect(await chat.lines()).toEqual(["2 One", "FAILED Two"]);
});
