import { cleanup, configure } from "@testing-library/react";
import { afterEach } from "vitest";

configure({ asyncUtilTimeout: 20_000 });
afterEach(cleanup);

// jsdom lacks the Navigation API. In this replacement, an entry's key is the depth in its state.
const currentDepth = (): number => history.state?.depth ?? 0;
Object.assign(globalThis, {
  navigation: {
    get currentEntry() {
      return { index: currentDepth() };
    },
    entries: () => Array.from({ length: history.length }, (_, depth) => ({ key: String(depth) })),
    traverseTo: (key: string) => history.go(Number(key) - currentDepth()),
  },
});

// jsdom has no layout, so sizes never change.
globalThis.ResizeObserver = class {
  observe() {}
  unobserve() {}
  disconnect() {}
};

// jsdom lacks close requests, such as a gesture or an Escape that only the browser sees.
globalThis.CloseWatcher = class extends EventTarget {
  oncancel = null;
  onclose = null;
  requestClose() {}
  close() {}
  destroy() {}
};

// Test files run as threads of one process and would get each other's messages, as if they were windows of one app. So
// each file gets its own channel names.
const thisFile = crypto.randomUUID();
globalThis.BroadcastChannel = class extends BroadcastChannel {
  constructor(name: string) {
    super(`${thisFile} ${name}`);
  }
};
