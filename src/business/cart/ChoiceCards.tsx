/*
 * Renders a horizontal radio group of cards and leaves the state to its caller. A click reports
 * the card's type through onChoose, and the card becomes checked only once the caller passes that
 * type back as chosen. Arrow keys are handled on the surrounding group, not on the cards.
 */
import type { ReactNode } from "react";
import { CheckboxShape, CheckMark } from "@/kit/inputs/CheckMark";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { TextMd } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";

const Cards = styled.div({
  display: "flex",
  justifyContent: "center",
  gap: Spacing.sm,
  paddingBlock: Spacing.xsl,
  paddingInline: Spacing.md,
  overflowY: "auto",
});

/**
 * The colours follow from aria-checked and disabled themselves, so what is seen cannot drift from
 * what is announced.
 */
const Card = styled.button(({ theme: { color }, "aria-checked": isChosen, disabled }) => ({
  display: "grid",
  flex: 1,
  justifyItems: "center",
  gap: Spacing.sm,
  minWidth: 0,
  paddingBlock: Spacing.md,
  paddingInline: Spacing.xs,
  border: `2px solid ${isChosen ? color.primary : color.interface[40]}`,
  borderRadius: 13,
  outlineOffset: 2,
  backgroundColor: disabled ? color.interface[30] : undefined,
  color: isChosen ? color.primary : color.text[60],
  opacity: disabled ? 0.45 : undefined,
  textAlign: "center",
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

export interface Choice<Type> {
  type: Type;
  title: string;
  icon?: ReactNode;
}

interface ChoiceCardsProperties<Type> {
  label: string;
  choices: readonly Choice<Type>[];
  /**
   * Undefined, or a type that is not among the choices, leaves all cards unchecked.
   */
  chosen: Type | undefined;
  /**
   * Without this function no card is disabled.
   */
  isDisabled?(type: Type): boolean;
  /**
   * NoInfer keeps the handler's parameter out of the inference of Type, which is left to the other
   * properties.
   */
  onChoose(type: NoInfer<Type>): void;
}

/** A few choices side by side, like radio buttons. */
export function ChoiceCards<Type extends string>({ label, choices, chosen, ...cards }: ChoiceCardsProperties<Type>) {
  const theme = useTheme();
  const walk = useArrowKeys({ orientation: "horizontal", wraps: true });
  return (
    <Cards role="radiogroup" aria-label={label} onKeyDown={walk}>
      {choices.map(({ type, title, icon }) => (
        <Card
          key={type}
          role="radio"
          aria-checked={type === chosen}
          disabled={cards.isDisabled?.(type)}
          style={choices.length === 1 ? { maxWidth: 120 } : undefined}
          onClick={() => cards.onChoose(type)}
        >
          {icon}
          <TextMd autolink={false}>{title}</TextMd>
          <CheckMark shape={CheckboxShape.CIRCLE} isOn={type === chosen} theme={theme} />
        </Card>
      ))}
    </Cards>
  );
}
