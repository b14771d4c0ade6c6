/*
 * Renders languages as a radio group whose choice belongs to the caller. A click only calls
 * `onChoose`; the mark moves when the caller passes a new `chosen`. Key presses are handled on the
 * group, not on the single rows.
 */
import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { LanguageFlag } from "./LanguageFlag";

const List = styled.div({ display: "grid" });

const ROW_STYLE = { minHeight: 44, paddingInline: Spacing.md };

interface LanguageRadiosProperties {
  label: string;
  /** `code` is the country of the flag, if one is shown. */
  rows: readonly { language: string; title: string; code?: string }[];
  /**
   * If it is undefined or matches no row, no row is marked.
   */
  chosen: string | undefined;
  onChoose(language: string): void;
}

export function LanguageRadios({ label, rows, chosen, onChoose }: LanguageRadiosProperties) {
  const walk = useArrowKeys();
  return (
    <List role="radiogroup" aria-label={label} onKeyDown={walk}>
      {rows.map(({ language, title, code }) => (
        <MyCheckbox
          key={language}
          type={CheckboxShape.CIRCLE}
          leftIcon={code && <LanguageFlag code={code} />}
          leftText={title}
          isChecked={language === chosen}
          style={ROW_STYLE}
          onClick={() => onChoose(language)}
        />
      ))}
    </List>
  );
}
