/*
 * Checks that trying a failed message again does not post it twice: the fetch before a resend
 * finds a message that the service already has, while the row's state and the outbox stop repeated
 * tries.
 */
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, test } from "vitest";
import { resendMessage } from "./resendMessage";

const chat = setUpMessaging();

test("a failed message goes out once, however often it is tried again", async () => {
  chat.steer.drop("message/send");
  const row = await chat.send("Hello");
  await eventually(chat.lines).toEqual(["FAILED Hello"]);

  await Promise.all([resendMessage(row), resendMessage(row), resendMessage(row)]);
  await eventually(chat.lines).toEqual(["2 Hello"]);
  await resendMessage(row);
  expect(chat.requests("message/send")).toHaveLength(2);
});

test("a message of which only the answer was lost is not posted again", async () => {
  chat.cutSocket();
  chat.steer.drop("message/send", { afterActing: true });
  // With the socket cut and each fetch failing, nothing can show that the service has the message,
  // so the first retry must stop before posting.
  chat.steer.drop("message/list", { times: Number.POSITIVE_INFINITY });
  const row = await chat.send("Hello");
  await eventually(chat.lines).toEqual(["FAILED Hello"]);

  await resendMessage(row);
  expect(await chat.lines()).toEqual(["FAILED Hello"]);

  chat.steer.clearFaults();
  await resendMessage(row);
  expect(await chat.lines()).toEqual(["2 Hello"]);
  expect(chat.requests("message/send")).toHaveLength(1);
});
