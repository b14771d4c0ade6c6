/*
 * Lets the user edit their own name, gender and birthday. The edits are kept apart from the stored
 * profile and laid over it twice: on each render for display, and again on saving over the profile
 * that saveOwnProfile supplies. Saving goes through useSubmission, which is given the kept edits
 * and the way back to the profile card.
 */
import { useId, useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { getGenderLabel } from "@/database/records/Gender";
import type { ProfilePatch } from "@/database/records/Profile";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { getUid } from "@/foundation/storage/session";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { openMemberProfile } from "@/people/card/openMemberProfile";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { chooseBirthday } from "./chooseBirthday";
import { saveOwnProfile } from "./updateUserProfile";

interface Values {
  name: string;
  gender?: number;
  birthday?: string;
}

const FIELD = { margin: `${Spacing.smd}px ${Spacing.md}px 0` };

/**
 * Turns null and missing fields into undefined. An empty birthday becomes undefined too, because
 * of ||, while ?? lets a gender of 0 through unchanged.
 */
const readValues = (profile: ProfilePatch | undefined): Values => ({
  name: profile?.user?.name ?? "",
  gender: profile?.gender ?? undefined,
  birthday: profile?.birthday || undefined,
});

/**
 * Opens the card of the signed-in user and then closes the editor. Without a uid openMemberProfile
 * does nothing, and the editor still closes.
 */
function returnToCard(): void {
  openMemberProfile(getUid());
  modalManager.close(ModalName.UPDATE_PROFILE_MODAL);
}

export function UpdateProfileModal() {
  const { t } = useTranslator();
  const problemId = useId();
  const { profile } = useProfile();
  // Separate from the profile, so that a later profile only changes fields that the user has not edited.
  const kept = useKeptInput<Partial<Values>>("own profile", () => ({}), { isExisting: true, isBrief: true });
  const { input: edits, change: edit, drop } = kept;
  // Set by the first attempt to save, so that an empty name is not reported while the user has not
  // tried yet.
  const [isSubmitted, setSubmitted] = useState(false);
  const title = t("title_update_profile");
  const { failure, isBlocked, submit } = useSubmission({ title, kept, close: returnToCard });
  // Edits win field by field. With a stored name "Ann" and no edits the field shows "Ann", and
  // after the user clears it the edit "" is shown, not "Ann" again.
  const values = { ...readValues(profile), ...edits };
  const lacksName = isSubmitted && !values.name.trim();

  // Drops the edits before leaving. The cancel button and the header button come here, whereas the
  // frame's onClose goes straight to returnToCard and does not drop them.
  function cancel() {
    drop();
    returnToCard();
  }

  // Merges the edits over the profile it is given, not over the one last rendered, so fields the
  // user left alone keep their current values. The name is trimmed only here, so " Ann " is saved
  // as "Ann" while the input keeps what was typed.
  function complete(current: ProfilePatch) {
    const { name, ...others } = { ...readValues(current), ...edits };
    return { ...others, name: name.trim() };
  }

  function save() {
    setSubmitted(true);
    // A name of spaces alone counts as missing. Nothing is submitted then, and the error text
    // appears because isSubmitted has just been set.
    if (!values.name.trim()) return undefined;
    // The merge function itself is passed, not a finished profile, which leaves it to
    // saveOwnProfile to provide the profile to merge into.
    return submit((onFailure) => saveOwnProfile(complete, onFailure));
  }

  const arrow = <ChevronDownIcon size={18} />;
  return (
    <MyModalFrame onClose={returnToCard} style={{ width: 500 }}>
      <MyModalHeader title={title} onRightPress={cancel} />
      <PlainScrollView style={{ paddingBottom: Spacing.md }}>
        <MyTextInput
          label={t("title_update_profile_name")}
          value={values.name}
          autoFocus
          aria-invalid={lacksName}
          aria-describedby={lacksName ? problemId : undefined}
          onTextChanged={(text) => edit({ name: text })}
          onSubmitEditing={save}
        />
        {lacksName && <MyErrorText id={problemId} errorMessage={t("invalid_user_edit_fullname_required")} />}
        <MySelectField
          label={t("title_user_edit_gender")}
          value={getGenderLabel(values.gender)}
          rightIcon={arrow}
          style={{ ...FIELD, width: 150 }}
          onPress={() => modalManager.open(ModalName.CHOOSE_GENDER_MODAL, { onChoose: (gender) => edit({ gender }) })}
        />
        <MySelectField
          label={t("title_user_edit_date_of_birth")}
          value={values.birthday && formatLocalDate(values.birthday)}
          rightIcon={arrow}
          style={{ ...FIELD, width: 250 }}
          onPress={() => chooseBirthday(values.birthday, (birthday) => edit({ birthday }))}
        />
        <SavingNotice isBlocked={isBlocked} />
        <MyErrorText errorMessage={failure} errorStyle={{ marginTop: Spacing.xs }} />
      </PlainScrollView>
      <MyTwoButtonBar
        type={TwoButtonLayout.CENTER}
        btnLeft={t("btn_alert_dialog_cancel")}
        btnRight={t("btn_folder_update")}
        onPress={(isLeft) => (isLeft ? cancel() : save())}
      />
    </MyModalFrame>
  );
}
