/*
 * Draws a date, time or number picker whose body depends on the mode. A reducer holds the choice,
 * and the parts read and change it through `DatePickerContext` instead of properties. The finished
 * choice goes to `reportChoice`, either from the footer's button or, without a footer, as soon as
 * the wheel rests.
 */
import { useReducer } from "react";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { DatePickerContext } from "./DatePickerContext";
import { DatePickerMode, isWheelOnlyMode } from "./DatePickerMode";
import { DatePickerUtils } from "./DatePickerUtils";
import { createDatePickerState, datePickerReducer } from "./datePickerState";
import { defaultPickerOptions } from "./defaultPickerOptions";
import { getPickerConfigs } from "./getPickerConfigs";
import { CagendarSelectCalendar } from "./month/CagendarSelectCalendar";
import { Calendar } from "./month/Calendar";
import { SelectMonth } from "./month/SelectMonth";
import { PickerFooter } from "./PickerFooter";
import type { PickerSettings } from "./PickerSettings";
import { reportChoice } from "./pickerResult";
import { SelectTime } from "./time/SelectTime";

const Box = styled.div({
  flex: "1 1 auto",
  display: "flex",
  flexDirection: "column",
  width: "100%",
  maxWidth: 375,
  minHeight: 0,
  marginInline: "auto",
  borderRadius: Radius.xs,
});

const Title = styled.div({ padding: Spacing.sm, fontSize: FontSize.md, textAlign: "center" });

/** In a low window, this part scrolls, so that the buttons stay visible. */
const Body = styled.div({ flex: "1 1 auto", display: "flex", flexDirection: "column", overflow: "hidden auto" });

export function DatePicker(settings: PickerSettings) {
  const { t } = useTranslator();
  // The settings seed the state on the first draw only. Later changes to them reach `options` and
  // `utils`, but not the state.
  const [state, dispatch] = useReducer(datePickerReducer, settings, createDatePickerState);
  // The caller's options come last, so they win over the defaults of the theme.
  const options = { ...defaultPickerOptions(useTheme()), ...settings.options };
  const utils = new DatePickerUtils({ ...settings, configs: getPickerConfigs(t) });
  const { mode } = state;
  // Only `number_only` can go without buttons, and then only if the caller does not ask for them.
  const hasFooter = mode !== DatePickerMode.number_only || settings.hasNumberOnlyFooter;

  // Modes that are neither `monthYear` nor wheel-only get a calendar. Without a footer, the number
  // on which the wheel rests is merged in as `minute`, because `state` is still the one of this
  // draw. With a footer, `onRest` stays undefined, so that a resting wheel does not report before
  // the button is pressed.
  function drawBody() {
    if (mode === DatePickerMode.monthYear) return <SelectMonth />;
    if (isWheelOnlyMode(mode)) {
      return <SelectTime onRest={hasFooter ? undefined : (minute) => reportChoice(settings, { ...state, minute })} />;
    }
    return (
      <>
        {settings.subHeader}
        {settings.isCagendarSelect ? <CagendarSelectCalendar /> : <Calendar />}
      </>
    );
  }

  // On a full page, this keeps the buttons of the plain calendar near its days.
  const maxHeight = mode === DatePickerMode.calendar ? 640 : undefined;
  // `settings.style` is spread last and can replace the height limit and the background. A
  // `headerComponent` takes the place of the title.
  return (
    <DatePickerContext value={{ settings, options, utils, state, dispatch }}>
      <Box style={{ maxHeight, backgroundColor: options.backgroundColor, ...settings.style }}>
        {settings.headerComponent ?? (settings.headerTitle && <Title>{settings.headerTitle}</Title>)}
        <Body>{drawBody()}</Body>
        {hasFooter && <PickerFooter onSelect={() => reportChoice(settings, state)} />}
      </Box>
    </DatePickerContext>
  );
}
