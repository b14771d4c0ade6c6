/*
 * Offers the members who could take over a folder as a list with one choice, and hands the chosen
 * account to onApply. The caller supplies both the candidates and the action; this dialog keeps
 * only the choice and shows the state of the submission. It closes on cancel, after a successful
 * submission, or when the folder disappears.
 */
import { useEffect, useState } from "react";
import type { GroupMember } from "@/database/records/GroupMember";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUserDisplayName } from "@/database/records/personNames";
import { MyTwoButtonBar } from "@/kit/buttons/MyTwoButtonBar";
import { BottomSheet } from "@/kit/dialogs/BottomSheet";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { MyText } from "@/kit/text/MyText";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getAccountId, useGroupFolder } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";

/**
 * The caller passes its action in with the data, so this dialog does not need to know how
 * ownership is transferred or the folder left.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.PASS_ADMIN_MODAL]: {
      folderId: string;
      /**
       * The order matters, as the first member is chosen at the start. An empty list disables the
       * apply button.
       */
      data: readonly GroupMember[];
      /** Returns whether the account is the folder's new owner. Only then the dialog closes. */
      onApply(accountId: string, onFailure: (message: string) => void): Promise<boolean>;
    };
  }
}

const close = () => modalManager.close(ModalName.PASS_ADMIN_MODAL);

/** Lets the owner who leaves a paid folder choose the new owner. */
export function PassAdminModal({ folderId, data: candidates, onApply }: ShownModal<ModalName.PASS_ADMIN_MODAL>) {
  const { t } = useTranslator();
  // Read from the store rather than passed in, so the dialog notices when the folder disappears
  // while it is open.
  const folder = useGroupFolder(folderId);
  // Finds the rows by their radio role. The handler sits on the whole sheet and so also receives
  // keys pressed outside the list.
  const walk = useArrowKeys({ items: '[role="radio"]' });
  // Undefined until the user picks someone.
  const [chosenId, setChosenId] = useState<string>();
  const { failure, isBlocked, submit } = useSubmission({
    title: t("title_folder_leave_pass_admin"),
    group: folder?.name,
    close,
  });
  // Looked up by id at each render, so new candidate data cannot leave an outdated member chosen.
  // With candidates [A, B] and no pick, A is chosen; after picking B it is B, and if B drops out
  // of the list it is A again. It is undefined only for an empty list.
  const chosen = candidates.find(({ id }) => id === chosenId) ?? candidates[0];
  // The folder may have been left although the answer was lost.
  const isGone = !folder;
  // Closing happens in an effect because it changes state outside this component, which must not
  // be done during rendering.
  useEffect(() => {
    if (isGone) close();
  }, [isGone]);
  // Sends the account's id, not the id of the member row by which the choice is kept. Does nothing
  // without a candidate.
  const apply = () => chosen && submit((onFailure) => onApply(getAccountId(chosen), onFailure));

  // Comparing members by identity works because chosen is taken from the same array as the rows.
  return (
    <BottomSheet onClose={close} onKeyDown={walk}>
      <MyModalHeader title={t("title_folder_leave_pass_admin")} hideRightComponent />
      <PlainScrollView role="radiogroup" style={{ maxHeight: 400, paddingBlock: Spacing.xxs }}>
        {candidates.map((member) => (
          <CheckRow
            key={member.id}
            type={CheckboxShape.CIRCLE}
            isChecked={member === chosen}
            style={{ gap: Spacing.sm }}
            rightComponent={
              <>
                <MyAvatar source={getAvatarSource(member.user)} />
                <MyText autolink={false} numberOfLines={1}>
                  {member.user?.name || getUserDisplayName(member.user)}
                </MyText>
              </>
            }
            onClick={() => setChosenId(member.id)}
          />
        ))}
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MyTwoButtonBar
        btnLeft={t("btn_popup_folder_leave_cancel")}
        btnRight={t("btn_popup_folder_leave_apply")}
        disabledRightButton={!chosen}
        onPress={(isCancel) => (isCancel ? close() : apply())}
      />
    </BottomSheet>
  );
}
