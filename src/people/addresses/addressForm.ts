import { ShippingNoteKind } from "@/business";
import type { Profile } from "@/database/records/Profile";
import { getUserDisplayName } from "@/database/records/personNames";
import { parsePhoneFromString, toInternationalPhone } from "@/formats/phone";
import type { AddressRequest, ShippingAddress, ShippingNote, ShippingPlace } from "@/services/api/ShippingAddress";
import { withUserChanges } from "@/services/input/withUserChanges";

export interface AddressInput {
  full_name: string;
  phoneCode: string;
  phone: string;
  detail_address: string;
  place: ShippingPlace;
  isDefault: boolean;
  note: ShippingNote;
}

/** Picks these fields only, because others, such as an id, must not be in the request. */
export const toPlace = ({
  name,
  country,
  province,
  district,
  ward,
  latitude,
  longitude,
}: ShippingPlace): ShippingPlace => ({ name, country, province, district, ward, latitude, longitude });

/** A new address begins with the user's own name, phone and home. */
export function readAddress(address: ShippingAddress | undefined, profile?: Profile): AddressInput {
  const place: ShippingPlace = address ?? profile?.address ?? {};
  return {
    ...parsePhone(address?.phone_number ?? profile?.phone),
    full_name: address?.full_name ?? (profile?.user ? getUserDisplayName(profile.user) : ""),
    detail_address: place.detail_address ?? "",
    place: toPlace(place),
    isDefault: address?.is_default === true,
    note: {
      ...address?.note,
      deliverType: address?.note?.deliverType || ShippingNoteKind.DELIVER,
      note: address?.note?.note ?? "",
    },
  };
}

function parsePhone(number: string | null | undefined) {
  const { phone, phoneCode } = parsePhoneFromString(number);
  return { phone, phoneCode };
}

export const toAddressRequest = ({ place, isDefault, ...input }: AddressInput): AddressRequest => ({
  ...place,
  full_name: input.full_name,
  phone_number: toInternationalPhone(input.phoneCode, input.phone.trim()),
  detail_address: input.detail_address,
  is_default: isDefault,
  note: input.note,
});

/** `current` is the address as it is now: another device may have changed what the user has left as it was. */
export const mergeAddress = (opened: AddressInput, entered: AddressInput, current: ShippingAddress): AddressRequest =>
  toAddressRequest(
    withUserChanges(opened, entered, readAddress(current), [
      ["place", "detail_address"],
      ["phoneCode", "phone"],
    ]),
  );
