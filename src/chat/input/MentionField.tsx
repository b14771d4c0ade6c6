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
import {
  insertMention,
  type Mention,
  type PlacedMention,
  type TextAndCaret,
  toMention,
  widenDeletion,
} from "./mentions";
import { useMentionList } from "./useMentionList";

/** The key code of every key press that an input method handles. */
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
  mentions: readonly PlacedMention[];
  /** Who can be mentioned. */
  members: readonly GroupMember[];
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  /** `added` is the mention that the change has inserted before the caret, if any. */
  onWrite(next: TextAndCaret, added?: Mention): void;
  onSubmit(): void;
}

/** A growing text field that offers members after an "@". The list is shown above the nearest positioned ancestor. */
export function MentionField({
  text,
  mentions,
  members,
  fieldRef,
  onWrite,
  onSubmit,
  ...textarea
}: MentionFieldProperties) {
  const listId = useId();
  const [caret, setCaret] = useState(0);
  const [isComposing, setIsComposing] = useState(false);
  const { candidates, highlight, handleKey } = useMentionList({ text, caret }, mentions, members, isComposing);
  const highlighted = candidates[highlight];

  // An existing draft is continued at its end.
  useLayoutEffect(() => {
    const field = fieldRef.current;
    field?.setSelectionRange(field.value.length, field.value.length);
  }, [fieldRef]);

  function write(next: TextAndCaret, added?: Mention): void {
    const field = fieldRef.current;
    // Set here, because React would move the caret to the end when it writes a text that differs from the field's.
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
    write(isUnfinished ? typed : widenDeletion({ text, mentions }, typed));
  }

  function choose(member: GroupMember): void {
    const mention = toMention(member);
    const inserted = insertMention({ text, caret }, mention);
    fieldRef.current?.focus();
    // `maxLength` only limits typing, so it is checked here. A name that is longer than the limit is always accepted.
    const couldFit = insertMention({ text: "@", caret: 1 }, mention).text.length <= MAX_LENGTH;
    if (couldFit && inserted.text.length > MAX_LENGTH) return;
    setIsComposing(false);
    write(inserted, mention);
  }

  function onKeyDown(event: KeyboardEvent): void {
    if (event.nativeEvent.isComposing || event.keyCode === PROCESS_KEY) {
      // Escape and Tab, too, belong to the input method then.
      event.stopPropagation();
    } else if (handleKey(event)) {
      event.preventDefault();
      event.stopPropagation();
    } else if (isSubmitKey(event) && !event.shiftKey) {
      event.preventDefault();
      // Holding Enter to choose a name or save an edit must not also send the text that is then in the field.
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
