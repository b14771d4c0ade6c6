/**
 * Copies all messages that are selected. By itself, the browser copies what is drawn: it cuts a selection whose first or
 * last row has left the view, without a word, and selects the chat beside this one, too.
 */
import { type ClipboardEvent, type KeyboardEvent, type RefObject, useEffect, useEffectEvent, useRef } from "react";
import { getSelectableTexts } from "@/chat/bubbles/getSelectableTexts";
import { useChatViewState } from "@/chat/contexts/ChatViewStateProvider";
import type { Message } from "@/database/records/Message";
import { compareMessages, getMessageKey } from "@/database/records/messageOrder";
import { copyToClipboard, reportFailedCopy } from "@/kit/feedback/clipboard";
import { readSelectedText } from "@/kit/text/selectedText";
import { useTranslator } from "@/locales/translator";

/** Where a selection begins or ends. The row can still be read after the list has removed it. */
interface End {
  message: Message;
  row: Element;
  node: Node;
  offset: number;
}

const isSameMessage = (one: Message, other: Message | undefined) =>
  other !== undefined && getMessageKey(one) === getMessageKey(other);

/** Reads what is selected of the row in which the selection begins, ends, or does both. */
function readEndRow({ row }: End, first: End | undefined, last: End | undefined): string {
  const selected = document.createRange();
  selected.selectNodeContents(row);
  // If the row was redrawn since, its whole text is taken.
  if (first && row.contains(first.node)) selected.setStart(first.node, first.offset);
  if (last && row.contains(last.node)) selected.setEnd(last.node, last.offset);
  return readSelectedText(row, selected);
}

const isEmpty = ({ anchor, focus }: { anchor: End; focus: End }) =>
  anchor.node === focus.node && anchor.offset === focus.offset;

const precedes = (one: End, other: End) => {
  const range = document.createRange();
  range.setStart(one.node, one.offset);
  return range.comparePoint(other.node, other.offset) >= 0;
};

/** The same place in a row that was drawn anew. */
function findAgain({ row, node, offset, message }: End, drawn: Element | null): End | undefined {
  const path: number[] = [];
  for (let step = node; step !== row && step.parentNode; step = step.parentNode)
    path.unshift([...step.parentNode.childNodes].indexOf(step as ChildNode));
  const found = path.reduce<Node | undefined>((parent, index) => parent?.childNodes[index], drawn ?? undefined);
  return drawn && found ? { message, row: drawn, node: found, offset } : undefined;
}

export const isSelectAll = ({ key, code, ctrlKey, metaKey, altKey, shiftKey }: KeyboardEvent): boolean =>
  // On a keyboard without Latin letters, the browser goes by the key's place.
  (ctrlKey || metaKey) && !altKey && !shiftKey && (key.toLowerCase() === "a" || (code === "KeyA" && !/\w/.test(key)));

/**
 * `readMessages` reads the messages between two others, from the oldest or to the newest without them. A list that
 * always holds all of its messages needs none.
 */
