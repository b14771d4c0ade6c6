/*
 * Turns a list of choices into rows of radio buttons. The choice whose id equals `chosenId` is
 * marked; a click hands the whole choice to `onChoose`, and the owner then passes the new id back.
 * The group takes its name from the dialog's title and its key handling from `useArrowKeys`.
 */
import { useDialogTitleId } from "@/kit/dialogs/Dialog";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { createText } from "@/kit/text/MyText";
import { FontSize } from "@/kit/theme/tokens";
import { CheckRow } from "./CheckRow";
import { CheckboxShape } from "./MyCheckbox";

interface RadioListProperties<Choice> {
  choices: readonly Choice[];
  /** Shown as it is, without reading markup. */
  titleOf(choice: Choice): string | undefined;
  /**
   * While undefined, or when it matches no choice, no row is marked.
   */
  chosenId: string | undefined;
  /**
   * Called for a click on the marked row too, since the boolean that the check box reports is
   * ignored.
   */
  onChoose(choice: Choice): void;
}

/**
 * Stretches across the row. As the title stands before the mark, this moves the marks to the right
 * edge, one below the other.
 */
const Title = createText(() => ({ flex: 1, fontSize: FontSize.sm, fontWeight: 500 }));

/** A list of radio buttons in a dialog, labelled by the dialog's title. */
export function RadioList<Choice extends { id: string }>({
  choices,
  titleOf,
  chosenId,
  onChoose,
}: RadioListProperties<Choice>) {
  // The two hooks called inside the attributes run once in each render, as no condition or return
  // comes before them. Ids must be unique within `choices`: they are the React keys, and two equal
  // ones would both be marked.
  return (
    <div role="radiogroup" aria-labelledby={useDialogTitleId()} onKeyDown={useArrowKeys()}>
      {choices.map((choice) => (
        <CheckRow
          key={choice.id}
          type={CheckboxShape.CIRCLE}
          isChecked={choice.id === chosenId}
          leftComponent={<Title autolink={false}>{titleOf(choice)}</Title>}
          onClick={() => onChoose(choice)}
        />
      ))}
    </div>
  );
}
