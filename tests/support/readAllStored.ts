import type { Page } from "playwright-core";

/** Returns all rows of all tables and the local storage as text. */
export const readAllStored = (page: Page) =>
  page.evaluate(async () => {
    const answerOf = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve) => request.addEventListener("success", () => resolve(request.result)));
    const stored: unknown[] = [{ ...localStorage }, { ...sessionStorage }];
    for (const { name = "" } of await indexedDB.databases()) {
      const store = await answerOf(indexedDB.open(name));
      for (const table of store.objectStoreNames) {
        stored.push(await answerOf(store.transaction(table).objectStore(table).getAll()));
      }
      store.close();
    }
    return JSON.stringify(stored);
  });

interface Fiber {
  child: Fiber | null;
  memoizedProps: { store?: { getState(): unknown } } | null;
}

/** Returns all slices of the state store. The page exports nothing, so the store is found in React's tree. */
export const readStateStore = (page: Page) =>
  page.evaluate(() => {
    const root = Object.entries(document.getElementById("root") ?? {});
    const [, container] = root.find(([key]) => key.startsWith("__reactContainer")) ?? [];
    for (let fiber: Fiber | null = container.stateNode.current; fiber; fiber = fiber.child) {
      if (fiber.memoizedProps?.store) return JSON.stringify(fiber.memoizedProps.store.getState());
    }
    throw new Error("The page has no state store");
  });
