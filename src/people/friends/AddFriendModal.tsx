/*
 * Finds a person by phone number and offers the action that suits the present relation.
 * `AddFriendModal` keeps the typed text and the dial code, joins them into plain digits, and
 * mounts `SearchResult` once these could be a complete number. `SearchResult` runs the search and
 * shows waiting, a failure with a retry, nobody, or `FoundPerson`. `FoundPerson` compares the
 * answer with the locally stored profile before it chooses a button.
 */
import { useRef, useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import type { ProfilePatch } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getUserDisplayName, isOwnUser } from "@/database/records/personNames";
import { formatPhoneForDisplay, isValidPhone, toInternationalPhone } from "@/formats/phone";
import { format } from "@/foundation/format";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { MyPhoneInput } from "@/kit/country/MyPhoneInput";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { ErrorView } from "@/kit/empty/ErrorView";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { CenterView, FillView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyText } from "@/kit/text/MyText";
import { TextMedium, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { openMemberProfile } from "@/people/card/openMemberProfile";
import { Lines, PersonRow } from "@/people/rows/rowPieces";
import { acceptRequestAddFriend, addFriendRequest } from "./friendActions";
import { useSearchFriendByPhone } from "./useSearchFriendByPhone";

/** The minimum length of an international number, without its "+". */
const FEWEST_DIGITS = 11;

const Circle = styled.span(({ theme }) => ({
  display: "grid",
  placeItems: "center",
  width: 40,
  height: 40,
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: "50%",
}));

/**
 * The relation can come from two sources. A stored profile wins as a whole, even if its type is
 * empty, and the type in the search answer counts only when nothing is stored. If the answer says
 * `SUGGEST` but the stored profile says `INVITATIONS`, the row offers to accept rather than to
 * add.
 */
function FoundPerson({ friend: { user, type: answeredType } }: { friend: ProfilePatch }) {
  const { t } = useTranslator();
  // A missing id becomes null, not undefined, because `useProfile(undefined, …)` is the call with
  // which the people feature reads the user's own country.
  const uid = user?.id ?? null;
  const { profile: stored, isLoading } = useProfile(uid, false);
  const type = stored ? stored.type : answeredType;

  function renderButton() {
    // While the stored profile is being read the relation is not settled, and a button shown now
    // could be the wrong one, such as "add" for an existing friend. The user's own number gets no
    // button either.
    if (isLoading || isOwnUser(user)) return null;
    if (type === ProfileType.INVITATIONS) {
      return <MyTextButton title={t("btn_member_profile_accept")} onPress={() => acceptRequestAddFriend({ uid })} />;
    }
    // No type at all and a mere suggestion both count as strangers. For the remaining types, such
    // as a friend or a request already sent, the result is false, which React renders as nothing.
    const isStranger = !type || type === ProfileType.SUGGEST;
    return isStranger && <MyTextButton title={t("btn_search_friend_add")} onPress={() => addFriendRequest({ uid })} />;
  }

  return (
    <PersonRow buttons={renderButton()} onPress={() => openMemberProfile(uid)}>
      <MyAvatar source={getAvatarSource(user)} />
      <Lines>
        <TextMedium autolink={false} numberOfLines={1}>
          {getUserDisplayName(user)}
        </TextMedium>
        <TextSmGrey autolink={false}>
          {format(t("title_search_friend_number_phone"), formatPhoneForDisplay(user?.phone))}
        </TextSmGrey>
      </Lines>
    </PersonRow>
  );
}

/**
 * Serves two cases: a search that found nobody, and a typed number that is not complete enough to
 * be searched.
 */
function NotFound() {
  const { t } = useTranslator();
  return (
    <CenterView style={{ gap: Spacing.xs }}>
      <EmptyPicture motif="search" />
      <MyText>{t("title_search_user_not_found")}</MyText>
    </CenterView>
  );
}

/**
 * The order of the checks matters. A missing friend means "not found" only after waiting and
 * failure are ruled out; otherwise a running or failed search would look like an unknown number.
 */
function SearchResult({ phone }: { phone: string }) {
  const { friend, failure, isWaiting, retry } = useSearchFriendByPhone(phone);
  if (isWaiting) return <LoadingView />;
  if (failure) return <ErrorView message={failure} onRetry={retry} />;
  return friend ? <FoundPerson friend={friend} /> : <NotFound />;
}

const close = () => modalManager.close(ModalName.ADD_FRIEND_MODAL);

export function AddFriendModal() {
  const { t } = useTranslator();
  const [text, setText] = useState("");
  // Undefined until `MyPhoneInput` reports a dial code, so the helpers below have to be called
  // with that too.
  const [dialCode, setDialCode] = useState<string>();
  // Points at the area around the results, which stays mounted while its content changes between
  // loading, error and person.
  const result = useRef<HTMLDivElement>(null);
  useKeptFocus(result);
  // Everything but digits is removed, including the "+". An international form of "+1 202 555
  // 0123" becomes "12025550123", which has 11 digits and so just meets the minimum.
  const digits = toInternationalPhone(dialCode, text).replace(/\D/g, "");
  // Keeps half-typed numbers from starting a request. Such text shows `NotFound` at once, while an
  // empty field shows nothing, since the empty string in the condition below renders as nothing.
  const isSearchable = isValidPhone(dialCode, text) && digits.length >= FEWEST_DIGITS;

  return (
    <MyModalFrame onClose={close} style={{ height: 600 }}>
      <MyModalHeader title={t("title_search_friend")} onRightPress={close} />
      <MyPhoneInput
        label={t("title_search_friend_by_phone")}
        placeholder={t("hint_search_friend_by_phone")}
        value={text}
        phoneCode={dialCode}
        isSearchType
        isShowUnderline={false}
        autoFocus
        onTextChanged={setText}
        onPhoneCodeChanged={setDialCode}
      />
      <FillView ref={result} aria-live="polite" style={{ paddingTop: Spacing.xs, overflowY: "auto" }}>
        {isSearchable ? <SearchResult phone={digits} /> : text && <NotFound />}
      </FillView>
      <MySeparator type={SeparatorType.md} />
      <PersonRow onPress={showFeatureDevelopingAlert}>
        <Circle>
          <LocationIcon size={22} />
        </Circle>
        <MyText>{t("title_search_friend_near_here")}</MyText>
      </PersonRow>
      <MySeparator />
    </MyModalFrame>
  );
}
