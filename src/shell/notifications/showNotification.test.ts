/*
 * Makes a notification fail while it is being shown, and checks that the log holds the reason but
 * neither title nor body.
 */
import { Notification } from "@local/host/Notification";
import { expect, test, vi } from "vitest";
import { showNotification } from "./showNotification";

vi.mock("electron", () => import("@local/host/Notification"));

test("a notification that fails is logged, without its text", () => {
  const logged = vi.spyOn(console, "error").mockReturnValue();
  // The event fires inside `show`, so the "failed" listener has to be attached before that call.
  vi.spyOn(Notification.prototype, "show").mockImplementation(function (this: Notification) {
    this.emit("failed", {}, "Not allowed");
  });
  showNotification("Hiking", "Mina: At nine?");
  expect(logged.mock.calls).toEqual([["[shell] A notification was not shown: Not allowed"]]);
});
