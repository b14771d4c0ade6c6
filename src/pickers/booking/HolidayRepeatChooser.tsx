/*
 * Offers the two repeat types of a holiday as round checkboxes that act like radio buttons. The
 * choice lives in `customData` of the picker's state, so it travels with the other additional
 * choices.
 */
import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { HolidayRepeat } from "@/pickers/PickerSettings";

/**
 * `as const` keeps each `textKey` a literal type instead of a plain string.
 */
const CHOICES = [
  { repeatType: HolidayRepeat.ONCE, textKey: "title_holiday_pay_repeat_once" },
  { repeatType: HolidayRepeat.EVERY_YEAR, textKey: "title_holiday_pay_repeat_every_year" },
] as const;

export function HolidayRepeatChooser() {
  const { t } = useTranslator();
  const { state, dispatch } = useDatePickerContext();
  const walk = useArrowKeys({ orientation: "horizontal" });
  // Without a stored type, the yearly choice appears checked.
  const chosen = state.customData?.repeatType ?? HolidayRepeat.EVERY_YEAR;
  // A click copies the existing `customData` first, because the reducer replaces the object as a
  // whole and would drop its other fields.
  return (
    <fieldset onKeyDown={walk} style={{ display: "flex", gap: Spacing.xsl, marginTop: Spacing.sm }}>
      <legend style={{ padding: 0, marginBottom: Spacing.xxs, fontWeight: 500 }}>
        {t("title_holiday_pay_repeat")}
      </legend>
      {CHOICES.map(({ repeatType, textKey }) => (
        <MyCheckbox
          key={repeatType}
          type={CheckboxShape.CIRCLE}
          rightText={t(textKey)}
          isChecked={repeatType === chosen}
          onClick={() => dispatch({ type: "set", customData: { ...state.customData, repeatType } })}
        />
      ))}
    </fieldset>
  );
}
