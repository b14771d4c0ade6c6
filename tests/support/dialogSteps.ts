/** Actions and expectations for dialogs in tests without a browser. */
import { screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { expect } from "vitest";
import { useToast } from "@/kit/feedback/toasts";
import { modalManager } from "@/kit/modals/modalManager";
import type { ClientSession } from "./clientSession";

export const press = async (name: string | RegExp, role = "button") =>
  userEvent.click(await screen.findByRole(role, { name }));

/** Waits for a failure with that text, which a screen reader says: by the form, or by a toast with the same text. */
export const shows = (text: string | RegExp) =>
  waitFor(() => {
    const shown = screen.getByText(text);
    if (!shown.closest("[role=alert]")) expect(useToast.getState()?.text).toBe(shown.textContent);
  });

export const closed = () => waitFor(() => expect(modalManager.isShowingModal()).toBe(false));

/** Saves three times: refused, without a connection, and successfully. Returns the last request. */
export async function saveAtThirdPress({ steer }: ClientSession, button: string, path: string) {
  steer.fail(path, { code: 400, message: "Not now." });
  await press(button);
  await shows("Not now.");
  steer.drop(path);
  await press(button);
  await shows(/Cannot connect/);
  await press(button);
  await closed();
  expect(steer.requests(path)).toHaveLength(3);
  return steer.requests(path)[2]?.body;
}
