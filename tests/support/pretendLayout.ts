import { vi } from "vitest";

/** jsdom lays nothing out, so a long list would find none of its rows in view. */
export function pretendLayout(): void {
  vi.spyOn(HTMLElement.prototype, "offsetWidth", "get").mockReturnValue(600);
  vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockImplementation(function (this: HTMLElement) {
    return this.dataset.index ? 60 : 600;
  });
}
