/*
 * Turns the caller's value into text, draws it in the look that `settingType` names, and builds
 * the picker's settings from the same props. The field keeps no state of its own: the caller's
 * `onTimePickerChange` travels to the picker inside those settings, and a new choice shows up here
 * only once the caller passes a new `value`. Depending on the mode, the picker appears as a screen
 * of its own or as a modal.
 */
import type { CSSProperties, ReactNode } from "react";
import type { OptionalDate } from "@/formats/dates/dateValue";
import { assertNever } from "@/foundation/assertNever";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { SelectFieldRow } from "@/kit/inputs/SelectFieldRow";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { TextMediumXs, TextSm, TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { ButtonHeight, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { DatePickerMode, isCalendarLikeMode } from "./DatePickerMode";
import { formatFieldValue } from "./formatFieldValue";
import type { ModeAndResult, PickerSettings } from "./PickerSettings";
import { SettingFieldType } from "./SettingFieldType";

interface FieldLook {
  /**
   * Left out, it counts as `Line`.
   */
  settingType?: SettingFieldType;
  label?: string;
  placeholder?: string;
  /** Shown while there is no value. */
  defaultValue?: string;
  /**
   * Blocks the press, so neither the picker nor `customOnPress` is reached from a button look.
   */
  isDisable?: boolean;
  isRequired?: boolean;
  /**
   * Picks the clock instead of the calendar as the right icon of `TwoLine`.
   */
  isTimeIcon?: boolean;
  /**
   * Only an explicit false hides the right icon of `TwoLine`; undefined shows it.
   */
  twoLineShowIcon?: boolean;
  icon?: ReactNode;
  leftIcon?: ReactNode;
  style?: CSSProperties;
  styleTitle?: CSSProperties;
  /**
   * Used by `FilterAdminBill` alone, where it is spread after `style` and wins for a property that
   * both set.
   */
  calendarFormStyle?: CSSProperties;
  twoLineContentStyle?: CSSProperties;
  twoTextStyle?: CSSProperties;
  /** Called instead of opening the picker. Only for the types `TwoLine`, `FilterAdminBill` and `FilterAdminBooking`. */
  customOnPress?(): void;
}

/**
 * Settings that the field takes under the same names as the picker, so that spreading the field is
 * enough to pass them on.
 */
type HandedOn = "minimumDate" | "maximumDate" | "minuteInterval" | "zeroTitle" | "type" | "productId" | "businessId";

/**
 * Intersecting with the union `ModeAndResult` keeps `mode` and the callback tied together: with
 * `number_only` the callback takes a number, otherwise a string.
 */
type Field = FieldLook &
  ModeAndResult &
  Pick<PickerSettings, HandedOn> & {
    value?: OptionalDate;
    /** The initial selection of the picker if there is no value. */
    expectedValue?: OptionalDate;
  };

const FilterBar = styled(DebouncedOpacityPress, ({ theme }) => ({
  display: "grid",
  gridTemplateColumns: "4fr 1fr",
  minHeight: ButtonHeight.xs,
  paddingInlineStart: Spacing.xs,
  borderRadius: 5,
  backgroundColor: theme.color.interface[0],
}));

/**
 * Spreads the whole field into the settings. `style` is cleared because the picker has a setting
 * of the same name, and the field's own layout would otherwise be applied to the picker.
 * `expectedValue` only steers where the picker starts; the field never shows it as its value.
 */
function openPicker(field: Field): void {
  const settings: PickerSettings = { ...field, style: undefined, selected: field.value || field.expectedValue };
  // A missing mode means `datepicker` here, the same default that the picker's state uses.
  // Calendar-like modes go to the screen, the rest to the modal.
  if (isCalendarLikeMode(field.mode ?? DatePickerMode.datepicker)) navigate(RouteName.CALENDAR_PICKER_SCREEN, settings);
  else modalManager.open(ModalName.MY_CALENDAR_PICKER, settings);
}

/** A controlled field that shows a date or time and opens the picker. */
export function MyCalendarPickerForm(field: Field) {
  const {
    settingType = SettingFieldType.Line,
    label,
    placeholder,
    isDisable,
    isRequired,
    style,
    customOnPress,
  } = field;
  const { color } = useTheme();
  // Redraws on a change of the language, on which the date format depends.
  useTranslator();
  // The whole field is passed as the second argument because the text depends on more than the
  // value. `defaultValue` replaces a result that is empty.
  const value = formatFieldValue(field.value, field) || field.defaultValue;
  const open = () => openPicker(field);

  // Looks differ in what they show: the two button looks draw only `label`, the filter bar only
  // `value`, and the others both.
  switch (settingType) {
    case SettingFieldType.Line:
      return <SelectFieldRow {...{ label, placeholder, value, isDisable, isRequired, style }} onPress={open} />;
    case SettingFieldType.TwoLine: {
      const Icon = field.isTimeIcon ? ClockIcon : CalendarIcon;
      // A left icon takes the place of the right one. With `leftIcon` set, even `twoLineShowIcon:
      // true` draws no calendar or clock.
      const hasIcon = !field.leftIcon && field.twoLineShowIcon !== false;
      return (
        <MySelectField
          {...{ label, placeholder, value, isDisable, isRequired }}
          leftIcon={field.leftIcon}
          rightIcon={hasIcon && <Icon size={20} />}
          style={{ marginTop: 0, ...style }}
          contentStyle={field.twoLineContentStyle}
          textStyle={field.twoTextStyle}
          onPress={customOnPress ?? open}
        />
      );
    }
    case SettingFieldType.SecondaryButton:
      return (
        <MyOutlineButton title={label} styleTitle={field.styleTitle} disable={isDisable} style={style} onPress={open} />
      );
    case SettingFieldType.TextButton:
      return <MyTextButton title={label} icon={field.icon} disable={isDisable} style={style} onPress={open} />;
    case SettingFieldType.FilterAdminBooking:
      return (
        <DebouncedOpacityPress disabled={isDisable} style={{ display: "grid", ...style }} onPress={customOnPress}>
          <TextXxs numberOfLines={1} style={{ color: color.text[60] }}>
            {label}
          </TextXxs>
          <span style={{ display: "flex", alignItems: "center", gap: Spacing.xxs }}>
            <TextMediumXs numberOfLines={1}>{value}</TextMediumXs>
            <ChevronDownIcon size={12} />
          </span>
        </DebouncedOpacityPress>
      );
    case SettingFieldType.FilterAdminBill:
      return (
        <FilterBar
          disabled={isDisable}
          style={{ ...style, ...field.calendarFormStyle }}
          onPress={customOnPress ?? open}
        >
          <TextSm numberOfLines={1}>{value}</TextSm>
          <ChevronDownIcon size={16} style={{ justifySelf: "center" }} />
        </FilterBar>
      );
    default:
      // `settingType` has the type never here as long as each look has a case, so a new member of
      // the enum without one fails to compile.
      return assertNever(settingType);
  }
}
