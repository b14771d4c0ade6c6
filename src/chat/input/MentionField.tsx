import {
  type ChangeEvent,
  type ComponentProps,
  type KeyboardEvent,
  type RefObject,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import type { GroupMember } from "@/database/records/GroupMember";
import { isSubmitKey } from "@/kit/inputs/isSubmitKey";
import { TextArea } from "@/kit/inputs/TextArea";
import { styled } from "@/kit/theme/styled";
import { FontSize } from "@/kit/theme/tokens";
import { LetterCount } from "./LetterCount";
import { getPastedText, getRoom, MAX_LENGTH, tellIfCut } from "./lengthLimit";
import { MentionList } from "./MentionList";
import {
  insertMention,
  type Mention,
  type MentioningText,
  type PlacedMention,
  rewrite,
  type TextAndCaret,
  toMention,
  widenDeletion,
} from "./mentions";
import { replaceInField } from "./replaceInField";
import { useMentionList } from "./useMentionList";

/** The key code of every key press that an input method handles. */
const PROCESS_KEY = 229;

const Field = styled(TextArea, ({ theme }) => ({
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

/** Returns the most letters that can be typed. A longer text, for example from a phone, can be edited up to its own. */
function useLengthLimit(text: string) {
  const [own, setOwn] = useState<string>();
  const [limit, setLimit] = useState(MAX_LENGTH);
  if (text !== own) {
    setOwn(text);
    setLimit(Math.max(MAX_LENGTH, text.length));
  }
  return { limit, noteOwn: setOwn };
}

interface MentionFieldProperties
  extends Pick<
    ComponentProps<"textarea">,
    "placeholder" | "aria-label" | "aria-describedby" | "autoFocus" | "readOnly" | "style" | "onPaste"
  > {
  value: MentioningText;
  /** Who can be mentioned. */
  members: readonly GroupMember[];
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  onWrite(value: MentioningText): void;
  onSubmit(): void;
}

/** A growing text field that offers members after an "@". The list is shown above the nearest positioned ancestor. */
export function MentionField({ value, members, fieldRef, onWrite, onSubmit, ...textarea }: MentionFieldProperties) {
  const { text, mentions } = value;
  const listId = useId();
  const [caret, setCaret] = useState(0);
  const [isComposing, setIsComposing] = useState(false);
  const { candidates, highlight, handleKey } = useMentionList({ text, caret }, mentions, members, isComposing);
  const highlighted = candidates[highlight];
  const { limit, noteOwn } = useLengthLimit(text);
  const isReplacing = useRef(false);
  /** The mentions of earlier texts, for the browser's undo, which only brings back the letters. */
  const earlierMentions = useRef(new Map<string, readonly PlacedMention[]>());

  // An existing draft is continued at its end.
  useLayoutEffect(() => {
    const field = fieldRef.current;
    field?.setSelectionRange(field.value.length, field.value.length);
  }, [fieldRef]);

  function remember({ text: written, mentions: placed }: MentioningText): void {
    if (placed.length > 0) earlierMentions.current.set(written, placed);
  }

  function write(next: TextAndCaret, written = rewrite(value, next)): void {
    const field = fieldRef.current;
    if (field && field.value !== next.text) {
      // The browser can also undo to the text that the field has at this moment.
      remember({ text: field.value, mentions });
      isReplacing.current = true;
      replaceInField(field, next);
      isReplacing.current = false;
    }
    if (!next.text) earlierMentions.current.clear();
    remember(written);
    setCaret(next.caret);
    noteOwn(next.text);
    onWrite(written);
  }

  function onChange({ target, nativeEvent }: ChangeEvent<HTMLTextAreaElement>): void {
    if (isReplacing.current) return;
    const typed = { text: target.value, caret: target.selectionEnd };
    const { isComposing: isUnfinished = false, inputType = "" } = nativeEvent as Partial<InputEvent>;
    setIsComposing(isUnfinished);
    if (inputType.startsWith("history")) {
      const placed = earlierMentions.current.get(typed.text);
      write(typed, placed && { text: typed.text, mentions: placed });
    } else write(isUnfinished ? typed : widenDeletion(value, typed));
  }

  function choose(member: GroupMember): void {
    const mention: Mention = toMention(member);
    const inserted = insertMention({ text, caret }, mention);
    fieldRef.current?.focus();
    // `maxLength` only limits typing, so it is checked here. A name that is longer than the limit is always accepted.
    const couldFit = insertMention({ text: "@", caret: 1 }, mention).text.length <= limit;
    if (couldFit && inserted.text.length > limit) return;
    setIsComposing(false);
    write(inserted, rewrite(value, inserted, mention));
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
        onPaste={(event) => tellIfCut(getPastedText(event), getRoom(event.currentTarget), limit)}
        {...textarea}
        ref={fieldRef}
        value={text}
        rows={1}
        maxLength={limit}
        aria-autocomplete="list"
        aria-controls={highlighted && listId}
        aria-activedescendant={highlighted && `${listId}-${highlight}`}
        onChange={onChange}
        onCompositionEnd={() => setIsComposing(false)}
        onSelect={({ currentTarget }) => setCaret(currentTarget.selectionEnd)}
        onKeyDown={onKeyDown}
      />
      <LetterCount count={text.length} limit={limit} />
    </>
  );
}
