/*
 * Shows the user's default anonymous profiles in a modal, with a button that leads on to creating
 * another. `useAnonymousProfiles` supplies the list, the text of a failure and the function that
 * fetches again, and `renderList` picks one of four views from them. The header and the heading
 * stay the same in all four, so the user can create a profile or close the modal even while the
 * list is loading or has failed.
 */
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ErrorView } from "@/kit/empty/ErrorView";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBoldSm } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { HeaderButtons, ProfileLabel } from "./profilePieces";
import { useAnonymousProfiles } from "./useAnonymousProfiles";

const close = () => modalManager.close(ModalName.ANONYMOUS_PROFILE_MODAL);

/**
 * The creation modal takes the place of this one. No `onSaving` is passed, so nothing here is
 * called back once the profile exists.
 */
function openCreation(): void {
  modalManager.open(ModalName.CREATE_ANONYMOUS_MODAL);
  close();
}

export function AnonymousProfileList() {
  const { t } = useTranslator();
  const { profileList, defaultAnonymousProfile, failure, fetchList } = useAnonymousProfiles();

  function renderList() {
    // A failure is shown only while there is no list. Once one is there, a later failure does not
    // replace the rows.
    if (!profileList) return failure ? <ErrorView message={failure} onRetry={fetchList} /> : <LoadingView />;
    // Judged by the default profiles and not by `profileList`, so a list that has loaded without
    // any of them also counts as empty.
    if (defaultAnonymousProfile.length === 0) return <MyEmptyView />;
    return (
      <PlainScrollView>
        {defaultAnonymousProfile.map((profile) => (
          <div key={profile.id}>
            <RowView
              style={{
                alignItems: "center",
                padding: `${Spacing.xs}px ${Spacing.xsm}px ${Spacing.xs}px ${Spacing.md}px`,
              }}
            >
              <ProfileLabel profile={profile} />
              <MyIconButton
                icon={<PencilIcon size={20} />}
                label={t("btn_app_edit")}
                onPress={showFeatureDevelopingAlert}
              />
            </RowView>
            <MySeparator />
          </div>
        ))}
      </PlainScrollView>
    );
  }

  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <MyModalHeader
        title={t("title_anonymous_profile_screen")}
        rightCustomComponent={
          <HeaderButtons onClose={close}>
            <MyIconButton
              icon={<PlusIcon size={22} />}
              label={t("title_create_anonymous_profile")}
              onPress={openCreation}
            />
          </HeaderButtons>
        }
      />
      <TextBoldSm as="h3" style={{ flex: "none", padding: Spacing.md, paddingBottom: Spacing.xs }}>
        {t("title_anonymous_profile_default")}
      </TextBoldSm>
      {renderList()}
    </MyModalFrame>
  );
}
