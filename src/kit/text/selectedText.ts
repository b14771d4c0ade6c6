/** What people select is copied as it was written: an address in full, though a shorter form of it is shown. */
import type { ClipboardEvent } from "react";

/** The attribute with the whole address on a link that shows less of it. */
const WRITTEN = "data-written";

export const writtenAddress = (address: string) => ({ [WRITTEN]: address });

function readPart(text: Element, selected: Range): string {
  const part = document.createRange();
  part.selectNodeContents(text);
  if (selected.compareBoundaryPoints(Range.START_TO_START, part) > 0)
    part.setStart(selected.startContainer, selected.startOffset);
  if (selected.compareBoundaryPoints(Range.END_TO_END, part) < 0)
    part.setEnd(selected.endContainer, selected.endOffset);

  const links = [...text.querySelectorAll(`[${WRITTEN}]`)];
  const onlyLink = links.find((link) => link.contains(part.commonAncestorContainer));
  if (onlyLink && onlyLink.textContent === part.toString()) return onlyLink.getAttribute(WRITTEN) ?? "";
  const copy = part.cloneContents();
  // A link of which only a part is selected differs from all that are shown.
  for (const link of copy.querySelectorAll(`[${WRITTEN}]`))
    if (links.some((shown) => shown.isEqualNode(link))) link.textContent = link.getAttribute(WRITTEN);
  return copy.textContent ?? "";
}

/** The selectable texts within the range, each on a line of its own. */
export const readSelectedText = (container: Element, selected: Range): string =>
  [container, ...container.querySelectorAll("*")]
    .filter((element) => element.matches(".text-selectable") && selected.intersectsNode(element))
    .map((text) => readPart(text, selected))
    .filter(Boolean)
    .join("\n");

/** For a text with links. A selection that goes beyond it is left to the browser, or to what holds the text. */
export function copyAsWritten(event: ClipboardEvent<HTMLElement>): void {
  const { currentTarget: text, clipboardData } = event;
  const selection = getSelection();
  const selected = selection?.isCollapsed === false && selection.getRangeAt(0);
  if (!selected || !text.contains(selected.commonAncestorContainer) || !text.querySelector(`[${WRITTEN}]`)) return;
  event.preventDefault();
  clipboardData.setData("text/plain", readSelectedText(text, selected));
}
