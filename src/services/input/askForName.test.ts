import { expect, test, vi } from "vitest";
import { hideLoading, useWindowFreeing } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import type { ModalName, PropertiesOfModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { underOverlay } from "@/services/requests/underOverlay";
import { askForName } from "./askForName";

const requests: { name: string; accept(): void; refuse(): void }[] = [];

const send = (name: string) =>
  new Promise<void>((resolve, reject) =>
    requests.push({ name, accept: resolve, refuse: () => reject(new Error("Not now.")) }),
  );

const ask = () =>
  askForName({
    place: "group name 1",
    title: "Update group name",
    group: "Hikers",
    text: "Hikers",
    findProblem: () => undefined,
    save: (name, onFailure) => underOverlay("rename", () => send(name), onFailure),
  });

test("a name that could not be saved waits for the next opening, and an older one never replaces a newer one", async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  vi.spyOn(console, "warn").mockImplementation(() => undefined);
  const open = vi.spyOn(modalManager, "open").mockImplementation(() => {});
  const dialog = () => open.mock.lastCall?.[1] as PropertiesOfModal<ModalName.MY_INPUT_MODAL>;
  const enter = (name: string) => dialog().onConfirm?.(name);
  const settle = () => vi.advanceTimersByTimeAsync(1);
  const goOn = async () => {
    await vi.advanceTimersByTimeAsync(10_000);
    useWindowFreeing.getState().free?.([]);
  };

  ask();
  enter("Climbers");
  await goOn();
  ask();
  expect(dialog().text).toBe("Climbers");
  enter("Runners");
  await settle();
  expect(requests.map(({ name }) => name)).toEqual(["Climbers"]);
  requests[0]?.accept();
  await settle();
  expect(requests.map(({ name }) => name)).toEqual(["Climbers", "Runners"]);

  await goOn();
  open.mockClear();
  requests[1]?.refuse();
  await settle();
  expect(open).not.toHaveBeenCalled();
  expect(useToast.getState()?.text).toContain("Not saved: Update group name (Hikers)");
  ask();
  expect(dialog()).toMatchObject({ text: "Runners", errorMessage: "Not now." });
  hideLoading();
  vi.useRealTimers();
});
