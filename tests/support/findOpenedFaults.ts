import { mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { onTestFinished } from "vitest";
import { findAccessibilityFaults } from "./accessibility";
import { launchApp } from "./launchApp";
import { openEverything } from "./openers";
import { NO_PLACEHOLDER } from "./plannerTab";
import { submitLogin } from "./signIn";

/**
 * Opens every dialog, menu and panel, and returns the faults that `axe-core` finds, by the way to them. It takes minutes,
 * so each language has a test file of its own, which runs beside the others.
 */
export async function findOpenedFaults(language: "en" | "eg"): Promise<Record<string, string[]>> {
  const service = await startService();
  onTestFinished(service.close);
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
      await page.waitForTimeout(tries * 200);
      faults[path] = await findAccessibilityFaults(page);
    }
  });
  return Object.fromEntries(Object.entries(faults).filter(([, found]) => found.length > 0));
}
