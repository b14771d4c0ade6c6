/*
 * Renders the general text field: a heading, a box with icons, prefix, input and buttons, and room
 * for a component beside the box. `useFieldText` supplies the shown text and the handlers for
 * changes, the end of a composition and leaving the field. These are joined with the caller's
 * handlers in one `input` object, which serves the single-line and the multi-line element alike.
 * The count and the clear button go by the owner's `value` instead of the shown text. The state
 * kept here is whether a password is revealed.
 */
import {
  type CSSProperties,
  type FocusEvent,
  type InputHTMLAttributes,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  useId,
  useImperativeHandle,
  useRef,
  useState,
} from "react";
import { ClearIcon } from "@/kit/icons/ClearIcon";
import { EyeIcon } from "@/kit/icons/EyeIcon";
import { EyeOffIcon } from "@/kit/icons/EyeOffIcon";
import { RowView } from "@/kit/layout/views";
import { TextSm } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FieldButton } from "./FieldButton";
import { FieldHeading, type FieldHeadingOptions } from "./FieldHeading";
import { FieldBox, IconArea, InputRow, StyledTextArea, StyledTextInput } from "./fieldPieces";
import { isSubmitKey } from "./isSubmitKey";
import { type FieldElement, type FieldTextOptions, useFieldText } from "./useFieldText";

/**
 * What a parent gets through `ref`, in place of the DOM element itself.
 */
interface TextInputHandle {
  /** Puts the caret after the last character. */
  focus(): void;
  blur(): void;
  setSelection(start: number, end: number): void;
}

/**
 * The native attributes a caller may set. Each is also copied by name into `input` below, so a new
 * one has to be added in both places to have an effect.
 */
type NativeProperties = Pick<
  InputHTMLAttributes<FieldElement>,
  | "id"
  | "name"
  | "placeholder"
  | "maxLength"
  | "autoFocus"
  | "inputMode"
  | "onClick"
  | "onFocus"
  | "onBlur"
  | "onKeyDown"
  | "onPaste"
  | "onSelect"
  | "aria-label"
  | "aria-invalid"
  | "aria-describedby"
>;

export interface MyTextInputProperties extends NativeProperties, FieldTextOptions, FieldHeadingOptions {
  ref?: Ref<TextInputHandle>;
  /** Called on Enter in a single-line field, in place of submitting the surrounding form. */
  onSubmitEditing?(): void;
  prefix?: string;
  prefixStyle?: CSSProperties;
  /** Stands first in the input row. */
  smallIconCountryCode?: ReactNode;
  leftIcon?: ReactNode;
  leftIconContainerStyle?: CSSProperties;
  /** The line after `leftIcon`. */
  isShowLine?: boolean;
  /**
   * On by default unless `isShowUnderline` is set. Passing both as true asks for both.
   */
  isBorderInput?: boolean;
  isShowUnderline?: boolean;
  isDisable?: boolean;
  /** Masks the text and offers the eye button. */
  passwordVisibility?: boolean;
  isShowClearAll?: boolean;
  multiline?: boolean;
  /**
   * Gives a smaller top margin than a field normally has. `isNonMarginTop` takes precedence over
   * it.
   */
  isFirst?: boolean;
  isNonMarginTop?: boolean;
  style?: CSSProperties;
  /** The style of the box. */
  inputContainerStyle?: CSSProperties;
  /** The style of the row inside the box. */
  textInputContainerStyle?: CSSProperties;
  textInputStyle?: CSSProperties;
  /** Stands to the right of the box. */
  renderRightComponent?: ReactNode;
}

