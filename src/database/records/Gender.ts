import { translator } from "@/locales/translator";

export enum Gender {
  NONE = 0,
  MALE = 1,
  FEMALE = 2,
  OTHER = 3,
  ALL = 4,
}

export const CHOOSABLE_GENDERS = [Gender.MALE, Gender.FEMALE, Gender.OTHER];

/** Every other value than male and female is shown as "Not selected". */
export function getGenderLabel(gender: number | null | undefined, emptyForNone = false): string {
  if (emptyForNone && !gender) return "";
  if (gender === Gender.MALE) return translator.t("menu_user_gender_type_male");
  return translator.t(gender === Gender.FEMALE ? "menu_user_gender_type_female" : "menu_user_gender_type_other");
}
