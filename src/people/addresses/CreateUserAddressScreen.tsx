/*
 * Adds a new address or edits a given one. The form is mounted once the profile is there, and the
 * four text fields then live in react-hook-form, which copies each change into the kept input. The
 * place, the default switch and the note live in the kept input alone. Saving joins the two,
 * checks what the field rules do not cover, and creates the address or merges the edits into its
 * current state. Leaving by the header drops the kept input, while a plain unmount keeps it for
 * the next opening.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import { useForm } from "react-hook-form";
import { useProfile } from "@/database/hooks/useProfile";
import type { Profile } from "@/database/records/Profile";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { showErrorToast, showValidateError } from "@/kit/feedback/toasts";
import { checkPhoneNumber, requireText } from "@/kit/forms/fieldRules";
import { NameField } from "@/kit/forms/NameField";
import { PhoneField } from "@/kit/forms/PhoneField";
import { SavingNotice } from "@/kit/forms/SavingNotice";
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
import { selectAddressList } from "@/people/profile/profileSlice";
import type { ShippingAddress, ShippingPlace } from "@/services/api/ShippingAddress";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { AddressPage } from "./AddressPage";
import { askToDeleteAddress, createAddress, updateAddress } from "./addressActions";
import { mergeAddress, readAddress, toAddressRequest, toPlace } from "./addressForm";
import { findNoteProblems, SectionTitle, ShippingNoteSection } from "./ShippingNoteSection";

interface AddressFormParameters {
  /** The address to edit. Without one, the form adds a new one. */
  initialAddress?: ShippingAddress;
  /**
   * The address list passes its own business theme on, so that the switch and the save button here
   * match it.
   */
  theme?: Theme;
}

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.CREATE_USER_ADDRESS_SCREEN]: AddressFormParameters;
  }
}

/**
 * The required check comes first, so an empty number gets its own message and the format check is
 * reached only with some text. That check also needs the dial code, which is why it takes the
 * other form values.
 */
const checkPhone = (number: string, values: { phoneCode: string }) =>
  requireText("invalid_create_address_phone_required")(number) ?? checkPhoneNumber(number, values);

interface AddressHeaderProperties {
  /**
   * Undefined while adding: the title changes, and there is neither a trash icon nor anything to
   * delete.
   */
  address: ShippingAddress | undefined;
  isBlocked?: boolean;
  /**
   * Runs for the back button and again as the follow-up of a successful deletion.
   */
  onLeave(): void;
}

/**
 * Needs no check for the default address, because askToDeleteAddress refuses that one itself.
 */
function AddressHeader({ address, isBlocked, onLeave }: AddressHeaderProperties) {
  const { t } = useTranslator();
  return (
    <MyHeader
      title={t(address ? "title_update_address" : "title_create_address")}
      rightCustomComponent={address && !isBlocked && <TrashIcon />}
      rightLabel={t("label_app_delete")}
      onLeftPress={onLeave}
      onRightPress={() => address && askToDeleteAddress(address, onLeave)}
    />
  );
}

