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
      let stack: Fiber | null = container.stateNode.current;
      while (stack && !(stack.memoizedProps?.first && stack.memoizedState)) stack = stack.child;
      if (!stack?.memoizedState) throw new Error("The page has no navigator");

      const routes: unknown[] = [];
      for (let screen = stack.child; screen; screen = screen.sibling) routes.push(screen.memoizedProps?.route);
      const { memoizedState: start, queue } = stack.memoizedState;
      queue.dispatch({ ...start, routes: [...routes, route] });
    },
    { name, params },
  );
