/*
 * Draws the working time of a group for the forms that edit it. It holds no values itself: they
 * come in complete through `values`, and each edit goes out through `onChange` as the changed
 * fields alone, to be merged by the form. Times and country are chosen in separate modals that
 * report back through callbacks. The two times pass through `changeTime`, which can turn down an
 * equal pair; the other edits go straight out.
 */
import { CountryFlag } from "@/kit/country/CountryFlag";
import { showErrorToast } from "@/kit/feedback/toasts";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { PlainView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { MyWeekdayChooser } from "@/kit/selectors/MyWeekdayChooser";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { TextBold, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { getGmtLabel, getNationName } from "@/locales/countries";
import { useTranslator } from "@/locales/translator";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import type { WorkingTimeValues } from "./workingTime";

const Section = styled.div({
  display: "flex",
  flex: "none",
  flexDirection: "column",
  gap: Spacing.smd,
  padding: `${Spacing.sm}px ${Spacing.md}px`,
});

/**
 * Shows a time and opens the shared picker on press. The field changes only when the owner passes
 * a new `value`.
 */
function TimeField({ label, value, onChange }: { label: string; value: string; onChange(time: string): void }) {
  // The picker starts at the present value and offers minutes in steps of five.
  const openPicker = () =>
    modalManager.open(ModalName.MY_CALENDAR_PICKER, {
      isMultiple: false,
      selected: value,
      mode: DatePickerMode.time,
      minuteInterval: 5,
      // Passes on the time and nothing else that the picker may hand over.
      onTimePickerChange: (time: string) => onChange(time),
    });
  return (
    <MySelectField
      label={label}
      value={value}
      isRequired
      isShowArrow={false}
      style={{ flex: 1 }}
      contentStyle={{ paddingInlineEnd: 0 }}
      textStyle={{ fontSize: FontSize.lg, fontWeight: 700, textAlign: "center" }}
      onPress={openPicker}
    />
  );
}

interface WorkingTimeFieldsProperties {
  values: WorkingTimeValues;
  /**
   * Receives the changed fields only. A receiver that replaced its values instead of merging would
   * lose the rest.
   */
  onChange(change: Partial<WorkingTimeValues>): void;
  /**
   * When left out, equal times are reported like any others, and the form has to decide about them
   * itself.
   */
  refusesEqualTimes?: boolean;
}

/** A switch and, while it is on, the days, the hours and the country for the time zone. */
export function WorkingTimeFields({ values, onChange, refusesEqualTimes }: WorkingTimeFieldsProperties) {
  const { t } = useTranslator();
  const { isOn, start, end, days, country } = values;

  // Compares the pair as it would stand after the change. With 08:00 to 18:00, setting the end to
  // 08:00 gives two equal times: a toast appears, `onChange` is not called and the field still
  // shows 18:00. Only equality is tested, so an end before the start, such as 22:00 to 06:00, goes
  // through.
  function changeTime(change: Partial<WorkingTimeValues>): void {
    const next = { start, end, ...change };
    if (refusesEqualTimes && next.start === next.end) showErrorToast(t("invalid_group_apply_working_time"));
    else onChange(change);
  }

  const chooseCountry = () =>
    modalManager.open(ModalName.CHOOSE_TIME_ZONE_COUNTRY_MODAL, {
      country_code: country,
      // Only the country is reported. The offset of its time zone is worked out by
      // toWorkingTimeSettings when the form is saved.
      callback: (code) => onChange({ country: code }),
    });

  // Switching off reports `isOn` alone and hides the fields below. Days, times and country remain
  // in the owner's values and reappear when the switch is turned on again.
  return (
    <Section>
      <div>
        <MySwitch
          label={t("title_group_apply_working_time")}
          isOn={isOn}
          style={{ paddingInline: 0 }}
          onToggle={(next) => onChange({ isOn: next })}
        />
        <TextXsGrey>{t("title_group_apply_working_time_des")}</TextXsGrey>
      </div>
      {isOn && (
        <>
          <PlainView>
            <MyFieldLabel>{t("title_working_time_working_day")}</MyFieldLabel>
            <MyWeekdayChooser initDaysSelected={days} onDaysSelected={(chosen) => onChange({ days: chosen })} />
          </PlainView>
          <RowView style={{ alignItems: "flex-end", gap: Spacing.sm }}>
            <TimeField
              label={t("title_group_apply_working_time_start")}
              value={start}
              onChange={(time) => changeTime({ start: time })}
            />
            <TextBold aria-hidden style={{ lineHeight: `${INPUT_MIN_HEIGHT}px` }}>
              ~
            </TextBold>
            <TimeField
              label={t("title_group_apply_working_time_end")}
              value={end}
              onChange={(time) => changeTime({ end: time })}
            />
          </RowView>
          <MySelectField
            label={t("title_user_edit_nation")}
            value={`${getNationName(country)} ${getGmtLabel(country, t)}`}
            isRequired
            leftIcon={<CountryFlag code={country} />}
            rotate={90}
            onPress={chooseCountry}
          />
        </>
      )}
    </Section>
  );
}