export function MyTextInput({ ref, ...field }: MyTextInputProperties) {
  const { t } = useTranslator();
  // Used when the caller gives no id, because the heading's label needs one to point at the input.
  const ownId = useId();
  // `maxLength` limits the input and is also the second number of the count, so the two cannot
  // differ.
  const {
    id = ownId,
    maxLength = 254,
    isShowClearAll = true,
    isShowLine = true,
    isDisable,
    passwordVisibility,
  } = field;
  const { isShowUnderline, isBorderInput = !isShowUnderline } = field;
  const { text, change, endComposition, leave } = useFieldText(field);
  const [isRevealed, setRevealed] = useState(false);
  // Typed as both elements at once, so that the same ref fits the input and the text area.
  const element = useRef<HTMLInputElement & HTMLTextAreaElement>(null);

  // The empty dependency list keeps one handle for the life of the field. That works because the
  // methods look up `element.current` when they are called, and do nothing while it is null.
  useImperativeHandle(
    ref,
    () => ({
      focus() {
        // Read before focusing. A text of 5 characters gives the range 5 to 5, a caret after the
        // last one with nothing selected.
        const end = element.current?.value.length ?? 0;
        element.current?.focus();
        element.current?.setSelectionRange(end, end);
      },
      blur: () => element.current?.blur(),
      setSelection: (start, end) => element.current?.setSelectionRange(start, end),
    }),
    [],
  );

  // Shared by both elements, so a property added here must be valid on an input and a text area.
  // The placeholder becomes the accessible name just when there is neither an `aria-label` nor a
  // visible label.
  const input = {
    ref: element,
    id,
    maxLength,
    value: text,
    name: field.name,
    placeholder: field.placeholder,
    autoFocus: field.autoFocus,
    inputMode: field.inputMode,
    disabled: isDisable,
    autoComplete: "off",
    spellCheck: false,
    style: field.textInputStyle,
    "aria-label": field["aria-label"] ?? (field.label ? undefined : field.placeholder),
    "aria-required": field.isRequired,
    "aria-invalid": field["aria-invalid"],
    "aria-describedby": field["aria-describedby"],
    onChange: change,
    onCompositionEnd: endComposition,
    onClick: field.onClick,
    onFocus: field.onFocus,
    onPaste: field.onPaste,
    onSelect: field.onSelect,
    onBlur(event: FocusEvent<FieldElement>) {
      // The field finishes its own work on the text first, so the caller's `onBlur` runs after it.
      leave();
      field.onBlur?.(event);
    },
    onKeyDown(event: KeyboardEvent<FieldElement>) {
      // The caller's handler runs first and can keep Enter from submitting by calling
      // `preventDefault`.
      field.onKeyDown?.(event);
      // In a multi-line field Enter keeps its usual meaning, a line break. Without
      // `onSubmitEditing` the browser's default stays, which may submit a surrounding form.
      if (!field.onSubmitEditing || field.multiline || event.defaultPrevented || !isSubmitKey(event)) return;
      event.preventDefault();
      // Holding Enter down submits once. The repeated events are still prevented above, so they do
      // not reach the form.
      if (!event.repeat) field.onSubmitEditing();
    },
  };

  // Asks the owner to empty the value and does not touch the shown text itself. The focus goes
  // back to the input, since the button goes away once the value is empty.
  function clear() {
    field.onTextChanged?.("");
    element.current?.focus();
  }

  const marginTop = field.isNonMarginTop ? 0 : field.isFirst ? Spacing.xs : Spacing.smd;
  // The value is turned into a string before the test, so the number 0 counts as content and can
  // be cleared, while null and undefined count as empty. Password fields have the eye button
  // instead.
  const isClearable = isShowClearAll && !passwordVisibility && !isDisable && String(field.value ?? "") !== "";
  // `fieldId` and `count` come after the spread so that nothing in `field` can replace them. The
  // count measures the owner's value: 12345 gives "5/254", however the input shows it.
  return (
    <div style={{ minWidth: 0, marginInline: Spacing.md, marginTop, ...field.style }}>
      <FieldHeading {...field} fieldId={id} count={`${String(field.value ?? "").length}/${maxLength}`} />
      <RowView style={{ alignItems: "center" }}>
        <FieldBox
          $hasBorder={isBorderInput}
          $hasUnderline={isShowUnderline}
          $isDisabled={isDisable}
          style={field.inputContainerStyle}
        >
          {field.leftIcon && (
            <IconArea $hasLine={isShowLine} style={field.leftIconContainerStyle}>
              {field.leftIcon}
            </IconArea>
          )}
          <InputRow style={field.textInputContainerStyle}>
            {field.smallIconCountryCode}
            {field.prefix && <TextSm style={{ flex: "none", ...field.prefixStyle }}>{field.prefix}</TextSm>}
            {field.multiline ? (
              <StyledTextArea {...input} />
            ) : (
              <StyledTextInput {...input} type={passwordVisibility && !isRevealed ? "password" : "text"} />
            )}
            {passwordVisibility && (
              <FieldButton
                icon={isRevealed ? <EyeIcon size={20} /> : <EyeOffIcon size={20} />}
                label={t(isRevealed ? "label_app_hide_password" : "label_app_show_password")}
                onPress={() => setRevealed(!isRevealed)}
              />
            )}
            {/* Skipped by Tab, which should lead to the next field. A field can be cleared by keyboard anyway. */}
            {isClearable && (
              <FieldButton
                icon={<ClearIcon size={20} />}
                label={t("label_app_clear_text")}
                tabIndex={-1}
                onPress={clear}
              />
            )}
          </InputRow>
        </FieldBox>
        {field.renderRightComponent}
      </RowView>
    </div>
  );
}
