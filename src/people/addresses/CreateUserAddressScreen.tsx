import { useState } from "react";
import { useForm } from "react-hook-form";
import { ShippingNoteKind } from "@/business";
import { useProfile } from "@/database/hooks/useProfile";
import type { Profile } from "@/database/records/Profile";
import { getUserDisplayName } from "@/database/records/personNames";
import { parsePhoneFromString, toInternationalPhone } from "@/formats/phone";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { showErrorToast, showValidateError } from "@/kit/feedback/toasts";
import { checkPhoneNumber, requireText } from "@/kit/forms/fieldRules";
import { NameField } from "@/kit/forms/NameField";
import { PhoneField } from "@/kit/forms/PhoneField";
import { useFormField } from "@/kit/forms/useFormField";
import { MyHeader } from "@/kit/headers/MyHeader";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView, ScreenContainer } from "@/kit/layout/views";
import { goBack, navigate } from "@/kit/navigation/navigation";
import { RouteName, type ShownScreen } from "@/kit/navigation/RouteName";
import { MySelectField } from "@/kit/selectors/MySelectField";
import type { Theme } from "@/kit/theme/themes";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { ShippingAddress, ShippingNote, ShippingPlace } from "@/services/api/ShippingAddress";
import { AddressPage } from "./AddressPage";
import { askToDeleteAddress, createAddress, updateAddress } from "./addressActions";
import { findNoteProblems, SectionTitle, ShippingNoteSection } from "./ShippingNoteSection";

interface AddressFormParameters {
  /** The address to edit. Without one, the form adds a new one. */
  initialAddress?: ShippingAddress;
  theme?: Theme;
}

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.CREATE_USER_ADDRESS_SCREEN]: AddressFormParameters;
  }
}

/** Picks these fields only, because others, such as an id, must not be in the request. */
const toPlace = ({ name, country, province, district, ward, latitude, longitude }: ShippingPlace): ShippingPlace => ({
  name,
  country,
  province,
  district,
  ward,
  latitude,
  longitude,
});

const checkPhone = (number: string, values: { phoneCode: string }) =>
  requireText("invalid_create_address_phone_required")(number) ?? checkPhoneNumber(number, values);

function AddressForm({ initialAddress, theme, profile }: AddressFormParameters & { profile: Profile | undefined }) {
  const { t } = useTranslator();
  const basePlace: ShippingPlace = initialAddress ?? profile?.address ?? {};
  const { phone, phoneCode } = parsePhoneFromString(initialAddress?.phone_number ?? profile?.phone);
  const { control, handleSubmit, formState } = useForm({
    mode: "all",
    defaultValues: {
      full_name: initialAddress?.full_name ?? (profile?.user ? getUserDisplayName(profile.user) : ""),
      phoneCode,
      phone,
      detail_address: basePlace.detail_address ?? "",
    },
  });
  const fullName = useFormField(control, "full_name", {
    findProblem: requireText("invalid_create_address_name_required"),
  });
  const dialCode = useFormField(control, "phoneCode", { affects: "phone" }).input;
  const number = useFormField(control, "phone", { findProblem: checkPhone });
  const detail = useFormField(control, "detail_address").input;
  const [place, setPlace] = useState(toPlace(basePlace));
  const [isDefault, setDefault] = useState(initialAddress?.is_default === true);
  const [note, setNote] = useState<ShippingNote>({
    ...initialAddress?.note,
    deliverType: initialAddress?.note?.deliverType || ShippingNoteKind.DELIVER,
    note: initialAddress?.note?.note ?? "",
  });
  const [failure, setFailure] = useState<string>();

  function onPlaceSelected(chosen: ShippingPlace) {
    setPlace(toPlace(chosen));
    // Most places have no detail, and must not delete one that the user has typed.
    if (chosen.detail_address) detail.onTextChanged(chosen.detail_address);
  }

  function switchDefault(isOn: boolean) {
    if (initialAddress?.is_default) showErrorToast(t("invalid_create_address_confirm_cancel_default"));
    else setDefault(isOn);
  }

  const save = handleSubmit(async ({ full_name, detail_address, ...typed }) => {
    if (!place.name || Object.keys(findNoteProblems(note)).length > 0) return showValidateError();
    const phone_number = toInternationalPhone(typed.phoneCode, typed.phone.trim());
    const request = { ...place, full_name, phone_number, detail_address, is_default: isDefault, note };
    setFailure(undefined);
    const isSaved = initialAddress
      ? await updateAddress({ ...request, address_id: initialAddress.id }, setFailure)
      : await createAddress(request, setFailure);
    if (isSaved) goBack();
  }, showValidateError);

  const isPlaceMissed = formState.isSubmitted && !place.name;
  return (
    <form noValidate style={{ display: "contents" }} onSubmit={save}>
      <PlainScrollView>
        <SectionTitle as="h3" style={{ marginBottom: Spacing.xs }}>
          {t("title_address_shipping_delivery")}
        </SectionTitle>
        <NameField field={fullName} label="title_create_address_name" hint="hint_create_address_name" />
        <PhoneField
          field={number}
          dialCode={dialCode}
          label="title_create_address_phone"
          hint="hint_create_address_phone"
        />
        <MySelectField
          label={t("title_create_address_address")}
          placeholder={t("hint_create_address_address")}
          value={place.name}
          errorMessage={isPlaceMissed ? t("invalid_create_address_address_required") : undefined}
          isRequired
          style={{ minHeight: 96, marginInline: Spacing.md }}
          onPress={() => navigate(RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN, { onPlaceSelected })}
        />
        <MyTextInput
          {...detail}
          label={t("title_create_address_address_detail")}
          placeholder={t("hint_create_address_address_detail")}
          isNonMarginTop
        />
        <MySwitch
          label={t("title_create_address_set_default")}
          labelStyle={{ fontSize: FontSize.xs, fontWeight: 700 }}
          isOn={isDefault}
          theme={theme}
          style={{ paddingBlock: Spacing.xl }}
          onToggle={switchDefault}
        />
        <MySeparator isDark />
        <ShippingNoteSection value={note} onChange={setNote} theme={theme} />
      </PlainScrollView>
      <MyBottomBarButton type="submit" title={t("btn_create_address_save")} errorMessage={failure} theme={theme} />
    </form>
  );
}

export function CreateUserAddressScreen({ route: { params } }: ShownScreen<RouteName.CREATE_USER_ADDRESS_SCREEN>) {
  const { t } = useTranslator();
  const { profile, isLoading } = useProfile(undefined, false);
  const address = params?.initialAddress;
  return (
    <ScreenContainer>
      <MyHeader
        title={t(address ? "title_update_address" : "title_create_address")}
        rightCustomComponent={address && <TrashIcon />}
        rightLabel={t("label_app_delete")}
        onRightPress={() => address && askToDeleteAddress(address, goBack)}
      />
      {/* Drawn after the loading, because the form reads its initial values from the profile once. */}
      <AddressPage>{!isLoading && <AddressForm {...params} profile={profile} />}</AddressPage>
    </ScreenContainer>
  );
}
