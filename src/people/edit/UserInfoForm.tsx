/*
 * Shows personal details as fields that open pickers, and works in two modes. With isFromEditInfo
 * each change is sent at once through updateUserProfile, and otherwise the parent validates and
 * reads the values through the ref. Displayed values come from the given profile until the user
 * changes something, then from a local copy tied to that profile. Each picker reports back through
 * change, the one place that updates the copy.
 */
import { type Ref, useImperativeHandle, useState } from "react";
import { CHOOSABLE_GENDERS, Gender, getGenderLabel } from "@/database/records/Gender";
import type { Place, ProfilePatch } from "@/database/records/Profile";
import { formatPhoneForDisplay } from "@/formats/phone";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { isMyUid } from "@/foundation/storage/session";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { showValidateError } from "@/kit/feedback/toasts";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { MailIcon } from "@/kit/icons/MailIcon";
import { PersonIcon } from "@/kit/icons/PersonIcon";
import { PhoneIcon } from "@/kit/icons/PhoneIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextXsGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import { MyCalendarPickerForm } from "@/pickers/MyCalendarPickerForm";
import { SettingFieldType } from "@/pickers/SettingFieldType";
import { chooseBirthday } from "./chooseBirthday";
import { updateUserProfile } from "./updateUserProfile";

const EMAIL_ADDRESS = /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/;

/**
 * An empty place is treated like a missing one, so that it is not passed on as an address.
 */
const placeOf = (place: Place | null | undefined) => (isNotNullOrEmpty(place) ? place : undefined);

/** Missing fields stay undefined, so that they are not sent. */
const valuesOf = (profile: Partial<ProfilePatch> = {}) => ({
  birthday: profile.birthday || undefined,
  gender: profile.gender || Gender.NONE,
  email: profile.email || undefined,
  bank_account_number: profile.bank_account_number ?? undefined,
  bank_name: profile.bank_name ?? undefined,
  account_holder: profile.account_holder ?? undefined,
  address: placeOf(profile.address),
  working_address: placeOf(profile.working_address),
  frequently_visited_addresses: profile.frequently_visited_addresses?.length
    ? profile.frequently_visited_addresses
    : [{}, {}, {}],
  target_language: profile.target_language ?? undefined,
});

/**
 * Derived from valuesOf, so a field added there appears here too. Two fields are filled even if
 * the profile lacks them: gender becomes Gender.NONE, and a missing or empty list of frequently
 * visited addresses becomes three empty places.
 */
export type UserInfo = ReturnType<typeof valuesOf>;

export interface UserInfoFormHandle {
  /** Validates the form, shows problems, and returns whether there are none. */
  isValidate(): Promise<boolean>;
  /**
   * Does not validate, so a parent that needs valid values has to call isValidate first.
   */
  getData(): UserInfo;
}

interface UserInfoFormProperties {
  ref?: Ref<UserInfoFormHandle>;
  userProfile?: ProfilePatch;
  /** Whether each change is saved at once. Otherwise the parent reads the values when it needs them. */
  isFromEditInfo?: boolean;
}

