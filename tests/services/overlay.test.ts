/** What covers the window, or stands in front of it, after an answer that was slow or a refusal. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { button, outwaitDoublePress } from "@tests/support/button";
import { messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { signIn, submitLogin } from "@tests/support/signIn";
import { expect, onTestFinished, test } from "vitest";

test("the toast of a refused sign-in does not cover the chats after the right password", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { page, close } = await launchApp({ service });
  onTestFinished(close);
  // Everything but the password is Mina's, so the service refuses the password and not the number.
  await submitLogin(page, { ...mina, password: "a wrong one" });
  const refusal = page.getByText("The phone number or the password is incorrect.");
  await refusal.first().waitFor();
  await signIn(page, mina);
  // Looked at once, without waiting, as soon as the sign-in is through: the toast must be gone by
  // then and not fade later over the chats.
  expect(await refusal.count()).toBe(0);
});

test("who goes on during a slow save writes the next entry undisturbed, and finds what could not be saved", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { steer } = service;
  const chatId = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });
  const { page, close } = await launchApp({ service });
  onTestFinished(close);
  await signIn(page, mina);
  await openChat(page, "Studio");

  const form = page.getByRole("dialog");
  // Both locators are resolved at each use, so they refer to whichever form is open at that
  // moment.
  const name = form.getByRole("textbox").first();
  // Leaves a group's creation unanswered and the form closed. The held request is returned, so the
  // caller decides whether it is released or lost.
  async function createAndGoOn(group: string) {
    await button(page, "Add Chat Room").click();
    await name.fill(group);
    await form.getByRole("checkbox", { name: daniel.name }).click();
    // Held before the service acts, so the group does not exist until the release, and after a
    // drop it never does.
    const held = steer.hold("group/create", { beforeActing: true });
    await button(form, "Done").click();
    await held.arrived;
    await button(page, "Continue meanwhile").click();
    await form.waitFor({ state: "detached" });
    return held;
  }

  const first = await createAndGoOn("Slow club");
  // Typed without choosing a field. These letters must not end up in the message field of the chat
  // behind the form.
  await page.keyboard.type("Hello, club");
  expect(await messageField(page).inputValue()).toBe("");
  await sendText(page, "Written meanwhile");
  await expect.poll(() => steer.messages(chatId).at(-1)?.content.message).toBe("Written meanwhile");
  await button(page, "Add Chat Room").click();
  // The first group is still being saved, but the new form starts empty and not with its name.
  expect(await name.inputValue()).toBe("");
  await name.fill("Next club");
  first.release();
  await page.getByText("Slow club").first().waitFor();
  // The late answer belongs to the first form and must not close or clear the second, in which a
  // name is already written.
  expect(await name.inputValue()).toBe("Next club");
  await button(form, "Close").click();
  await outwaitDoublePress();

  (await createAndGoOn("Lost club")).drop();
  await page.getByText("Not saved: Create group").waitFor();
  await button(page, "Add Chat Room").click();
  // The next form brings back the entry that could not be saved, so nothing has to be typed again.
  expect(await name.inputValue()).toBe("Lost club");
});
