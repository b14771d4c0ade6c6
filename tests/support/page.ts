import { cleanup, configure } from "@testing-library/react";
import { afterEach } from "vitest";

configure({ asyncUtilTimeout: 20_000 });
afterEach(cleanup);

// jsdom has a history but no list of its entries. Here each entry's key is the depth that it holds.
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

// Nothing is laid out here, so no size ever changes.
globalThis.ResizeObserver = class {
  observe() {}
  unobserve() {}
  disconnect() {}
};

// These files run as threads of one process, whose channels reach them all: each would take the others for windows.
const thisFile = crypto.randomUUID();
globalThis.BroadcastChannel = class extends BroadcastChannel {
  constructor(name: string) {
    super(`${thisFile} ${name}`);
  }
};
