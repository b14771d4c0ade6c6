/** Checks every dialog, menu and panel with `axe-core`, in English and in Arabic. */
import { mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { findAccessibilityFaults } from "@tests/support/accessibility";
import { launchApp } from "@tests/support/launchApp";
import { openEverything } from "@tests/support/openers";
import { NO_PLACEHOLDER } from "@tests/support/plannerTab";
import { submitLogin } from "@tests/support/signIn";
import { describe, test } from "vitest";

// Both languages run at once, each with its own service and app. Therefore expect and
// onTestFinished come from the test's context, which ties them to the right test.
describe.concurrent("what opens has no fault", { timeout: 400_000 }, () => {
  test.for([
    ["English", "en"],
    ["Arabic", "eg"],
  ] as const)("in %s", async ([, language], { expect, onTestFinished }) => {
    const service = await startService();
    onTestFinished(service.close);
    // The language is set on the service before the app starts, so it is already chosen when she
    // signs in.
    service.steer.as(mina.id).post("/social/v1/account/update-target-language", { target_language: language });
    const app = await launchApp({ service, timeouts: NO_PLACEHOLDER });
    onTestFinished(app.close);
    const { page } = app;
    await submitLogin(page, mina);
    await page.getByRole("option").first().waitFor();

    const faults: Record<string, string[]> = {};
    await openEverything(page, language, async (path) => {
      // Away from what has a hover colour.
      await page.mouse.move(0, 0);
      // What is still being loaded may lack its name.
      for (let tries = 0; tries < 5 && faults[path]?.length !== 0; tries++) {
        // The waits grow from 0 to 800 ms over at most five tries. A check without faults ends the
        // loop, otherwise the last result stands.
        await page.waitForTimeout(tries * 200);
        faults[path] = await findAccessibilityFaults(page);
      }
    });
    // Drops the paths without faults, so a failure prints just the places to look at.
    expect(Object.entries(faults).filter(([, found]) => found.length > 0)).toEqual([]);
  });
});
