/*
 * Lets the user create an anonymous profile from an optional picture and a name, in a modal.
 * `usePictureInput` holds what was entered, and `useSubmission` runs the save and reports its
 * failure. On saving, the picture is dealt with first, then `createOnce` creates the profile with
 * the resulting avatar. The new profile is announced through `profileAdded` and after that to
 * whoever opened the modal with `onSaving`.
 */
import { usePictureInput } from "@/groups";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CameraIcon } from "@/kit/icons/CameraIcon";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { type PickedFile, PictureInputPicker } from "@/media";
import { type AnonymousProfile, SocialService } from "@/services/api/SocialService";
import { useSubmission } from "@/services/input/useSubmission";
import { type Creation, createOnce, isSameText } from "@/services/requests/createOnce";
import { hasGoneOn } from "@/services/requests/FailureListener";
import { underOverlay } from "@/services/requests/underOverlay";
import { HeaderButtons } from "./profilePieces";
import { saveWithPicture } from "./saveWithPicture";
import { profileAdded } from "./useAnonymousProfiles";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_ANONYMOUS_MODAL]: {
      /**
       * Called when the save begins, and what it returns when the profile exists. The user does not await that if they
       * have gone on during a slow save.
       */
      onSaving?(): (created: AnonymousProfile, isAwaited: boolean) => void;
    };
  }
}

/**
 * An answer without a list counts as no profiles.
 */
const fetchProfiles = async () => (await SocialService.fetchProfileAnonymousList()).profile_anonymous_list ?? [];

const profileCreation: Creation<{ name?: string; avatar?: string }, AnonymousProfile> = {
  send: SocialService.createProfileAnonymous,
  // Fetched from the service for each call, so the ids are those that exist at that time.
  knownIds: async () => (await fetchProfiles()).map(({ id }) => id),
  look: fetchProfiles,
  // Only the name is compared. Two profiles with the same name but different pictures look alike
  // to this check.
  isFrom: (profile, { name }) => isSameText(profile.name, name),
};

interface ProfileInput {
  name: string;
  picture: PickedFile | undefined;
}

const BLANK: ProfileInput = { name: "", picture: undefined };

const CameraBadge = styled.span(({ theme }) => ({
  position: "absolute",
  right: 2,
  bottom: 2,
  display: "grid",
  placeItems: "center",
  width: 20,
  height: 20,
  borderRadius: "50%",
  backgroundColor: theme.color.interface[60],
  color: theme.color.text[0],
}));

function AnonymousAvatarPicker({
  avatarLocal,
  onAvatarLocalChange,
}: {
  avatarLocal?: string;
  onAvatarLocalChange(picture: PickedFile): void;
}) {
  const { t } = useTranslator();
  return (
    <PictureInputPicker
      label={t("label_open_chat_choose_profile_picture")}
      component={
        <>
          <MyAvatar source={avatarLocal} size={80} />
          <CameraBadge>
            <CameraIcon size={14} />
          </CameraBadge>
        </>
      }
      style={{ position: "relative", alignSelf: "center", marginTop: Spacing.xl, borderRadius: 36 }}
      onPictureSelected={onAvatarLocalChange}
    />
  );
}

const close = () => modalManager.close(ModalName.CREATE_ANONYMOUS_MODAL);

export function CreateAnonymousProfile({ onSaving }: ShownModal<ModalName.CREATE_ANONYMOUS_MODAL>) {
  const { t } = useTranslator();
  // Whatever is not picked out here goes on to `useSubmission` as `kept`.
  const { input, change, pick, drop, attempt, ...kept } = usePictureInput("new profile", () => BLANK);
  const { name, picture } = input;
  const title = t("title_create_anonymous_profile");
  const { failure, isBlocked, submit } = useSubmission({ title, kept, close });

  // Only the close button in the header discards the input. The frame's `onClose` calls `close`
  // alone, without `drop`.
  function cancel() {
    drop();
    close();
  }

  const save = () =>
    submit((onFailure) => {
      // Called at the start of each attempt, before the picture is handled, so a retry calls it
      // again and uses the callback returned for that attempt.
      const onAdded = onSaving?.();
      const create = async (avatar: string | undefined) => {
        // An empty name is sent as undefined and not as empty text.
        const created = await createOnce(attempt, { name: name || undefined, avatar }, profileCreation);
        // Reached only when the profile exists. If the creation fails, neither the list nor the
        // caller hears of it.
        profileAdded.next(created);
        // Asked after the creation and not before, so that it tells whether the user is still
        // waiting now. It must get the same `onFailure` that was handed to the request, as that
        // function identifies the attempt.
        onAdded?.(created, !hasGoneOn(onFailure));
      };
      // The creation sits in a callback because it needs the avatar that results from the picture.
      return saveWithPicture(
        picture,
        (avatar) => underOverlay("createAnonymousProfile", () => create(avatar), onFailure),
        onFailure,
      );
    });

  return (
    <MyModalFrame style={{ paddingBottom: Spacing.xsl }} onClose={close}>
      <MyModalHeader
        title={title}
        rightCustomComponent={
          <HeaderButtons onClose={cancel}>
            <MyIconButton icon={<SaveIcon size={22} />} label={t("btn_app_save")} onPress={save} />
          </HeaderButtons>
        }
      />
      <AnonymousAvatarPicker avatarLocal={picture?.uri} onAvatarLocalChange={pick} />
      <MyTextInput
        value={name}
        placeholder={t("hint_open_chat_name")}
        maxLength={30}
        isShowCount
        autoFocus
        onTextChanged={(typed) => change({ name: typed })}
        onSubmitEditing={save}
      />
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
    </MyModalFrame>
  );
}