export function useCopying(
  box: RefObject<HTMLElement | null>,
  messages: readonly Message[],
  readMessages?: (first?: Message, last?: Message) => Promise<readonly Message[]>,
) {
  const { t } = useTranslator();
  const { isExpandTranslate } = useChatViewState();
  const { current: ends } = useRef<{ anchor?: End; focus?: End }>({});

  const beginsAnew = useRef(true);

  const noteEnd = useEffectEvent((name: "anchor" | "focus", node: Node | null | undefined, offset: number) => {
    const isInside = node && node !== box.current && box.current?.contains(node);
    if (!isInside) {
      delete ends[name];
      return;
    }
    const row = (node instanceof Element ? node : node.parentElement)?.closest<HTMLElement>("li[data-index]");
    const message = messages[Number(row?.dataset.index ?? -1)];
    // When the row of the beginning is removed, the browser moves the beginning to a neighbour.
    const isMoved = name === "anchor" && !beginsAnew.current && ends.anchor?.row.isConnected === false;
    if (row && message && !isMoved) ends[name] = { message, row, node, offset };
  });
  useEffect(() => {
    const noteEnds = () => {
      const selection = getSelection();
      noteEnd("anchor", selection?.anchorNode, selection?.anchorOffset ?? 0);
      noteEnd("focus", selection?.focusNode, selection?.focusOffset ?? 0);
      beginsAnew.current = false;
    };
    const notePress = ({ shiftKey }: PointerEvent) => {
      beginsAnew.current = !shiftKey;
    };
    document.addEventListener("selectionchange", noteEnds);
    document.addEventListener("pointerdown", notePress, true);
    return () => {
      document.removeEventListener("selectionchange", noteEnds);
      document.removeEventListener("pointerdown", notePress, true);
    };
  }, []);

  // Marks the selection to its end again when the reader comes back to a row that was removed meanwhile.
  useEffect(() => {
    const { anchor, focus } = ends;
    const selection = getSelection();
    if (!anchor || !focus || !selection || isEmpty({ anchor, focus })) return;
    const redrawn = [anchor, focus].map((end) => {
      const index = end.row.isConnected ? -1 : messages.findIndex((message) => isSameMessage(message, end.message));
      return index < 0 ? undefined : findAgain(end, box.current?.querySelector(`li[data-index="${index}"]`) ?? null);
    });
    const [from, to] = redrawn;
    if (!from && !to) return;
    ends.anchor = from ?? anchor;
    ends.focus = to ?? focus;
    const begin = from ?? { node: selection.anchorNode, offset: selection.anchorOffset };
    const end = to ?? { node: selection.focusNode, offset: selection.focusOffset };
    if (begin.node && end.node) selection.setBaseAndExtent(begin.node, begin.offset, end.node, end.offset);
  });

  const write = (selected: readonly Message[], first?: End, last?: End) =>
    selected
      .flatMap((message) => {
        const begins = first && isSameMessage(message, first.message) ? first : undefined;
        const finishes = last && isSameMessage(message, last.message) ? last : undefined;
        const end = begins ?? finishes;
        return end ? readEndRow(end, begins, finishes) : getSelectableTexts(message, isExpandTranslate, t);
      })
      .filter(Boolean)
      .join("\n");

  const indexOf = ({ message }: End) => messages.findIndex((one) => isSameMessage(one, message));

  function sortEnds({ anchor, focus }: { anchor: End; focus: End }): [End, End] {
    const [from, to] = [indexOf(anchor), indexOf(focus)] as const;
    const order = from >= 0 && to >= 0 ? from - to : compareMessages(anchor.message, focus.message);
    const isForward = order === 0 ? anchor.row === focus.row && precedes(anchor, focus) : order < 0;
    return isForward ? [anchor, focus] : [focus, anchor];
  }

  function onCopy(event: ClipboardEvent) {
    const selection = getSelection();
    const isAll = selection?.anchorNode === box.current && selection.focusNode === box.current;
    const { anchor, focus } = ends;
    const part = !isAll && anchor && focus ? { anchor, focus } : undefined;
    if (event.defaultPrevented || !(part ? !isEmpty(part) : isAll)) return;

    event.preventDefault();
    const [first, last] = part ? sortEnds(part) : [];
    const from = first ? indexOf(first) : readMessages ? -1 : 0;
    const to = last ? indexOf(last) : readMessages ? -1 : messages.length - 1;
    if (from >= 0 && to >= 0) {
      event.clipboardData.setData("text/plain", write(messages.slice(from, to + 1), first, last));
    } else {
      readMessages?.(first?.message, last?.message)
        .then((selected) => copyToClipboard(write(selected, first, last)))
        .catch(reportFailedCopy);
    }
  }

  /** Selects this list alone, and with it all messages of the chat, drawn or not. */
  function selectAll() {
    if (box.current) getSelection()?.selectAllChildren(box.current);
  }

  return { onCopy, selectAll };
}
