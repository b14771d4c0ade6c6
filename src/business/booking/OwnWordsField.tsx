/*
 * Draws a text input with a message for blank text and a counter below it. It keeps no text
 * itself: the parent owns the value and must refuse a blank one on its own, because the field only
 * displays the problem.
 */
import { useId } from "react";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { RowView } from "@/kit/layout/views";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";

/**
 * The input applies this limit to the raw text, while the counter shows the trimmed length.
 */
const LONGEST_TEXT = 254;

interface OwnWordsFieldProperties {
  text: string;
  placeholder: string;
  /** Shown while the text is blank. */
  blankMessage: string;
  onChange(text: string): void;
}

/** The text field for the choice "Other" below a list of predefined answers. */
export function OwnWordsField({ text, placeholder, blankMessage, onChange }: OwnWordsFieldProperties) {
  // Ties the message to the input through `aria-describedby`, with an id that stays unique if
  // several fields are on the page.
  const problemId = useId();
  // Outer spaces do not count: two spaces give 0 and show the message, and "  Too late" gives 8.
  const { length } = text.trim();
  return (
    <>
      <MyTextInput
        autoFocus
        multiline
        isBorderInput
        isFirst
        value={text}
        maxLength={LONGEST_TEXT}
        placeholder={placeholder}
        aria-label={placeholder}
        aria-describedby={problemId}
        onTextChanged={onChange}
      />
      <RowView style={{ alignItems: "baseline" }}>
        <MyErrorText id={problemId} errorMessage={length === 0 ? blankMessage : undefined} />
        <TextXsGrey style={{ marginInline: `auto ${Spacing.md}px`, paddingBlock: Spacing.xxs }}>
          {`${length}/${LONGEST_TEXT}`}
        </TextXsGrey>
      </RowView>
    </>
  );
}
