/*
 * Shows the planner's settings and saves those for weather and holidays together.
 * `useCagendarSetting` supplies the setting being edited, and each switch or country row replaces
 * it with a changed copy through `change`. Nothing is sent until the user presses one of the two
 * save buttons. The rows for statuses and priorities open editors of their own and take no part in
 * this save. Until a setting is present, its switches are disabled and saving is not possible.
 */
import type { ReactNode } from "react";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { CountryFlag } from "@/kit/country/CountryFlag";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { HeaderWithAction } from "@/kit/headers/HeaderWithAction";
import { FlagIcon } from "@/kit/icons/FlagIcon";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyListRow } from "@/kit/rows/MyListRow";
import { TextBoldXs, TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { getNationName } from "@/locales/countries";
import { LANGUAGE_COUNTRY_CODES } from "@/locales/languageTable";
import { useTranslator } from "@/locales/translator";
import { openStatusListEditor } from "@/planner/statuses/statusOperations";
import { useCagendarStore } from "@/planner/useCagendarStore";
import { useSubmission } from "@/services/input/useSubmission";
import { useCagendarSetting } from "./useCagendarSetting";

/**
 * One height for switches, links and country rows, so that the sections line up.
 */
const ROW = { minHeight: INPUT_MIN_HEIGHT };

const Switch = styled(MySwitch, ROW);

/**
 * Passed to the submission as well as to the header and the frame.
 */
const close = () => modalManager.close(ModalName.CAGENDAR_SETTING_MODAL);

/**
 * The two block paddings form one string and need their units written out, because React adds "px"
 * to plain numbers only.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  const { color } = useTheme();
  return (
    <section style={{ paddingBlock: `${Spacing.sm}px ${Spacing.xxs}px`, borderTop: `1px solid ${color.line}` }}>
      <TextBoldXs as="h3" style={{ paddingInline: Spacing.md, color: color.text[60] }}>
        {title}
      </TextBoldXs>
      {children}
    </section>
  );
}

function LinkRow({ title, onPress }: { title: string; onPress(): void }) {
  return (
    <MyListRow leftComponent={<TextSm>{title}</TextSm>} hideSecondaryComponent={false} onPress={onPress} style={ROW} />
  );
}

/**
 * The countries appear only while holidays are switched on. Switching them off changes that one
 * flag, so the chosen countries are still there when it is switched on again. The switch for the
 * linked calendar has no state here and only shows an alert. A failed save is reported in
 * preference to a failed load, as the button has room for one message.
 */
function CagendarSettingForm() {
  const { t } = useTranslator();
  const {
    settingRequest: setting,
    setCagendarSetting,
    updateCagendarSetting,
    failure: fetchFailure,
  } = useCagendarSetting();
  const title = t("title_cagendar_holiday_setting");
  const { failure, isBlocked, submit } = useSubmission({ title, close });
  // The store says which countries exist; the setting says which are chosen. The form lists only
  // those that also occur in `LANGUAGE_COUNTRY_CODES`. Without a stored list there are no rows.
  const offered = useCagendarStore((state) => state.cagendarSetting.holiday_country_codes) ?? [];
  // Maps a holiday code to on or off. A code that is missing counts as not chosen. The key is the
  // holiday code, not the country code that selects the flag and the name.
  const chosen = setting?.holidays_of_countries ?? {};

  // Does nothing while there is no setting. The copy is shallow, so a change to the countries must
  // pass the whole map: the rows spread `chosen` first, or choosing one country would lose the
  // others.
  const change = (changes: Partial<typeof setting>) => setting && setCagendarSetting({ ...setting, ...changes });

  // Sends the setting as it was at the latest render, including parts that this form does not
  // show. Both buttons that call it are inactive without a setting.
  const save = () => submit((onFailure) => updateCagendarSetting(setting, onFailure));

  return (
    <>
      <HeaderWithAction
        title={title}
        icon={<SaveIcon size={22} />}
        label={t("btn_app_save")}
        onPress={setting && save}
        onClose={close}
      />
      <PlainScrollView>
        <Section title={t("title_cagendar_setting_link_calendar")}>
          <Switch label={t("title_cagendar_setting_link_calendar_google")} onToggle={showFeatureDevelopingAlert} />
        </Section>
        <Section title={t("title_cagendar_setting_weather")}>
          <Switch
            label={t("title_cagendar_holiday_setting_weather_location")}
            disabled={!setting}
            isOn={setting?.is_show_current_location_weather}
            onToggle={(isOn) => change({ is_show_current_location_weather: isOn })}
          />
        </Section>
        <Section title={t("title_cagendar_setting_task_status")}>
          <LinkRow title={t("title_cagendar_setting_task_status_edit")} onPress={() => openStatusListEditor()} />
        </Section>
        <Section title={t("title_cagendar_setting_task_priority")}>
          <LinkRow
            title={t("title_cagendar_setting_task_priority_edit")}
            onPress={() => modalManager.open(ModalName.UPDATE_PRIORITY_MODAL)}
          />
        </Section>
        <Section title={t("title_cagendar_setting_holiday")}>
          <Switch
            label={t("title_cagendar_holiday_setting_country")}
            leftIcon={<FlagIcon size={20} />}
            disabled={!setting}
            isOn={setting?.is_show_holidays}
            onToggle={(isOn) => change({ is_show_holidays: isOn })}
          />
          {setting?.is_show_holidays &&
            offered
              .filter(({ country_code }) => LANGUAGE_COUNTRY_CODES.includes(country_code))
              .map(({ country_code, holiday_code }) => (
                <CheckRow
                  key={holiday_code}
                  leftIcon={<CountryFlag code={country_code} />}
                  leftText={getNationName(country_code)}
                  isChecked={chosen[holiday_code]}
                  onClick={(isOn) => change({ holidays_of_countries: { ...chosen, [holiday_code]: isOn } })}
                  style={ROW}
                />
              ))}
        </Section>
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyBottomBarButton
        title={t("btn_app_save")}
        disable={!setting}
        errorMessage={failure || fetchFailure}
        onPress={save}
      />
    </>
  );
}

/**
 * Closing by the frame has the same effect as closing by the header: neither saves.
 */
export function CagendarSettingModal() {
  return (
    <MyModalFrame onClose={close} style={{ width: 480 }}>
      <CagendarSettingForm />
    </MyModalFrame>
  );
}
