/*
 * Leads a customer from the link of a support folder into a chat. Submitting checks the fields,
 * signs a stranger in as a guest, creates the chat and goes to it; somebody who already has a
 * token sees no fields and skips the sign-in. The sign-in comes first because the chat's creation
 * is given only the folder, so the person must come from the session. If no chat comes back, a
 * warning appears instead.
 */
import { useState } from "react";
import { useForm } from "react-hook-form";
import { toInternationalPhone } from "@/formats/phone";
import { hasToken } from "@/foundation/storage/session";
import { MyButton } from "@/kit/buttons/MyButton";
import { checkPhoneNumber, requireText } from "@/kit/forms/fieldRules";
import { NameField } from "@/kit/forms/NameField";
import { PhoneField } from "@/kit/forms/PhoneField";
import { useFormField } from "@/kit/forms/useFormField";
import { MyHeader } from "@/kit/headers/MyHeader";
import { goToChat, isBlocked } from "@/kit/navigation/navigation";
import { TextMediumSm, TextSm, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { createSupportChat } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";
import { underFirmOverlay } from "@/services/requests/underOverlay";
import { signInAsGuest } from "@/services/session/signInAsGuest";
import { SignInPage } from "@/signIn";

const Warning = styled.div(({ theme }) => ({
  display: "grid",
  gap: Spacing.xxs,
  margin: `${Spacing.lg}px ${Spacing.md}px 0`,
  padding: Spacing.md,
  borderRadius: Radius.md,
  textAlign: "center",
  backgroundColor: theme.color.secondaryLight,
}));

/** A signed-in user keeps their session, because beginning one as a guest would erase their data. */
export function CustomerForm({ folderId, title }: { folderId: string; title: string }) {
  const { t } = useTranslator();
  // Read once, when the form is mounted. The guest sign-in brings a token, so a value read at each
  // render would remove the fields while a failed attempt is still waiting for its retry.
  const [isStranger] = useState(() => !hasToken());
  const [isStaff, setIsStaff] = useState(false);
  const { failure, submit } = useSubmission({ title });
  const { control, handleSubmit } = useForm({
    mode: "all",
    defaultValues: { name: "", phoneCode: "", phoneNumber: "" },
  });
  // Somebody with a token never sees the fields, and their values stay empty. With the rules in
  // place, `handleSubmit` would then refuse every press without a visible reason.
  const name = useFormField(control, "name", {
    findProblem: isStranger ? requireText("invalid_user_edit_fullname_required") : undefined,
  });
  const phoneCode = useFormField(control, "phoneCode", { affects: "phoneNumber" }).input;
  const phoneNumber = useFormField(control, "phoneNumber", { findProblem: isStranger ? checkPhoneNumber : undefined });
  // Only tells whether something was entered: a name of blanks counts as empty and keeps a
  // stranger's button disabled. Whether the number is valid is left to `checkPhoneNumber`.
  const isFilled = [name, phoneNumber].every(({ input }) => input.value.trim() !== "");

  const enterChat = handleSubmit((values) => {
    async function work() {
      // Not at a second attempt, after the chat could not be created, because that would create a second guest.
      if (!hasToken()) {
        const phone = toInternationalPhone(values.phoneCode, values.phoneNumber.trim());
        await signInAsGuest({ name: values.name.trim(), phone, folder_id: folderId });
      }
      const group = await createSupportChat(folderId);
      // Set at each attempt that gets an answer, so a chat that does come back also removes an
      // earlier warning.
      setIsStaff(!group);
      // `isBlocked` is asked after the requests, not at the press, because the answer may have
      // changed while they ran.
      if (group && !isBlocked()) goToChat(group.id);
    }
    // A failed request is reported through `onFailure` and shown at the button, and the form keeps
    // its values for the next try.
    return submit((onFailure) => underFirmOverlay("joinFolder", work, onFailure));
  });

  return (
    <SignInPage title={title} header={<MyHeader title={title} needShortenTitle={false} />} onSubmit={enterChat}>
      {isStranger && (
        <>
          <TextSm as="p" style={{ margin: `0 ${Spacing.md}px ${Spacing.xsl}px` }}>
            {t("title_provide_info_require_description")}
          </TextSm>
          <NameField field={name} label="title_provide_info_full_name" hint="hint_user_edit_fullname" />
          <PhoneField
            field={phoneNumber}
            dialCode={phoneCode}
            label="title_login_phone_number"
            hint="hint_login_phone_number"
          />
        </>
      )}
      <MyButton
        type="submit"
        title={t("btn_provide_info_confirm")}
        disable={isStranger && !isFilled}
        errorMessage={failure}
        hasMargin
      />
      {isStaff && (
        <Warning role="alert">
          <TextMediumSm>{t("title_provide_info_warning_member")}</TextMediumSm>
          <TextSmGrey>{t("title_provide_info_guide_member")}</TextSmGrey>
        </Warning>
      )}
    </SignInPage>
  );
}
