import type { Group, GroupSettings } from "@/database/records/Group";
import type { OpenChatTopic } from "@/database/records/OpenChat";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { DEFAULT_COUNTRY_CODE } from "@/formats/dialCodes";
import { readWorkingTime, toWorkingTimeSettings, type WorkingTimeValues } from "@/groups";
import { offsetToCountry } from "@/locales/MainCountry";
import { updateGroup, updateMemberProfile } from "@/messaging";

export interface SettingValues {
  name: string;
  country: string;
  description: string;
  limit: number;
  topic: OpenChatTopic | undefined;
  allowsAnonymous: boolean | undefined;
  workingTime: WorkingTimeValues;
}

/** A working time that was set on a phone may contain only the offset of its time zone. */
const readStoredTime = ({ settings }: Group) =>
  readWorkingTime(settings, offsetToCountry(settings.working_times?.[0]?.tz));

export const readSettingValues = (group: Group): SettingValues => ({
  name: group.name ?? "",
  country: group.info.country || DEFAULT_COUNTRY_CODE,
  description: group.info.description ?? "",
  limit: group.info.max_member ?? 0,
  topic: group.info.topic,
  allowsAnonymous: group.info.allow_anonymous_account,
  workingTime: readStoredTime(group),
});

/** Keeps data that the form does not show: further times, and a time zone without a country in the list. */
function toTimeSettings(group: Group, values: WorkingTimeValues): GroupSettings {
  const [stored, ...further] = group.settings.working_times ?? [];
  const { has_check_working_time, working_times: [changed] = [] } = toWorkingTimeSettings(values);
  const keepsZone = stored?.tz !== undefined && values.country === readStoredTime(group).country;
  const zone = keepsZone && { tz: stored.tz, country_code: stored.country_code };
  const first = { ...stored, display_start_time: undefined, display_end_time: undefined, ...changed, ...zone };
  return { has_check_working_time, working_times: [first, ...further] };
}

interface SettingChange {
  values: SettingValues;
  /** This and the next field are only set if they were changed. */
  avatar?: string;
  profileId?: string;
}

/**
 * Returns whether everything was saved. The rest is saved even if the profile is refused, because it may contain the
 * setting that allows it.
 */
export async function saveOpenChatSettings(
  group: Group,
  { values, avatar, profileId }: SettingChange,
  onFailure: (message: string) => void,
): Promise<boolean> {
  const hasProfile =
    !profileId || (await updateMemberProfile({ group_id: group.id, profile_id: profileId }, onFailure));

  const settings = toTimeSettings(group, values.workingTime);
  const info = {
    country: values.country,
    ...(values.description && { description: values.description }),
    max_member: values.limit,
    topic: values.topic,
    allow_anonymous_account: values.allowsAnonymous,
    notification_new_message: group.info.notification_new_message,
  };
  const request = {
    group_id: group.id,
    name: values.name,
    avatar: avatar ?? (group.avatar || undefined),
    info,
    settings,
  };
  const answer = await updateGroup(request, onFailure);
  if (!answer) return false;

  // The answer may lack fields of these two records, but each replaces the whole stored record. So they are completed.
  const completed = {
    id: group.id,
    info: { ...group.info, ...info, ...answer.info },
    settings: { ...group.settings, ...settings, ...answer.settings },
  };
  await createOrUpdateGroups([completed]);
  return hasProfile;
}
