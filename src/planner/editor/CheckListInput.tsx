/*
 * Edits a checklist as a column of text inputs, one for each line. The parent owns the lines:
 * typing and removing pass a new array to `onChange`, and nothing is changed in place. The
 * component itself handles only the focus, which moves to the next line on the submit key and on
 * removal.
 */
import { useRef } from "react";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { FieldButton } from "@/kit/inputs/FieldButton";
import { StyledTextInput } from "@/kit/inputs/fieldPieces";
import { isSubmitKey } from "@/kit/inputs/isSubmitKey";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { Bullet } from "@/planner/statuses/Bullet";
import { type CheckLine, typeIntoLine } from "./checkLines";
import { useTextInputFont } from "./useTextInputFont";

const Line = styled("li", { display: "flex", alignItems: "center", gap: Spacing.xs, paddingInline: Spacing.md });

interface CheckListInputProperties {
  lines: readonly CheckLine[];
  onChange(lines: readonly CheckLine[]): void;
  /** Whether the last, empty line gets the focus. */
  autoFocus: boolean;
}

export function CheckListInput({ lines, onChange, autoFocus }: CheckListInputProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { textInputFont } = useTextInputFont();
  const list = useRef<HTMLUListElement>(null);
  const hint = t("hint_create_cagendar_input_subtask");
  // Finds the input by its position in the list, so each line must contain exactly one. Past the
  // last line it does nothing.
  const focusLine = (index: number) => list.current?.querySelectorAll("input")[index]?.focus();

  function remove(index: number): void {
    // The focus moves while the line still exists. Once the focused element is removed, the
    // browser would drop the focus. The next input keeps its element, and so the focus, because
    // the lines are keyed by `key` and not by index. Only a line with a title has the remove
    // button, so the empty last line remains as a target.
    focusLine(index + 1);
    onChange(lines.toSpliced(index, 1));
  }

  return (
    <ul ref={list} style={{ marginTop: Spacing.xs }}>
      {lines.map(({ key, title }, index) => (
        <Line key={key}>
          <Bullet />
          <StyledTextInput
            aria-label={hint}
            placeholder={hint}
            value={title}
            autoFocus={autoFocus && index === lines.length - 1}
            style={textInputFont}
            onChange={({ currentTarget }) => onChange(typeIntoLine(lines, index, currentTarget.value))}
            onKeyDown={(event) => isSubmitKey(event) && focusLine(index + 1)}
          />
          {title && (
            <FieldButton
              icon={<CloseIcon size={16} color={color.accents.primary} />}
              label={`${t("btn_app_remove")} ${title}`}
              onPress={() => remove(index)}
            />
          )}
        </Line>
      ))}
    </ul>
  );
}