function AddressForm({ initialAddress, theme, profile }: AddressFormParameters & { profile: Profile | undefined }) {
  const { t } = useTranslator();
  // The address in the route is as old as the navigation, so the store's copy with the same id is
  // preferred. If the list lacks it, the one from the route is used. For a new address both are
  // undefined, and readAddress then starts from the profile.
  const stored = useAppSelector(selectAddressList).find(({ id }) => id === initialAddress?.id) ?? initialAddress;
  // The key holds the id, so unfinished input for one address does not turn up in the form of
  // another. New addresses share the key without an id.
  const kept = useKeptInput(`address ${initialAddress?.id ?? ""}`, () => readAddress(stored, profile), {
    isExisting: Boolean(initialAddress),
  });
  // `opened` is the state that the edits are measured against when they are merged, and `attempt`
  // lets a repeated save be recognised as the same creation. Both must come from the same kept
  // input as `input`.
  const { opened, input, change, drop, attempt } = kept;
  const { place, isDefault, note } = input;
  const { full_name, phoneCode, phone, detail_address } = input;
  // These values are read as defaults once. Later changes to `input` do not reach the text fields
  // by themselves, so a field has to be set through its own control.
  const { control, handleSubmit, formState, subscribe } = useForm({
    mode: "all",
    defaultValues: { full_name, phoneCode, phone, detail_address },
  });
  // Calls the `change` of the latest render without being a dependency, so the subscription below
  // is not renewed at each render.
  const keepTyped = useEffectEvent(change);
  // Copies the text at each change, so an unmount at any moment loses nothing typed. The effect
  // returns what subscribe returns, which ends the subscription on unmount.
  useEffect(() => subscribe({ formState: { values: true }, callback: ({ values }) => keepTyped(values) }), [subscribe]);
  const fullName = useFormField(control, "full_name", {
    findProblem: requireText("invalid_create_address_name_required"),
  });
  // The same digits can be right for one dial code and wrong for another, so a new code must also
  // bring up the check of the number.
  const dialCode = useFormField(control, "phoneCode", { affects: "phone" }).input;
  const number = useFormField(control, "phone", { findProblem: checkPhone });
  const detail = useFormField(control, "detail_address").input;
  const title = t(initialAddress ? "title_update_address" : "title_create_address");
  const { failure, isBlocked, submit } = useSubmission({ title, kept, close: goBack });

  // Also the sign that the form is still on screen, because React sets the ref to null on unmount.
  // The leave function relies on that.
  const form = useRef<HTMLFormElement>(null);

  // The input is dropped first, so that the next opening starts from the stored address and not
  // from abandoned edits.
  function leave() {
    drop();
    // During a slow deletion, the user may have left already.
    if (form.current) goBack();
  }

  // The detail goes through its own field and not into the place, because toPlace leaves it out
  // and the request takes it from the form. Writing it to the kept input alone would leave the old
  // text in the field.
  function onPlaceSelected(chosen: ShippingPlace) {
    change({ place: toPlace(chosen) });
    // Most places have no detail, and must not delete one that the user has typed.
    if (chosen.detail_address) detail.onTextChanged(chosen.detail_address);
  }

  // The test is on the address as it was opened, not on the switch. An address that was the
  // default stays so whichever way the switch is pressed, while another one can be turned on and
  // off freely until it is saved.
  function switchDefault(isOn: boolean) {
    if (initialAddress?.is_default) showErrorToast(t("invalid_create_address_confirm_cancel_default"));
    else change({ isDefault: isOn });
  }

  // The field rules run first, and if one fails only the second argument is called. The body is
  // reached with valid text fields.
  const save = handleSubmit((typed) => {
    // The place and the note are no form controls, so handleSubmit knows nothing of them and they
    // are checked here.
    if (!place.name || Object.keys(findNoteProblems(note)).length > 0) return showValidateError();
    // The typed values come last, so the four text fields are saved exactly as they were
    // validated, and the rest comes from the kept input.
    const entered = { ...input, ...typed };
    // An update sends a merge and not the plain form. If the user changed only the name while the
    // detail went from "Room 7" to "Room 8" elsewhere, the request holds the new name and "Room
    // 8".
    return submit((onFailure) =>
      initialAddress
        ? updateAddress(
            initialAddress.id,
            // An address that was deleted elsewhere is refused by the service.
            (current = initialAddress) => mergeAddress(opened, entered, current),
            onFailure,
          )
        : createAddress(toAddressRequest(entered), onFailure, attempt),
    );
  }, showValidateError);

  // Waits for the first attempt to save, so that a fresh form does not open with an error.
  const isPlaceMissed = formState.isSubmitted && !place.name;
  return (
    <>
      <AddressHeader address={initialAddress} isBlocked={isBlocked} onLeave={leave} />
      <AddressPage>
        <form ref={form} noValidate style={{ display: "contents" }} onSubmit={save}>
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
            <ShippingNoteSection value={note} onChange={(changed) => change({ note: changed })} theme={theme} />
          </PlainScrollView>
          <SavingNotice isBlocked={isBlocked} />
          <MyBottomBarButton type="submit" title={t("btn_create_address_save")} errorMessage={failure} theme={theme} />
        </form>
      </AddressPage>
    </>
  );
}

/**
 * While the profile loads, the header leaves by plain goBack, since no kept input is open yet that
 * would have to be dropped. Missing params spread to nothing, which gives the form for a new
 * address.
 */
export function CreateUserAddressScreen({ route: { params } }: ShownScreen<RouteName.CREATE_USER_ADDRESS_SCREEN>) {
  const { profile, isLoading } = useProfile(undefined, false);
  return (
    <ScreenContainer>
      {/* The form is drawn after the loading, because it reads its initial values from the profile once. */}
      {isLoading ? (
        <AddressHeader address={params?.initialAddress} onLeave={goBack} />
      ) : (
        <AddressForm {...params} profile={profile} />
      )}
    </ScreenContainer>
  );
}
