import { vi } from "vitest";

/** Sets sizes, because jsdom has no layout, and a long list would find no row in view. */
export function pretendLayout(): void {
  vi.spyOn(HTMLElement.prototype, "offsetWidth", "get").mockReturnValue(600);
  vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockImplementation(function (this: HTMLElement) {
    return this.dataset.index ? 60 : 600;
  });
}
