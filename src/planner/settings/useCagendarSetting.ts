import { useState } from "react";
import type { OpaqueRecord } from "@/database/schema/columns";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { useMount } from "@/foundation/hooks/useMount";
import { forgetFetchedRanges } from "@/planner/sync/fetchEventListByDate";
import { insertCagendarSetting, useCagendarStore } from "@/planner/useCagendarStore";
import { type CagendarSetting, CalendarService } from "@/services/api/CalendarService";
import { withUserChanges } from "@/services/input/withUserChanges";
import { type FailureListener, hasGoneOn } from "@/services/requests/FailureListener";
import { underOverlay } from "@/services/requests/underOverlay";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** The choice of holidays has changed, so the range has to be fetched again. */
    [AppEvent.UPDATE_HOLIDAY_SETTING]: { isAwaited: boolean };
    [AppEvent.UPDATE_WEATHER_LOCATION_SETTING]: undefined;
  }
}

/** Without the list of available countries, which is only in answers. */
type SettingRequest = Omit<CagendarSetting, "holiday_country_codes">;

const withoutOffer = ({ holiday_country_codes: _offered, ...setting }: CagendarSetting): SettingRequest => setting;

/** Returns the present settings with the user's changes. */
const applyChanges = (opened: SettingRequest, entered: SettingRequest, present: SettingRequest): SettingRequest => ({
  ...withUserChanges(opened, entered, present),
  holidays_of_countries: withUserChanges(
    opened.holidays_of_countries ?? {},
    entered.holidays_of_countries ?? {},
    present.holidays_of_countries ?? {},
  ),
});

function describeHolidays({ is_show_holidays, holidays_of_countries }: SettingRequest): string {
  const codes = Object.keys(holidays_of_countries ?? {}).filter((code) => holidays_of_countries?.[code]);
  return JSON.stringify([Boolean(is_show_holidays), codes.sort()]);
}

const showsWeather = (setting: SettingRequest) => Boolean(setting.is_show_current_location_weather);

/** Fetches the settings at the mount and keeps a working copy. Until then, there is none. */
export function useCagendarSetting() {
  const [settingRequest, setCagendarSetting] = useState<SettingRequest>();
  const [failure, setFailure] = useState<string>();

  /** Saves what was changed in the settings, or only fetches them without an argument. */
  async function updateCagendarSetting(
    entered?: SettingRequest,
    onFailure: FailureListener = setFailure,
  ): Promise<boolean> {
    setFailure(undefined);
    const before = withoutOffer(useCagendarStore.getState().cagendarSetting);
    let changesHolidays = false;
    let changesWeather = false;
    const exchange = async () => {
      // Changes on other devices are not pushed.
      const present = entered && withoutOffer(await CalendarService.cagendarSetting(undefined));
      const request = present && applyChanges(before, entered, present);
      const answer = await CalendarService.cagendarSetting(request);
      changesHolidays = request !== undefined && describeHolidays(request) !== describeHolidays(before);
      changesWeather = request !== undefined && showsWeather(request) !== showsWeather(before);
      if (changesHolidays) await forgetFetchedRanges();
      insertCagendarSetting(answer);
      setCagendarSetting(withoutOffer(answer));
    };
    const isDone = await underOverlay("updateCagendarSetting", exchange, onFailure);
    if (isDone && changesHolidays) {
      eventBus.emit(AppEvent.UPDATE_HOLIDAY_SETTING, { isAwaited: !hasGoneOn(onFailure) });
    }
    if (isDone && changesWeather) eventBus.emit(AppEvent.UPDATE_WEATHER_LOCATION_SETTING);
    return isDone;
  }

  useMount(() => void updateCagendarSetting());

  return { settingRequest, setCagendarSetting, updateCagendarSetting, failure };
}

/** Asks the service to import the events of a linked calendar. There is no control for it yet. */
export const cagendarSyncGoogle = (request: OpaqueRecord): Promise<boolean> =>
  underOverlay("cagendarSyncGoogle", () => CalendarService.cagendarSyncGoogleEvent(request));
