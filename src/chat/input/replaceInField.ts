import type { TextAndCaret } from "./mentions";

/** Changes the field's text as if it was typed, so that Ctrl+Z takes the change back and still works afterwards. */
export function replaceInField(field: HTMLTextAreaElement, { text, caret }: TextAndCaret): void {
  const former = field.value;
  const shorter = Math.min(former.length, text.length);
  let head = 0;
  while (head < shorter && former[head] === text[head]) head++;
  let tail = 0;
  while (tail < shorter - head && former.at(-1 - tail) === text.at(-1 - tail)) tail++;

  field.setSelectionRange(head, former.length - tail);
  const inserted = text.slice(head, text.length - tail);
  // Deprecated, but the only way to change a field as a step that can be undone.
  if (inserted) document.execCommand?.("insertText", false, inserted);
  else document.execCommand?.("delete");
  // The browser refuses what exceeds the field's limit.
  if (field.value !== text) field.value = text;
  field.setSelectionRange(caret, caret);
}
