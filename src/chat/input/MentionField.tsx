import {
  type ChangeEvent,
  type ComponentProps,
  type KeyboardEvent,
  type RefObject,
  useId,
  useLayoutEffect,
  useState,
} from "react";
import type { GroupMember } from "@/database/records/GroupMember";
import { isSubmitKey } from "@/kit/inputs/isSubmitKey";
import { styled } from "@/kit/theme/styled";
import { FontSize } from "@/kit/theme/tokens";
import { getPastedText, getRoom, MAX_LENGTH, tellIfCut } from "./lengthLimit";
import { MentionList } from "./MentionList";
import { insertMention, type Mention, type TextAndCaret, toMention, widenDeletion } from "./mentions";
import { useMentionList } from "./useMentionList";

/** The key code of every key that an input method takes. */
const PROCESS_KEY = 229;

const Field = styled("textarea", ({ theme }) => ({
  flex: 1,
  alignSelf: "center",
  minWidth: 0,
  minHeight: 26,
  maxHeight: 80,
  paddingBlock: 3,
  fieldSizing: "content",
  fontSize: FontSize.md,
  lineHeight: "20px",
  resize: "none",
  states: { placeholder: { color: theme.color.text[60] } },
}));

interface MentionFieldProperties
  extends Pick<
    ComponentProps<"textarea">,
    "placeholder" | "aria-label" | "autoFocus" | "readOnly" | "style" | "onPaste"
  > {
  text: string;
  mentioned: readonly Mention[];
  /** Who can be mentioned. */
  members: readonly GroupMember[];
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  /** With `added`, the change has put that mention in front of the caret. */
  onWrite(next: TextAndCaret, added?: Mention): void;
  onSubmit(): void;
}

/** A growing text field that offers members after an at sign. Their list floats above the positioned element around it. */
export function MentionField({
  text,
  mentioned,
  members,
  fieldRef,
  onWrite,
  onSubmit,
  ...textarea
}: MentionFieldProperties) {
  const listId = useId();
  const [caret, setCaret] = useState(0);
  const [isComposing, setIsComposing] = useState(false);
  const { candidates, highlight, handleKey } = useMentionList({ text, caret }, mentioned, members, isComposing);
  const highlighted = candidates[highlight];

  // A draft that is taken up again goes on at its end.
  useLayoutEffect(() => {
    const field = fieldRef.current;
    field?.setSelectionRange(field.value.length, field.value.length);
  }, [fieldRef]);

  function write(next: TextAndCaret, added?: Mention): void {
    const field = fieldRef.current;
    // Left to React, a text that differs from the field's would put the caret at its end.
    if (field && field.value !== next.text) {
      field.value = next.text;
      field.setSelectionRange(next.caret, next.caret);
    }
    setCaret(next.caret);
    onWrite(next, added);
  }

  function onChange({ target, nativeEvent }: ChangeEvent<HTMLTextAreaElement>): void {
    const typed = { text: target.value, caret: target.selectionEnd };
    const isUnfinished = nativeEvent instanceof InputEvent && nativeEvent.isComposing;
    setIsComposing(isUnfinished);
    write(isUnfinished ? typed : widenDeletion(text, typed, mentioned));
  }

  function choose(member: GroupMember): void {
    const mention = toMention(member);
    const inserted = insertMention({ text, caret }, mention);
    fieldRef.current?.focus();
    // The field's own limit holds for typing only. A name for which not even an empty field has room goes past it.
    const couldFit = insertMention({ text: "@", caret: 1 }, mention).text.length <= MAX_LENGTH;
    if (couldFit && inserted.text.length > MAX_LENGTH) return;
    setIsComposing(false);
    write(inserted, mention);
  }

  function onKeyDown(event: KeyboardEvent): void {
    if (event.nativeEvent.isComposing || event.keyCode === PROCESS_KEY) {
      // Its Escape and Tab are the input method's too.
      event.stopPropagation();
    } else if (handleKey(event)) {
      event.preventDefault();
      event.stopPropagation();
    } else if (isSubmitKey(event) && !event.shiftKey) {
      event.preventDefault();
      // A key that is held would go on to send what choosing a name or saving an edit leaves in the field.
      if (event.repeat) return;
      if (highlighted) choose(highlighted);
      else onSubmit();
    }
  }

  return (
    <>
      {highlighted && <MentionList id={listId} candidates={candidates} highlight={highlight} onChoose={choose} />}
      <Field
        onPaste={(event) => tellIfCut(getPastedText(event), getRoom(event.currentTarget))}
        {...textarea}
        ref={fieldRef}
        value={text}
        rows={1}
        maxLength={MAX_LENGTH}
        aria-autocomplete="list"
        aria-controls={highlighted && listId}
        aria-activedescendant={highlighted && `${listId}-${highlight}`}
        onChange={onChange}
        onCompositionEnd={() => setIsComposing(false)}
        onSelect={({ currentTarget }) => setCaret(currentTarget.selectionEnd)}
        onKeyDown={onKeyDown}
      />
    </>
  );
}
