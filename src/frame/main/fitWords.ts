import { FontSize } from "@/kit/theme/tokens";

/** Words that would have to be even smaller are broken instead. */
const SMALLEST = FontSize.xxs;

function fit(labels: readonly HTMLElement[]): void {
  for (const label of labels) Object.assign(label.style, { fontSize: "", overflowWrap: "normal" });
  const sizes = new Map<HTMLElement, number>();
  for (const label of labels) {
    const ordered = Number.parseFloat(getComputedStyle(label).fontSize);
    if (label.scrollWidth > label.clientWidth) sizes.set(label, (ordered * label.clientWidth) / label.scrollWidth);
  }
  const common = Math.min(...[...sizes.values()].filter((size) => size >= SMALLEST));
  for (const [label, size] of sizes) {
    label.style.fontSize = `${Number.isFinite(common) ? common : SMALLEST}px`;
    if (size < SMALLEST) label.style.overflowWrap = "anywhere";
  }
}

/**
 * The `ref` of the main menu. Words that are too wide for it, such as "Notification", all get the same size: the largest
 * at which each of them fits. Measured, since it depends on language, folder names and font.
 */
export function fitWords(menu: HTMLElement | null) {
  if (!menu) return undefined;
  const refit = () => fit([...menu.querySelectorAll<HTMLElement>("[data-label]")]);
  refit();
  const changes = new MutationObserver(refit);
  changes.observe(menu, { childList: true, characterData: true, subtree: true });
  document.fonts?.addEventListener("loadingdone", refit);
  return () => {
    changes.disconnect();
    document.fonts?.removeEventListener("loadingdone", refit);
  };
}
