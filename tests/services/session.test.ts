/*
 * Starts a fresh service and app for each test and drives the app through its pages, while the
 * service's steer causes the trouble and tells what has arrived. launch takes changed time-outs
 * and registers the closing of both, so a test needs no cleanup of its own.
 */
import { mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { launchApp } from "@tests/support/launchApp";
import { loginForm, mainMenu, signIn, signOut, submitLogin } from "@tests/support/signIn";
import { expect, it, onTestFinished } from "vitest";
import type { Timeouts } from "@/services/timeouts";

async function launch(timeouts?: Partial<Timeouts>) {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const app = await launchApp({ service, timeouts });
  // These hooks run in reverse order, so the app closes before the service it talks to.
  onTestFinished(app.close);
  return { app, page: app.page, steer: service.steer };
}

it("shows the picture that a sticky window asks for, and closes that window at sign-out", async () => {
  const { app, page, steer } = await launch();
  await signIn(page, mina);
  const item = steer.as(mina.id).planner.create("Poster", { images: [steer.addPicture(1), steer.addPicture(2)] });
  await page.evaluate((id) => window.desktopBridge.createStickyPlannerWindow({ id, text: "note" }), item.id);
  const sticky = await app.findWindow(`?screenName=planner&id=${item.id}`);
  const picture = sticky.getByRole("main", { name: "Planner note" }).getByRole("button", { name: "Hills 3.png" });
  await picture.waitFor();
  // The press must reach the main window from a reloaded sticky page too.
  await sticky.reload();
  await picture.click();
  await page
    .getByRole("dialog")
    .getByText(/2\s*\/\s*2/)
    .waitFor();
  await page.keyboard.press("Escape");

  await signOut(page);
  await expect.poll(() => sticky.isClosed()).toBe(true);
});

it("gives up on a service that does not answer", async () => {
  const { page, steer } = await launch({ request: 1000 });
  // Held and not released, so only the app's own limit of 1000 ms can end the wait.
  steer.hold("/auth/v1/login");
  await submitLogin(page, mina);
  await loginForm(page).getByText("Cannot connect to the server!").waitFor();
});

it("shows a refused connection on the badge, and connects again when it is pressed", async () => {
  const { page, steer } = await launch({ socketCheck: 600_000 });
  await signIn(page, mina);
  const connected = mainMenu(page).getByRole("button", { name: "Connected", exact: true });
  await connected.waitFor();

  // Set before the cut; otherwise the app could reconnect before the badge is seen.
  steer.refuseNextHandshake();
  steer.cutSocket();
  await mainMenu(page).getByRole("button", { name: "Not connected" }).click();
  await connected.waitFor();
  expect(steer.isRegistered(mina.id)).toBe(true);
});
