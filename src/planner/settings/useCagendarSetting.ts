import { useState } from "react";
import type { OpaqueRecord } from "@/database/schema/columns";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { useMount } from "@/foundation/hooks/useMount";
import { forgetFetchedRanges } from "@/planner/sync/fetchEventListByDate";
import { insertCagendarSetting, useCagendarStore } from "@/planner/useCagendarStore";
import { type CagendarSetting, CalendarService } from "@/services/api/CalendarService";
import { underOverlay } from "@/services/requests/underOverlay";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** The choice of holidays has changed, so the range has to be fetched again. */
    [AppEvent.UPDATE_HOLIDAY_SETTING]: undefined;
    [AppEvent.UPDATE_WEATHER_LOCATION_SETTING]: undefined;
  }
}

/** Without the list of available countries, which is only in answers. */
type SettingRequest = Omit<CagendarSetting, "holiday_country_codes">;

function describeHolidays({ is_show_holidays, holidays_of_countries }: SettingRequest): string {
  const codes = Object.keys(holidays_of_countries ?? {}).filter((code) => holidays_of_countries?.[code]);
  return JSON.stringify([Boolean(is_show_holidays), codes.sort()]);
}

const showsWeather = (setting: SettingRequest) => Boolean(setting.is_show_current_location_weather);

/** Fetches the settings at the mount and keeps a working copy. Until then, there is none. */
export function useCagendarSetting() {
  const [settingRequest, setCagendarSetting] = useState<SettingRequest>();
  const [failure, setFailure] = useState<string>();

  /** Saves the settings, or only fetches them without a request. */
  async function updateCagendarSetting(request?: SettingRequest): Promise<boolean> {
    setFailure(undefined);
    const before = useCagendarStore.getState().cagendarSetting;
    const changesHolidays = request !== undefined && describeHolidays(request) !== describeHolidays(before);
    const changesWeather = request !== undefined && showsWeather(request) !== showsWeather(before);
    const exchange = async () => {
      const answer = await CalendarService.cagendarSetting(request);
      if (changesHolidays) await forgetFetchedRanges();
      insertCagendarSetting(answer);
      const { holiday_country_codes: _offered, ...copy } = answer;
      setCagendarSetting(copy);
    };
    const isDone = await underOverlay("updateCagendarSetting", exchange, setFailure);
    if (isDone && changesHolidays) eventBus.emit(AppEvent.UPDATE_HOLIDAY_SETTING);
    if (isDone && changesWeather) eventBus.emit(AppEvent.UPDATE_WEATHER_LOCATION_SETTING);
    return isDone;
  }

  useMount(() => void updateCagendarSetting());

  return { settingRequest, setCagendarSetting, updateCagendarSetting, failure };
}

/** Asks the service to import the events of a linked calendar. There is no control for it yet. */
export const cagendarSyncGoogle = (request: OpaqueRecord): Promise<boolean> =>
  underOverlay("cagendarSyncGoogle", () => CalendarService.cagendarSyncGoogleEvent(request));
