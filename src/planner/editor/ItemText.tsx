/*
 * Swaps a readable box for an input, depending on `isViewing` and on whether there is any text. An
 * empty text gets the input even while viewing, which gives editors a placeholder to press. A
 * press in either calls `onStartEditing`, and the owner answers by changing `isViewing`. The text
 * itself is kept by the owner.
 */
import { useState } from "react";
import { LinkPreviewCard } from "@/chat";
import type { LinkPreview } from "@/database/records/MessageContent";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { LinkedText } from "@/kit/text/LinkedText";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FormSection } from "./formPieces";
import { useTextInputFont } from "./useTextInputFont";

/**
 * Shared by the box, as a minimum, and the input, so that a short text takes up about the same
 * space in both.
 */
const HEIGHT = 88;
const MOST_CHARACTERS = 500;

const Box = styled.div(({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  gap: Spacing.xs,
  minHeight: HEIGHT,
  padding: Spacing.xsm,
  border: `1px solid ${theme.color.interface[30]}`,
  borderRadius: 6,
}));

/**
 * React calls a ref function with null on unmounting, hence the `?.`. It stays outside the
 * component because a new function on each render would be called again each time and take the
 * focus back.
 */
const focusAtEnd = (field: { focus(): void } | null) => field?.focus();

interface ItemTextProperties {
  label: string;
  text: string;
  linkPreview: LinkPreview | undefined;
  isViewing: boolean;
  mayEdit: boolean;
  onStartEditing(): void;
  onChange(text: string): void;
}

/** An item's text: a text field in edit mode, otherwise a box with links that can be pressed. */
export function ItemText({ label, text, linkPreview, mayEdit, onStartEditing, ...item }: ItemTextProperties) {
  const { t } = useTranslator();
  const { textInputFont } = useTextInputFont();
  const [wasPressed, setWasPressed] = useState(false);

  // Presses on a button inside the box keep their own effect and do not start editing.
  function pressBox({ target }: { target: EventTarget }): void {
    if (!mayEdit || (target instanceof Element && target.closest("button"))) return;
    setWasPressed(true);
    onStartEditing();
  }

  if (item.isViewing && text) {
    return (
      <FormSection label={label}>
        <Box onClick={pressBox}>
          <LinkedText selectable ranges={[]} style={textInputFont}>
            {text}
          </LinkedText>
          {linkPreview && <LinkPreviewCard linkPreview={linkPreview} />}
        </Box>
      </FormSection>
    );
  }
  return (
    <MyTextInput
      ref={wasPressed ? focusAtEnd : undefined}
      label={label}
      placeholder={mayEdit ? t("hint_create_cagendar_add_task_input") : undefined}
      value={text}
      multiline
      maxLength={MOST_CHARACTERS}
      isShowCount
      isShowClearAll={false}
      isDisable={!mayEdit}
      textInputStyle={{ ...textInputFont, height: HEIGHT }}
      onClick={onStartEditing}
      onTextChanged={item.onChange}
    />
  );
}
