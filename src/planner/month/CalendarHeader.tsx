/*
 * Draws the bar above the month: the month's name between two arrows, a button for today, a search
 * field and the holiday settings. It holds no state of its own. Presses go to the handlers of the
 * owner, and the name changes only when the owner passes another day as `current`.
 */
import { formatLocalMonthYear } from "@/formats/dates/formatDate";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { ChevronLeftIcon } from "@/kit/icons/ChevronLeftIcon";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { TextBold } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { ButtonHeight, FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * What the owner does for each press. The handlers get no arguments, so the owner has to know the
 * current day itself.
 */
export interface CalendarHandlers {
  onPreviousMonth(): void;
  onNextMonth(): void;
  /**
   * Called by a press on the month's name.
   */
  onOpenDateTimeModal(): void;
  onGotoToday(): void;
  /**
   * Called by a press on the search field, which is not editable here and only serves as the face
   * of a button.
   */
  onSearch(): void;
  onSettingHoliday(): void;
}

/**
 * Everything except `current` is gathered into one object of handlers.
 */
export function CalendarHeader({ current, ...handlers }: CalendarHandlers & { current: string }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The arrows switch the debounce off, so that quick presses can step through several months. The
  // name is a polite live region, which lets screen readers tell the new month while the focus
  // stays on the arrow. The automatic margin after the today button pushes the search and the
  // settings to the far end.
  return (
    <HeaderBar style={{ gap: Spacing.xxs, borderBottomColor: color.lineDark }}>
      <MyIconButton
        icon={<ChevronLeftIcon />}
        label={t("label_picker_previous_month")}
        hasDebounce={false}
        onPress={handlers.onPreviousMonth}
      />
      <DebouncedOpacityPress
        title={t("title_cagendar_date_time_select_month")}
        onPress={handlers.onOpenDateTimeModal}
        style={{ flex: "none", padding: Spacing.xls, borderRadius: Radius.md }}
      >
        <TextBold aria-live="polite" style={{ fontSize: FontSize.xl, fontVariantNumeric: "tabular-nums" }}>
          {formatLocalMonthYear(current)}
        </TextBold>
      </DebouncedOpacityPress>
      <MyIconButton
        icon={<ChevronRightIcon />}
        label={t("label_picker_next_month")}
        hasDebounce={false}
        onPress={handlers.onNextMonth}
      />
      <MyOutlineButton
        title={t("title_time_today")}
        heightType={ButtonHeight.sm}
        onPress={handlers.onGotoToday}
        style={{ flex: "none", minWidth: 100, marginInline: `${Spacing.xs}px auto`, borderRadius: 30 }}
      />
      <DebouncedOpacityPress
        aria-label={t("title_app_search")}
        onPress={handlers.onSearch}
        style={{ width: 180, minWidth: 0, marginInline: Spacing.xs, borderRadius: 18, outlineOffset: 2 }}
      >
        <MySearchInput editable={false} style={{ flex: 1, minWidth: 0, height: "auto", marginInline: 0 }} />
      </DebouncedOpacityPress>
      <MyIconButton
        icon={<SettingsIcon />}
        label={t("title_cagendar_holiday_setting")}
        onPress={handlers.onSettingHoliday}
      />
    </HeaderBar>
  );
}
