import type { Page } from "playwright-core";

interface Fiber {
  child: Fiber | null;
  sibling: Fiber | null;
  memoizedProps: { first?: string; route?: object } | null;
  /** The state of the component's first hook. */
  memoizedState: { memoizedState: object; queue: { dispatch(state: object): void } } | null;
}

/**
 * Opens a screen that cannot be reached in the app, above the present ones. The page exports nothing, so the stack is
 * found in React's tree, and its state is replaced by one with an additional route.
 */
export const openScreen = (page: Page, name: string, params: object = {}): Promise<void> =>
  page.evaluate(
    (route) => {
      const [, container] =
        Object.entries(document.getElementById("root") ?? {}).find(([key]) => key.startsWith("__reactContainer")) ?? [];
      const findStack = (fiber: Fiber | null): Fiber | null => {
        if (!fiber || (fiber.memoizedProps?.first && fiber.memoizedState)) return fiber;
        return findStack(fiber.child) ?? findStack(fiber.sibling);
      };
      const stack = findStack(container.stateNode.current);
      if (!stack?.memoizedState) throw new Error("The page has no navigator");

      const routes: unknown[] = [];
      for (let screen = stack.child; screen; screen = screen.sibling) routes.push(screen.memoizedProps?.route);
      const { memoizedState: start, queue } = stack.memoizedState;
      queue.dispatch({ ...start, routes: [...routes, route] });
    },
    { name, params },
  );
