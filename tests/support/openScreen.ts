import type { Page } from "playwright-core";

interface Fiber {
  child: Fiber | null;
  memoizedProps: { ref?: { navigate?(name: string, params: object): void } } | null;
}

/** Opens a screen that nothing in the app leads to. The page exports nothing, so its navigator is found in the tree. */
export const openScreen = (page: Page, routeName: string, params: object = {}): Promise<void> =>
  page.evaluate(
    (route) => {
      const [, container] =
        Object.entries(document.getElementById("root") ?? {}).find(([key]) => key.startsWith("__reactContainer")) ?? [];
      for (let fiber: Fiber | null = container.stateNode.current; fiber; fiber = fiber.child) {
        const navigator = fiber.memoizedProps?.ref;
        if (navigator?.navigate) return navigator.navigate(route.routeName, route.params);
      }
      throw new Error("The page has no navigator");
    },
    { routeName, params },
  );
