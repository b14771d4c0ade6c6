/** What covers the window, or stands in front of it, after an answer that was slow or a refusal. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { openChat, sendText } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { signIn, submitLogin } from "@tests/support/signIn";
import { expect, onTestFinished, test } from "vitest";

test("the toast of a refused sign-in does not cover the chats after the right password", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { page, close } = await launchApp({ service });
  onTestFinished(close);
  await submitLogin(page, { ...mina, password: "a wrong one" });
  const refusal = page.getByText("The phone number or the password is incorrect.");
  await refusal.first().waitFor();
  await signIn(page, mina);
  expect(await refusal.count()).toBe(0);
});

test("a slow answer gives the window back on demand, but not the form that waits for it", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { steer } = service;
  const chatId = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });
  const { page, close } = await launchApp({ service });
  onTestFinished(close);
  await signIn(page, mina);
  await openChat(page, "Studio");

  await button(page, "Add Chat Room").click();
  const form = page.getByRole("dialog");
  await form.getByRole("textbox").first().fill("Slow club");
  await form.getByRole("checkbox", { name: daniel.name }).click();
  const held = steer.hold("group/create");
  await button(form, "Done").click();
  await held.arrived;
  await button(page, "Continue meanwhile").click();

  // Neither the mouse nor the keyboard sends the form again.
  await button(form, "Done").click({ force: true });
  await page.keyboard.press("Enter");
  await page.keyboard.press("Escape");
  await form.waitFor({ state: "detached" });
  await sendText(page, "Written meanwhile");
  await expect.poll(() => steer.messages(chatId).at(-1)?.content.message).toBe("Written meanwhile");

  held.release();
  await page.getByText("Slow club").first().waitFor();
  expect(steer.requests("group/create")).toHaveLength(1);
});