export function UserInfoForm({ ref, userProfile, isFromEditInfo = true }: UserInfoFormProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The changes only apply to the profile on which they were made, and are dropped for a new one.
  const [changed, setChanged] = useState<{ over: typeof userProfile; values: UserInfo }>();
  // Turned on by isValidate and not turned off again, so the email error can appear only after a
  // first validation.
  const [isValidated, setValidated] = useState(false);
  const [failure, setFailure] = useState("");
  // The profiles are compared by reference, so a new profile object ends the local copy even if
  // its content is the same. Without any change the values are read afresh from the profile on
  // each render.
  const values = changed && changed.over === userProfile ? changed.values : valuesOf(userProfile);
  // An empty email is valid, since the field is optional.
  const isValid = !values.email || EMAIL_ADDRESS.test(values.email);
  // The check for undefined also lets TypeScript accept userProfile.phone in the part that is
  // drawn only for the user's own profile.
  const isOwn = userProfile !== undefined && isMyUid(userProfile.id);

  // There is no dependency list, so the handle is renewed after each render. With a fixed list its
  // methods would keep returning the values and validity of an older render.
  useImperativeHandle(ref, () => ({
    async isValidate() {
      setValidated(true);
      // The toast is needed besides the inline message, because the email field is drawn only for
      // the user's own profile in the mode that saves at once.
      if (!isValid) showValidateError();
      return isValid;
    },
    // The parent gets a deep copy, so changing the nested addresses in it cannot alter the form's
    // state or the profile.
    getData: () => structuredClone(values),
  }));

  function change(fields: Partial<Pick<UserInfo, "address" | "birthday" | "gender">>) {
    // Copies all current values and replaces the given fields, so an earlier change survives a
    // later one. Choosing a birthday and then a gender leaves both in the copy.
    setChanged({ over: userProfile, values: { ...values, ...fields } });
    setFailure("");
    // Only the changed fields are sent, not the whole form. If saving fails, the message is shown
    // below the fields and the chosen value stays visible. The next change clears the message.
    if (isFromEditInfo) void updateUserProfile(fields, { onFailure: ({ message }) => setFailure(message) });
  }

  const choosePlace = () =>
    navigate(RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN, {
      // The place is copied, so the form does not share its object with the map screen.
      onPlaceSelected: (place) => change({ address: { ...place } }),
    });

  // The action sheet works with entries of id and name, so the genders are wrapped for it and the
  // id is unwrapped on return. A current gender that is not among the choosable ones leaves
  // nothing selected.
  function chooseGender() {
    const datas = CHOOSABLE_GENDERS.map((id) => ({ id, name: getGenderLabel(id) }));
    modalManager.open(ModalName.MY_ACTION_SHEET, {
      title: t("title_user_choose_gender"),
      datas,
      itemsSelected: datas.filter(({ id }) => id === values.gender),
      colorSelected: color.interface[40],
      // The sheet may report no entry, in which case nothing is changed or sent.
      onPress: (entry) => entry && change({ gender: entry.id }),
    });
  }

  // Birthday and gender are drawn for any profile, address and phone only for the user's own, and
  // email only if the form also saves at once. The hint below the email appears while there is
  // none.
  return (
    <PlainView style={{ gap: Spacing.smd, marginInline: Spacing.md }}>
      {isOwn && (
        <>
          <MySelectField
            label={t("title_user_edit_address")}
            value={values.address?.name}
            placeholder={t("hint_user_information_address")}
            leftIcon={<LocationIcon size={20} />}
            isShowArrow={false}
            onPress={choosePlace}
          />
          <MySelectField
            label={t("title_user_edit_phone_number")}
            value={formatPhoneForDisplay(userProfile.phone)}
            placeholder={t("hint_register_phone_number")}
            leftIcon={<PhoneIcon size={20} />}
            isShowArrow={false}
            onPress={showFeatureDevelopingAlert}
          />
        </>
      )}
      {isOwn && isFromEditInfo && (
        <PlainView style={{ gap: Spacing.xxs }}>
          <MySelectField
            label={t("title_user_edit_email")}
            value={values.email}
            placeholder={t("hint_user_edit_email")}
            errorMessage={isValidated && !isValid ? t("invalid_email_format") : undefined}
            leftIcon={<MailIcon size={20} />}
            isShowArrow={false}
            onPress={showFeatureDevelopingAlert}
          />
          {!values.email && (
            <RowView style={{ alignItems: "center", gap: Spacing.xxs }}>
              <InfoIcon size={16} color={color.text[60]} />
              <TextXsGrey>{t("title_user_edit_email_description")}</TextXsGrey>
            </RowView>
          )}
        </PlainView>
      )}
      <MyCalendarPickerForm
        settingType={SettingFieldType.TwoLine}
        mode={DatePickerMode.calendar}
        label={t("title_user_edit_date_of_birth")}
        value={values.birthday}
        defaultValue={t("title_user_edit_date_of_birth_none")}
        leftIcon={<CalendarIcon size={20} />}
        customOnPress={() => chooseBirthday(values.birthday, (birthday) => change({ birthday }))}
      />
      <MySelectField
        label={t("title_user_edit_gender")}
        value={getGenderLabel(values.gender)}
        leftIcon={<PersonIcon size={20} />}
        isShowArrow={false}
        onPress={chooseGender}
      />
      <MyErrorText errorMessage={failure} errorStyle={{ marginInline: 0 }} />
    </PlainView>
  );
}
