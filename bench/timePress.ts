/** Runs in the page. Measures from the press until the first match of the selector is laid out. */
export async function timePress(opener: HTMLElement, selector: string): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const start = performance.now();
  await new Promise<void>((resolve) => {
    const changes = new MutationObserver(() => {
      if (!document.querySelector<HTMLElement>(selector)?.offsetHeight) return;
      changes.disconnect();
      resolve();
    });
    changes.observe(document.body, { childList: true, subtree: true });
    opener.click();
  });
  return performance.now() - start;
}
