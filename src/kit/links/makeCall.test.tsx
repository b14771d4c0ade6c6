/*
 * Checks which address `makeCall` sends through the real `openLink` to a replaced bridge, and that
 * a phone without a digit ends in a toast.
 */
import { afterEach, expect, test, vi } from "vitest";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { makeCall } from "./makeCall";

vi.mock("@/kit/feedback/toasts", () => ({ showErrorToast: vi.fn() }));

afterEach(() => {
  vi.unstubAllGlobals();
  // Without this, the toast of one case would satisfy the next.
  vi.clearAllMocks();
});

function recordOpenedLinks(): string[] {
  const opened: string[] = [];
  // Async, because `openLink` calls `catch` on the promise it gets back.
  vi.stubGlobal("desktopBridge", { openLink: async (address: string) => void opened.push(address) });
  return opened;
}

test("stored and local numbers leave through the bridge", async () => {
  const opened = recordOpenedLinks();
  // Awaited one by one, which fixes the order of the addresses.
  for (const phone of ["821012345678", "010-1234-5678", "*101#"]) await makeCall(phone);
  expect(opened).toEqual(["tel:01012345678", "tel:01012345678", "tel:*101%23"]);
});

test.each([undefined, "", "hidden"])("%j opens nothing and says why", async (phone) => {
  const opened = recordOpenedLinks();
  await makeCall(phone);
  expect(opened).toEqual([]);
  expect(showErrorToast).toHaveBeenCalledWith(translator.t("error_user_not_display_phone"));
});
