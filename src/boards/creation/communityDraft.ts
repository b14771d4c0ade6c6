/** The form for a new community: its initial values, its rules, and the request that is made from it. */

import { GroupType } from "@/database/records/GroupType";
import { type OpenChatInfo, type OpenChatSettings, OpenChatTopic, RoomView } from "@/database/records/OpenChat";
import { getPhoneCountryByLanguage } from "@/formats/dialCodes";
import { md5 } from "@/formats/digest";
import { readWorkingTime, toWorkingTimeSettings, type WorkingTimeValues } from "@/groups";
import { CountryCode } from "@/locales/CountryCode";
import { countryToOffset, offsetToCountry } from "@/locales/MainCountry";
import type { TextKey } from "@/locales/translator";
import { type CreateGroupRequest, findNameProblem } from "@/messaging";

/**
 * The limit itself is allowed: "secret" with 6 characters passes, "short" with 5 does not.
 */
const SHORTEST_PASSWORD = 6;

export interface CommunityDraft {
  name: string;
  /**
   * Both are required here, so that the form can read them without a fallback.
   */
  info: OpenChatInfo & { country: string; max_member: number };
  /**
   * Without the password in this type, a draft cannot carry it along; toCreateRequest adds it from
   * its own parameter.
   */
  settings: Omit<OpenChatSettings, "password">;
  workingTime: WorkingTimeValues;
}

/** Separate from the draft, because they are never kept when the form closes. */
export interface EntrancePasswords {
  password: string;
  rePassword: string;
}

export const NO_PASSWORDS: EntrancePasswords = { password: "", rePassword: "" };

export function createCommunityDraft(): CommunityDraft {
  const country = getPhoneCountryByLanguage()?.code ?? CountryCode.US;
  // The country of the working time is found by way of an offset and back. It may thus differ from
  // info.country, if offsetToCountry names another country for the same offset.
  return {
    name: "",
    info: {
      country,
      max_member: 100,
      topic: OpenChatTopic.LOVE,
      allow_anonymous_account: true,
      enable_location: false,
      origin_location: { input_name: "" },
      default_room_view: RoomView.POST,
    },
    settings: {
      is_has_password: false,
      allow_view_old_message_on_join: false,
      member_need_to_approve: false,
      is_holiday: false,
    },
    workingTime: readWorkingTime(undefined, offsetToCountry(countryToOffset(country))),
  };
}

/**
 * Refuses 0, negative numbers and also NaN, for which the comparison is false.
 */
export const findLimitProblem = (limit: number): TextKey | undefined =>
  limit > 0 ? undefined : "invalid_create_open_chat_members_required";

const problemIf = (isWrong: boolean | undefined, problem: TextKey) => (isWrong ? problem : undefined);

/**
 * Each field holds the key of a message, or undefined if it is in order. The password rules count
 * only while the switch is on: "secret" with "Secret" gives rePassword alone, two empty fields
 * give both problems.
 */
export const findDraftProblems = (
  { name, info, settings }: CommunityDraft,
  { password, rePassword }: EntrancePasswords,
  hasPicture: boolean,
) => ({
  name: findNameProblem(name, GroupType.OPEN_CHAT),
  limit: findLimitProblem(info.max_member),
  place: problemIf(
    info.enable_location && !info.origin_location?.input_name,
    "invalid_create_open_chat_address_detail_required",
  ),
  password: problemIf(
    settings.is_has_password && password.length < SHORTEST_PASSWORD,
    "error_create_open_chat_password",
  ),
  rePassword: problemIf(
    settings.is_has_password && (!rePassword || rePassword !== password),
    "error_create_open_chat_password_mismatch",
  ),
  picture: problemIf(!hasPicture, "error_create_open_chat_avatar_required"),
});

/**
 * Checks nothing itself, so findDraftProblems has to come first. The working time is spread after
 * the settings and wins where both have a field. While the switch is off, password is undefined,
 * and JSON leaves it out.
 */
export const toCreateRequest = (
  { name, info, settings, workingTime }: CommunityDraft,
  password: string,
  profileId: string,
  avatar: string | undefined,
): CreateGroupRequest => ({
  group_type: GroupType.OPEN_CHAT,
  name,
  avatar,
  info: { ...info, display_description: info.description },
  settings: {
    ...settings,
    ...toWorkingTimeSettings(workingTime),
    password: settings.is_has_password ? md5(password) : undefined,
  },
  profile_id: profileId,
  categories: [],
});
