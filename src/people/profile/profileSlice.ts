/*
 * Keeps the user's profile, a profile found by phone number, the shipping addresses and the
 * announced version in one slice of the store. Profile answers replace what was there, while the
 * address reducers change the list entry by entry. When a created or updated address is the
 * default, the others lose that flag first. A sign-out returns everything to the initial state
 * except the version, which does not belong to a user.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import type { ProfilePatch, ProfileSettings } from "@/database/records/Profile";
import { safeParseInt } from "@/formats/numbers";
import type { ShippingAddress } from "@/services/api/ShippingAddress";
import { fetchGeneralSuccess, LOGOUT, updateVersionCode } from "@/services/session/actions";

interface ProfileState {
  /** The signed-in user's profile, as the service sent it. */
  profile: Partial<ProfilePatch>;
  /** A person whom a business has searched by phone number. */
  profileWithPhone: Partial<ProfilePatch>;
  /**
   * A fetched list is taken in the order it comes in, and a created address goes to its end.
   */
  addressList: ShippingAddress[];
  /** The newest version that the service has announced. */
  versionCode?: number;
}

const initialState: ProfileState = { profile: {}, profileWithPhone: {}, addressList: [] };

/**
 * Compares ids as text, because they can arrive as numbers or as strings: 2 finds the address
 * whose id is "2".
 */
const hasId = (id: string | number) => (address: ShippingAddress) => String(address.id) === String(id);

/**
 * Takes the flag from every listed address if the coming one is the default, and otherwise does
 * nothing. It changes the draft it is given, so call it from a reducer, and before the coming
 * address is in the list, or that one would lose its flag too.
 */
function makeRoomForDefault({ addressList }: Pick<ProfileState, "addressList">, coming: ShippingAddress): void {
  if (coming.is_default) for (const address of addressList) address.is_default = false;
}

export const profileSlice = createSlice({
  name: "profile",
  initialState,
  reducers: {
    // The payload replaces the profile as a whole. Fields that it lacks are gone afterwards, not
    // kept from the old one.
    fetchProfileSuccess: (state, { payload }: PayloadAction<ProfilePatch>) => ({ ...state, profile: payload }),
    updateProfileSuccess: (state, { payload }: PayloadAction<ProfilePatch>) => ({ ...state, profile: payload }),
    fetchProfileWithPhoneSuccess: (state, { payload }: PayloadAction<ProfilePatch>) => ({
      ...state,
      profileWithPhone: payload,
    }),
    updateUserSettingSuccess(state, { payload }: PayloadAction<ProfileSettings>) {
      state.profile.settings = payload;
    },
    updateHasSetPinCodeSuccess(state, { payload }: PayloadAction<boolean>) {
      state.profile.has_set_pincode = payload;
    },
    fetchAddressListSuccess(state, { payload }: PayloadAction<ShippingAddress[]>) {
      state.addressList = payload;
    },
    createAddressSuccess(state, { payload }: PayloadAction<ShippingAddress>) {
      makeRoomForDefault(state, payload);
      // After a lost answer, a fetched list can already contain it.
      state.addressList = [...state.addressList.filter(({ id }) => id !== payload.id), payload];
    },
    updateAddressSuccess(state, { payload }: PayloadAction<ShippingAddress>) {
      const position = state.addressList.findIndex(hasId(payload.id));
      // An unknown address has to end here, before the flags are cleared. Otherwise the list would
      // lose its default without getting the new one.
      if (position < 0) return;
      makeRoomForDefault(state, payload);
      state.addressList[position] = payload;
    },
    deleteAddressSuccess(state, { payload }: PayloadAction<{ address_id: string | number }>) {
      const position = state.addressList.findIndex(hasId(payload.address_id));
      // For an unknown id the position is -1, and `splice(-1, 1)` would remove the last address.
      if (position >= 0) state.addressList.splice(position, 1);
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(updateVersionCode, (state, { payload }) => {
        // The version is kept as a number, so the text "120" is stored as 120.
        state.versionCode = safeParseInt(payload);
      })
      .addCase(fetchGeneralSuccess, (state, { payload }) => {
        state.versionCode = safeParseInt(payload.version);
      })
      .addCase(LOGOUT, ({ versionCode }) => ({ ...initialState, versionCode })),
  selectors: {
    selectOwnProfile: (state) => state.profile,
    selectAddressList: (state) => state.addressList,
  },
});

export const {
  fetchProfileSuccess,
  updateProfileSuccess,
  fetchProfileWithPhoneSuccess,
  updateUserSettingSuccess,
  updateHasSetPinCodeSuccess,
  fetchAddressListSuccess,
  createAddressSuccess,
  updateAddressSuccess,
  deleteAddressSuccess,
} = profileSlice.actions;
/**
 * These take the root state and look for the slice under its name, `profile`, so the slice has to
 * be part of the root reducer.
 */
export const { selectOwnProfile, selectAddressList } = profileSlice.selectors;
