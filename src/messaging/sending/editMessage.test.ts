import "fake-indexeddb/auto";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it } from "vitest";
import type { Message } from "@/database/records/Message";
import { useIsLoading } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import { editMessage } from "./editMessage";

const chat = setUpMessaging();

it("changes the message and the chat list, and says why when the service refuses", async () => {
  chat.elsewhere.send(chat.id, "Draft");
  await eventually(chat.lines).toEqual(["2 Draft"]);
  chat.cutSocket();
  const edited = { ...((await chat.rows()).at(-1) as Message), content: { message: "Final" } };

  chat.steer.fail("message/update", { code: 403, message: "Too late." });
  expect(await editMessage(edited)).toBe(false);
  expect([await chat.lines(), useToast.getState()?.text, useIsLoading.getState()]).toEqual([
    ["2 Draft"],
    "Too late.",
    false,
  ]);

  expect(await editMessage(edited)).toBe(true);
  expect(await chat.lines()).toEqual(["2 Final"]);
  expect((await chat.group())?.latest_message.content?.message).toBe("Final");
});

it("takes an edit whose answer was lost for done, but only if the service has it", async () => {
  chat.elsewhere.send(chat.id, "Draft");
  await eventually(chat.lines).toEqual(["2 Draft"]);
  const edited = { ...((await chat.rows()).at(-1) as Message), content: { message: "Final" } };
  chat.cutSocket();

  chat.steer.drop("message/update");
  expect(await editMessage(edited)).toBe(false);
  chat.steer.drop("message/update", { afterActing: true });
  expect([await editMessage(edited), await chat.lines()]).toEqual([true, ["2 Final"]]);
});
