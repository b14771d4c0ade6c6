import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { TextXs } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";

/**
 * The element type is taken from choices and chosen. NoInfer keeps onChoose out of that, since a
 * React state setter also accepts an updater function and would blur the inferred type.
 */
interface ChoiceListProperties<Choice> {
  title: string;
  choices: readonly Choice[];
  chosen: Choice | undefined;
  onChoose(choice: NoInfer<Choice>): void;
}

/**
 * A controlled radio group: the caller owns the choice. An option is marked by object identity, so
 * chosen must be an element of choices and not an equal copy; undefined marks none. Names act as
 * React keys and must differ.
 */
export function ChoiceList<Choice extends { name?: string }>({
  title,
  choices,
  ...list
}: ChoiceListProperties<Choice>) {
  return (
    <div
      role="radiogroup"
      aria-label={title}
      style={{ display: "grid", gap: Spacing.xsm, padding: Spacing.xs }}
      onKeyDown={useArrowKeys()}
    >
      <TextXs>{title}</TextXs>
      {choices.map((choice) => (
        <MyCheckbox
          key={choice.name}
          type={CheckboxShape.CIRCLE}
          rightText={choice.name}
          isChecked={choice === list.chosen}
          style={{ outlineOffset: 2 }}
          onClick={() => list.onChoose(choice)}
        />
      ))}
    </div>
  );
}
